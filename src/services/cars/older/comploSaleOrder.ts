/*
 * Builds the request for a sales order around one ride. The shared head of a car order comes
 * first, then each member of `staff` becomes a passenger, and a single product order carries the
 * rentals, the contact and the passenger indexes. The fields written after a spread win over
 * fields of the same name in it. Nothing is sent here: the only wait is for the rentals.
 */
import { settings } from '~/platform/settings'
import { passengerIndexes } from '~/services/booking/salesOrder'
import { getPhone } from '~/services/cars/booking/carBooking'
import {
  carOrderHead,
  carProductFields,
  carRentals,
  contactOf,
  type OrderedRide,
  sexOf,
} from '~/services/cars/booking/carOrder'
import { SettlementType } from '~/services/codes/payments'
import type { AccountRecord } from '~/services/methods/account'
import type { EmployeeRecord } from '~/services/methods/company'
import type { SaleOrder, SaleOrderPassenger } from '~/services/methods/salesOrderRequest'

/**
 * `AccountPhone`, where present, goes before the number that `getPhone` finds in `Annts`.
 */
export type OlderStaff = EmployeeRecord & { AccountPhone?: string }

/** A traveller of the order. If it is the user, the account's own data are taken. */
function toPassenger(employee: OlderStaff, user: AccountRecord): SaleOrderPassenger {
  const isUser = employee.AccountCode === user.Account
  // Only the first proof counts. Without one, both certificate fields are sent as empty text.
  const [proof] = (isUser ? user.MyInfo.Result.Proofs : employee.Proofs) ?? []
  return {
    Nation: isUser ? 'CN' : employee.Nationality,
    CertTypeCode: proof?.Name ?? '',
    CertNr: proof?.Value ?? '',
    PassengerTypeCode: 'ADT',
    PassengerName: isUser ? user.EmpName : employee.PersonName,
    Sex: isUser ? user.Sex : sexOf(employee),
    ContactMobile: isUser ? user.Phone : (employee.AccountPhone ?? getPhone(employee.Annts)),
  }
}

/** The order of a ride in its older form: without amounts, purpose and application. */
export async function comploSaleOrder(
  user: AccountRecord,
  ride: OrderedRide & { staff: readonly OlderStaff[] },
  PaymentMethodID: number,
): Promise<SaleOrder> {
  // Passengers, rental count and passenger indexes all come from this one list, so filtering or
  // reordering it for just one of them would set them at odds.
  const staff: readonly OlderStaff[] = ride.staff
  return {
    ...carOrderHead(user, ride),
    PaymentMethodID,
    SourceTypeID: 5,
    TotalAmount: 0,
    Passengers: staff.map((employee) => toPassenger(employee, user)),
    ProductSalesOrders: [
      {
        ...carProductFields(ride, settings.olderCarVendorCode, settings.olderCarMiddleVendorCode),
        CompanyCode: '',
        PaymentMethodID,
        SettlementTypeID: SettlementType.Ordinary,
        TotalAmount: 0,
        RentCar: { PSOCarRentals: await carRentals(ride, staff.length) },
        ContactInfo: contactOf(user),
        PSOPassengers: passengerIndexes(staff),
      },
    ],
  }
}
