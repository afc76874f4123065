import type { AccountRecord, DataAccessPermission } from '~/services/methods/account'
import type { List } from '~/services/methods/List'
import { sessionState } from './sessionState'

/** Every right that the app asks for. */
export type PermissionKey =
  | 'BookingFor_Custom'
  | 'BookingFor_ExternalTraveler'
  | 'BookingFor_Organization'
  | 'BookingPermission_Private'
  | 'BookingPermission_Public'
  | 'BookingPermission_PublicBingTrip'
  | 'BusinessTripApplication'
  | 'BusinessTripOrder_Add'
  | 'BusinessTripOrder_AmountRequired'
  | 'BusinessTripOrder_DirectRedirect'
  | 'BusinessTripOrder_PersonAndTripRedirect'
  | 'BusinessTripOrder_Select'
  | 'CashAccount_APP_Select'
  | 'CashCoupon'
  | 'Employee_Add'
  | 'Employee_Modify'
  | 'FlightDynamic'
  | 'NoQueryBalanceAmount'
  | 'Order_Custom'
  | 'Order_Organization'
  | 'Order_Self'
  | 'Order_trainNoTC'
  | 'Payment_Balance'
  | 'Payment_Month'
  | 'Payment_Now'
  | 'Payment_NumRenminbi'
  | 'PersonalPayment'
  | 'ProductBooking_AI'
  | 'ProductBooking_DomesticAir'
  | 'ProductBooking_Hotel'
  | 'ProductBooking_IntlAir'
  | 'ProductBooking_JDApply'
  | 'ProductBooking_Train'
  | 'ProductBooking_UseCar'
  | 'RentApplyNoPayment'
  | 'RentNoPayment'
  | 'TravelChannel'
  | 'Trip_Organization'
  | 'ViolateNoBooking_DomesticAir'
  | 'ViolateNoBooking_IntlAir'
  | 'ViolateNoBooking_hotel'
  | 'ViolateNoBooking_hotelAllowSelfPay'
  | 'ViolateNoBooking_train'

/** The entry of a right in a list of rights; nothing when it is not granted. */
export const hasPermission = (
  permissions: List<DataAccessPermission> | undefined,
  key: PermissionKey,
): DataAccessPermission | undefined => permissions?.find(({ SysKey }) => SysKey === key)

/** Whether the signed-in user has a right. */
export const hasRight = (key: PermissionKey): boolean =>
  hasPermission(sessionState.record?.Permission?.DataAccessPermissions, key) !== undefined

/**
 * The departments for whose people users may book, or whose orders they see; an empty list leaves them with themselves.
 */
export function reachedDepartments(
  { DeptCode, Permission }: Pick<AccountRecord, 'DeptCode' | 'Permission'>,
  right: 'BookingFor' | 'Order',
): string[] {
  const rights = Permission?.DataAccessPermissions
  const custom = (rights ?? []).filter(({ SysKey }) => SysKey === `${right}_Custom`)
  const granted = (Permission?.AccessOUs ?? []).filter(
    ({ ResourcePropertyID: id }) =>
      id !== undefined && custom.some(({ ResourcePropertyID }) => ResourcePropertyID === id),
  )
  const codes = new Set(granted.map(({ OUCode }) => OUCode))
  if (hasPermission(rights, `${right}_Organization`)) codes.add(DeptCode)
  // A question for no department would be answered for all.
  return [...codes].filter(Boolean)
}
