/*
 * Turns a filled flight booking into the product orders that are sent for it. A domestic trip
 * gives one order per fare and traveller, a trip abroad a single order for everybody; both ways
 * fill the common fields through airProduct. The prices come from the fare of each group and the
 * service fee from the booking's entries. As a last step the coupons and shared costs are put on
 * the first order, so the order of the list matters.
 */
import dayjs from 'dayjs'
import type { Booking } from '~/components/flights/booking/Booking'
import { type FareGroup, pricingOf, serviceFeeOf } from '~/components/flights/booking/flightPrices'
import type { BookingApproval } from '~/services/booking/bookingApproval'
import { chosenCoupons } from '~/services/booking/bookingEntries'
import { newProductOrder, paymentTimeLimit, travelOrderFields } from '~/services/booking/salesOrder'
import { chinaNow } from '~/services/core/values/dates'
import { newGuid } from '~/services/core/values/Guid'
import { multiply, subtract, sum } from '~/services/core/values/money'
import { advanceCashCoupons } from '~/services/coupons/coupons'
import type { FlightSelection } from '~/services/flights/flightSelection'
import type { AccountRecord } from '~/services/methods/account'
import type {
  AirTicketPart,
  ProductSalesOrder,
  PSOQuotePrice,
  SaleOrderPassenger,
} from '~/services/methods/salesOrderRequest'
import { categoryOf } from '~/services/travellers/travellers'
import { setTicketDetail } from './setTicketDetail'
import { domesticTaxes, type OrderedPricing, setPSOQuotePrices, setTicketExpenses } from './ticketPrices'

/**
 * Index is the traveller's number within the booking. It becomes PassengerIndex in the orders, so
 * it must stay the same for every order built from one list.
 */
export interface OrderedBooking {
  booking: Booking
  user: AccountRecord
  approval: BookingApproval
  travellers: readonly (SaleOrderPassenger & { Index: number })[]
}

/**
 * What differs between orders. The amount is what the customer owes, service fee included;
 * vendorAmount leaves that fee out. The first of the flights supplies the agency, airline, cabin
 * and raw data for the whole order.
 */
export interface AirTickets {
  flights: readonly FlightSelection[]
  amount: number
  vendorAmount: number
  tickets: AirTicketPart
  quotes: PSOQuotePrice[]
}

/** The fare in tenths of the full one. A full fare names no discount, which makes it 10. */
export const discountOf = ({ selectedCabin }: FlightSelection): number => selectedCabin?.DiscountRate || 10

/** The product order of some tickets, new or changed ones. */
export function airProduct(
  { booking, user, approval }: Omit<OrderedBooking, 'travellers'>,
  { flights, amount, vendorAmount, tickets, quotes }: AirTickets,
): ProductSalesOrder {
  // A private trip sends null for the policy and for whether it was broken. The policy is that of
  // the first employee, so passengers who are not employees have no say in it.
  const { isPublic, props, entries } = booking
  const { info, payment } = entries
  const [first] = flights
  const cabin = first?.selectedCabin
  // The spread fields come first, so a field named again below them wins. JourneyType is the trip
  // type plus one: 0, 1 and 2 become 1, 2 and 3. PreBookingDay counts whole days, so 36 hours
  // ahead is 1.
  return {
    ...newProductOrder(user, {
      category: categoryOf(booking.ticketType),
      payment,
      amount,
      vendorAmount,
      vendorCode: first?.AgencyRay ?? '',
    }),
    ...travelOrderFields(!isPublic, info.TravelPurpose),
    Action: 1,
    GDSCode: first?.AgencyCode,
    OriginalVendorCode: first?.MarketingAirline,
    FQKEY: cabin?.FQKey,
    PCCNr: cabin?.PCC,
    BigCustomerCode: cabin?.BigCustomerCode,
    CustomerApproveStatusID: approval.CustomerApproveStatusID,
    PreBookingDay: dayjs(booking.flightList[0]?.DepartureDate).diff(chinaNow(), 'day'),
    PSOTicket: {
      Action: 1,
      TravelPolicyID: isPublic ? (entries.employeeList[0]?.PolicyID ?? null) : null,
      CostCenterID: info.CostCenterID,
      CostCenterInfo: info.CostCenterInfo,
      JourneyType: ([1, 2, 3] as const)[props.param.tripType],
      IsContrPolicy: isPublic ? booking.IsContrPolicy : null,
      ContrReason: booking.IsContrPolicy ? info.ContrReason : null,
      ContrContent: booking.ContrContent,
      BookReason: info.BookingReason,
      EI: cabin?.Rule,
      TicketTimeLimit: null,
      CoreFareid: null,
      CustomerCode: null,
      PaymentTimeLimit: paymentTimeLimit(payment),
    },
    PSOPurchaseOrder: {
      Action: 1,
      ReturnRawData: first?.ReturnRawData ?? props.ReturnRawData,
      RawData: first?.RawData ?? props.RawData,
      FomartType: 1,
      FileVersion: 4,
    },
    PSOQuotePrices: quotes,
    AirTicket: tickets,
  }
}

/** The number that the customer has given to the trip in its application. */
const customerNumberOf = ({ props }: Booking) => props.param.customerPSONr?.[0]?.CustomerPSONr

/** The orders of a domestic trip: for each fare every traveller has their own. Those of the first fare come first. */
function domesticOrders(ordered: OrderedBooking): ProductSalesOrder[] {
  const { booking, travellers } = ordered
  // The details are made once for the whole trip, which lets Direction give the flight's place in
  // it, starting from 1. Each order then picks its own from this list.
  const details = setTicketDetail(booking.flightList, true)

  function order({ flights, fare }: FareGroup, traveller: (typeof travellers)[number]): ProductSalesOrder {
    const pricing = pricingOf(fare, traveller.PassengerTypeCode)
    // An order without a price must not go out, so a missing fare for this type of traveller stops
    // the whole booking.
    if (!pricing) throw new Error(`No price for ${traveller.PassengerTypeCode}`)
    const { SourceBasePrice, Tax, TicketFee, Commission, SalePrice } = pricing
    // The ticket fee is taken out of the sale price, and the base price is replaced by the
    // source's own. The vendor's total is built again from base price, tax and commission.
    // Spreading pricing first is what lets these values replace it.
    const priced: OrderedPricing = {
      ...pricing,
      SalePrice: subtract([SalePrice, TicketFee]),
      BasePrice: SourceBasePrice,
      VendorTotalAmount: sum([SourceBasePrice, Tax, Commission]),
      NonAgreedPrice: fare.selectedCabin?.NonAgreedPrice ?? pricing.NonAgreedPrice,
    }
    const serviceFee = serviceFeeOf(fare.AgencyCode, booking.entries.serviceFeeConfig)
    // Flights are matched as objects, not by their content, so the groups must hold the same
    // objects as flightList. With copies no segment would be found.
    const own = details.filter(({ Direction }) =>
      flights.includes(booking.flightList[Direction - 1] as FlightSelection),
    )
    const expense = setTicketExpenses(priced, {
      count: 1,
      isDomestic: true,
      serviceFee,
      taxes: domesticTaxes(pricing.Taxs ?? []),
    })
    // Segments are numbered anew within the order. If the second flight of three is a connection,
    // its two parts become 1/2 and 2/2, while their Direction stays 2. The amount is that of the
    // one expense line, so line and order can't differ.
    return {
      ...airProduct(ordered, {
        flights,
        amount: expense.TotalAmount,
        vendorAmount: priced.VendorTotalAmount,
        tickets: {
          TicketExpenses: [expense],
          TicketDetails: own.map((detail, place) => ({ ...detail, SegmentNr: place + 1, SegmentQty: own.length })),
        },
        quotes: [setPSOQuotePrices(priced, { count: 1, discount: discountOf(fare) })],
      }),
      ID: newGuid(),
      CustomerPSONr: customerNumberOf(booking),
      PSOPassengers: [{ Action: 1, PassengerIndex: traveller.Index }],
    }
  }

  // The groups form the outer loop: two fares for travellers A and B give A1, B1, A2, B2. The
  // first order thus belongs to the first fare and the first traveller.
  return booking.fareGroups.flatMap((group) => travellers.map((traveller) => order(group, traveller)))
}

/** The order of a trip abroad: one for all flights and all travellers. */
function internationalOrder(ordered: OrderedBooking): ProductSalesOrder[] {
  const { booking, travellers } = ordered
  const [group] = booking.fareGroups
  // Without a fare there is nothing to order, and the list stays empty.
  if (!group) return []
  const { flights, fare } = group
  const serviceFee = serviceFeeOf(flights[0]?.AgencyCode ?? '', booking.entries.serviceFeeConfig)
  // Only adults and children get a price line. Infants are still named among the order's
  // passengers but add nothing to its amount. A type that nobody has is left out, and one that
  // somebody has but the fare doesn't price is an error.
  const priced = (['ADT', 'CHD'] as const).flatMap((type) => {
    const count = travellers.filter(({ PassengerTypeCode }) => PassengerTypeCode === type).length
    const pricing = pricingOf(fare, type)
    if (count > 0 && !pricing) throw new Error(`No price for ${type}`)
    return pricing && count > 0 ? { pricing, count } : []
  })
  // The service fee is due once: it stands in the first line, so that the lines add up to the amount.
  const expenses = priced.map(({ pricing, count }, place) =>
    setTicketExpenses(pricing, {
      count,
      isDomestic: false,
      serviceFee: place === 0 ? serviceFee : 0,
      taxes: pricing.Taxs,
    }),
  )
  // Two adults at 890.1 and a child at 410.05 with a fee of 10.1 make 2200.35. Service items are
  // listed beside the tickets and are not part of this amount.
  return [
    {
      ...airProduct(ordered, {
        flights,
        amount: sum([...priced.map(({ pricing, count }) => multiply(pricing.Total, count)), serviceFee]),
        vendorAmount: sum(priced.map(({ pricing, count }) => multiply(pricing.VendorTotalAmount, count))),
        tickets: {
          TicketExpenses: expenses,
          TicketDetails: setTicketDetail(flights, false),
          ServiceItemFees: booking.entries.serviceItems,
        },
        quotes: priced.map(({ pricing, count }) => setPSOQuotePrices(pricing, { count, discount: discountOf(fare) })),
      }),
      ID: newGuid(),
      CustomerPSONr: customerNumberOf(booking),
      PSOPassengers: travellers.map(({ Index }) => ({ Action: 1, PassengerIndex: Index })),
    },
  ]
}

/** Coupons and shared costs stand on the first product order and count for the whole order. */
function withSharedCosts(orders: ProductSalesOrder[], booking: Booking): ProductSalesOrder[] {
  // PrivateAmount is what the shares leave of the booking's total, not of this one order: a total
  // of 1800.4 with shares of 1000 leaves 800.4. For a new booking that passes bookingFault the
  // shares equal the total, which makes it 0. A share without an amount counts as 0, and without
  // any shares these fields are left out.
  const shares = booking.entries.PSOCostCenters
  const PublicAmount = sum(shares.map(({ Amount }) => Amount ?? 0))
  return orders.map((order, place) => {
    if (place > 0) return order
    return {
      ...order,
      SalesOrderAdvanceCashCoupons: advanceCashCoupons(chosenCoupons(booking.entries)),
      ...(shares.length > 0 && {
        PSOCostCenters: [...shares],
        PublicAmount,
        PrivateAmount: subtract([booking.getTotalPrice, PublicAmount]),
      }),
    }
  })
}

export const airOrders = (ordered: OrderedBooking): ProductSalesOrder[] =>
  withSharedCosts(ordered.booking.isDomestic ? domesticOrders(ordered) : internationalOrder(ordered), ordered.booking)
