/*
 * Turns a fixed list of right keys into the sets of rights that roles hold. The keys form the type
 * that the role lists are checked against, and small lists are built up into larger ones by
 * spreading and filtering. The granted function then turns keys into records, numbering each by
 * its place in the full list, so the order of that list is part of the result.
 */
import type { Right } from '../world/World'

/** Every right that the client asks about. Its place in the list is the number by which departments are listed for it. */
const rights = [
  'BookingFor_Custom',
  'BookingFor_ExternalTraveler',
  'BookingFor_Organization',
  'BookingPermission_Private',
  'BookingPermission_Public',
  'BookingPermission_PublicBingTrip',
  'BusinessTripApplication',
  'BusinessTripOrder_Add',
  'BusinessTripOrder_AmountRequired',
  'BusinessTripOrder_DirectRedirect',
  'BusinessTripOrder_PersonAndTripRedirect',
  'BusinessTripOrder_Select',
  'CashAccount_APP_Select',
  'CashCoupon',
  'Employee_Add',
  'Employee_Modify',
  'FlightDynamic',
  'NoQueryBalanceAmount',
  'Order_Custom',
  'Order_Organization',
  'Order_Self',
  'Order_trainNoTC',
  'Payment_Balance',
  'Payment_Month',
  'Payment_Now',
  'Payment_NumRenminbi',
  'PersonalPayment',
  'ProductBooking_AI',
  'ProductBooking_DomesticAir',
  'ProductBooking_Hotel',
  'ProductBooking_IntlAir',
  'ProductBooking_JDApply',
  'ProductBooking_Train',
  'ProductBooking_UseCar',
  'RentApplyNoPayment',
  'RentNoPayment',
  'TravelChannel',
  'Trip_Organization',
  'ViolateNoBooking_DomesticAir',
  'ViolateNoBooking_IntlAir',
  'ViolateNoBooking_hotel',
  'ViolateNoBooking_hotelAllowSelfPay',
  'ViolateNoBooking_train',
] as const

/**
 * The union comes from the list itself, which works because `as const` keeps the literal strings.
 * A misspelt key in a role below therefore fails to compile, and would otherwise get indexOf -1
 * and the number 99.
 */
type RightKey = (typeof rights)[number]

/** Rights as a role holds them; those that name departments reach the given ones. */
export const granted = (keys: RightKey[], reached: string[] = []): Right[] =>
  keys.map((key) => ({ key, property: 100 + rights.indexOf(key), departments: key.endsWith('_Custom') ? reached : [] }))

/**
 * Shared by the employee list and by two sign-in roles that do not build on it, so a key added
 * here reaches all of them.
 */
const products: RightKey[] = [
  'ProductBooking_DomesticAir',
  'ProductBooking_IntlAir',
  'ProductBooking_Hotel',
  'ProductBooking_Train',
  'ProductBooking_UseCar',
]

/**
 * The base for 员工, which takes it unchanged, for 部门经理, which drops PersonalPayment, and for
 * newcomers, who lose Payment_Month. A change here passes on to those three, while 差旅管理员 draws on
 * the full list instead.
 */
const employee: RightKey[] = [
  ...products,
  'BookingPermission_Public',
  'BookingPermission_Private',
  'BookingFor_Organization',
  'Payment_Now',
  'Payment_Month',
  'PersonalPayment',
  'CashCoupon',
  'BusinessTripOrder_Add',
  'BusinessTripOrder_Select',
]

/** A company that has just registered has no account with the agency yet: its people pay at once. */
export const newcomerRights: RightKey[] = [
  ...employee.filter((key) => key !== 'Payment_Month'),
  'BookingFor_ExternalTraveler',
  'Employee_Add',
  'Employee_Modify',
  'Order_Organization',
]

/**
 * These keys are taken away from the full list to give 差旅管理员 its rights: 43 keys less these 16
 * leave 27. A new key in the full list goes to that role by itself unless it is also entered here.
 */
const restricting = new Set<RightKey>([
  'BookingPermission_PublicBingTrip',
  'BusinessTripOrder_AmountRequired',
  'BusinessTripOrder_DirectRedirect',
  'BusinessTripOrder_PersonAndTripRedirect',
  'NoQueryBalanceAmount',
  'Order_Self',
  'Order_trainNoTC',
  'PersonalPayment',
  'ProductBooking_JDApply',
  'RentApplyNoPayment',
  'RentNoPayment',
  'ViolateNoBooking_DomesticAir',
  'ViolateNoBooking_IntlAir',
  'ViolateNoBooking_hotel',
  'ViolateNoBooking_hotelAllowSelfPay',
  'ViolateNoBooking_train',
])

/** The roles that persons sign in with. */
export const signInRoles: Record<string, { id: number; rights: RightKey[] }> = {
  员工: { id: 1, rights: employee },
  部门经理: {
    id: 2,
    rights: [
      ...employee.filter((key) => key !== 'PersonalPayment'),
      'Order_Organization',
      'CashAccount_APP_Select',
      'NoQueryBalanceAmount',
      'Order_trainNoTC',
      'ViolateNoBooking_hotel',
      'ViolateNoBooking_hotelAllowSelfPay',
    ],
  },
  差旅管理员: { id: 3, rights: rights.filter((key) => !restricting.has(key)) },
  个人出行: {
    id: 4,
    rights: [...products, 'BookingPermission_Private', 'Payment_Now', 'Payment_NumRenminbi', 'Order_Self'],
  },
  凭单出差: {
    id: 5,
    rights: [
      ...products,
      'BookingPermission_PublicBingTrip',
      'Payment_Month',
      'ViolateNoBooking_DomesticAir',
      'ViolateNoBooking_IntlAir',
      'ViolateNoBooking_hotel',
      'ViolateNoBooking_train',
      'RentApplyNoPayment',
      'Order_Self',
      'BusinessTripOrder_Add',
      'BusinessTripOrder_Select',
      'BusinessTripOrder_AmountRequired',
      'BusinessTripOrder_PersonAndTripRedirect',
    ],
  },
  办公采购: { id: 6, rights: ['ProductBooking_JDApply'] },
}
