/*
 * Makes the product orders for the insurances chosen with a flight booking. insuranceOrders
 * decides who is insured by which order and finds the ticket order it belongs to; insuranceOrder
 * then fills it in with the help of expenses and setInsuranceFlightDetails. The ticket orders must
 * exist beforehand, because each insurance refers to one of them by its ID.
 */
import type { InsuranceChoice } from '~/components/flights/insurance/insuranceLines'
import { newProductOrder, paymentTimeLimit } from '~/services/booking/salesOrder'
import { OrderKind } from '~/services/codes/orderKinds'
import { ProductCategory } from '~/services/codes/productCategory'
import { newGuid } from '~/services/core/values/Guid'
import { multiply, sum } from '~/services/core/values/money'
import type { InsurancePart, ProductSalesOrder } from '~/services/methods/salesOrderRequest'
import type { OrderedBooking } from './airOrders'

type Insured = OrderedBooking['travellers']

/**
 * PassengerIndex is the place among those insured by this one order, so it is 0 where an order
 * covers a single traveller.
 */
function setInsuranceFlightDetails(line: InsuranceChoice, PassengerIndex: number) {
  return line.Flight.map((flight) => ({
    DepartureCity: flight.Departure.cityIataCode,
    InternalArrivalCity: '',
    CarrierAirline: flight.MarketingAirline,
    PassengerIndex,
    ArrivalAirport: flight.Arrival.airportCode,
    TakeOffDate: flight.DepartureDate,
    DepartureAirport: flight.Departure.airportCode,
    CabinClass: flight.selectedCabin?.Cabin,
    // A fare abroad names the booking classes of the whole trip.
    CabinCode: flight.Segment.ClassAvail.map(({ Flight }) => Flight.FlightCOS).join('+'),
    CabinStatusCode: flight.selectedCabin?.Seats,
    FlightIndex: flight.FlightIndex,
    FlightNr: flight.FlightNumber,
    ArrivalDate: flight.ArrivalDate,
    AirEquipmentType: flight.Equipment,
    SNr: '',
    InternalDepartureCity: '',
    CurrencyID: 4,
    Amount: flight.TotalPrice,
    ArrivalCity: flight.Arrival.cityIataCode,
  }))
}

function expenses(line: InsuranceChoice, insured: Insured): InsurancePart['InsuranceExpenses'] {
  // Prices exist for adults and children only, so travellers with another type code produce no
  // row.
  const prices = [
    { type: 'ADT', price: line.AdultPrice, vendorPrice: line.VendorUnitPrice },
    { type: 'CHD', price: line.ChildPrice, vendorPrice: line.VendorUnitChildPrice },
  ] as const
  return prices.flatMap(({ type, price, vendorPrice }) => {
    // Rows count heads by type: two adults at 30 and a child at 20 give totals of 60 and 20. A
    // type that nobody has is left out, not listed with a quantity of 0.
    const count = insured.filter(({ PassengerTypeCode }) => PassengerTypeCode === type).length
    if (count === 0) return []
    // An unknown vendor price stays null instead of becoming 0, and insuranceOrder relies on that.
    const vendorTotal = vendorPrice === undefined ? null : multiply(vendorPrice, count)
    return {
      PassengerTypeCode: type,
      UnitPrice: price,
      Qty: count,
      TotalAmount: multiply(price, count),
      CurrencyID: 4,
      DisplayOrder: 0,
      VendorUnitPrice: vendorPrice,
      OTVendorUnitPrice: vendorPrice,
      VendorExtraFee: 0,
      OTVendorExtraFee: 0,
      VendorTotalAmount: vendorTotal,
      OTVendorTotalAmount: vendorTotal,
    }
  })
}

function insuranceOrder(
  { booking, user, approval }: OrderedBooking,
  line: InsuranceChoice,
  insured: Insured,
  airOrder: ProductSalesOrder | undefined,
): ProductSalesOrder {
  // The flights are taken out of the product, as they are sent for each traveller under
  // InsuranceDetails instead.
  const { Flight, ...product } = line
  const lines = expenses(line, insured)
  // Null costs drop out here, so fewer costs than lines means that some are unknown. If adults
  // cost 40 and the cost for children is missing, one cost stands against two lines and
  // vendorAmount is null, not 40.
  const costs = lines.flatMap(({ VendorTotalAmount }) => VendorTotalAmount ?? [])
  // Kept in a variable because the order and its PSORelated must carry the same ID.
  const ID = newGuid()
  return {
    ...newProductOrder(user, {
      category: ProductCategory.Insurance,
      payment: booking.entries.payment,
      amount: sum(lines.map(({ TotalAmount }) => TotalAmount)),
      // A cost that the insurer has left out is unknown, not 0.
      vendorAmount: costs.length < lines.length ? null : sum(costs),
      vendorCode: booking.flightList[0]?.AgencyRay ?? '',
    }),
    ID,
    GDSCode: line.DataSourceCode,
    FQKey: line.RateCode,
    PriceSource: line.RateCode,
    SubProductCategoryID: line.SubProductCategoryID,
    PSOTypeID: OrderKind.Added,
    VendorCurrencyID: 4,
    CustomerApproveStatusID: approval.CustomerApproveStatusID,
    PSOTicket: { Action: 1, PaymentTimeLimit: paymentTimeLimit(booking.entries.payment) },
    PSORelated: { Action: 1, OriginalID: airOrder?.ID ?? '', DerivativeID: ID },
    Insurance: {
      PSOInsurance: product,
      InsuranceDetails: insured.map(({ Index }, place) => ({
        PassengerIndex: Index,
        DisplayOrder: 0,
        InsuranceFlightDetails: setInsuranceFlightDetails(line, place),
      })),
      InsuranceExpenses: lines,
    },
  }
}

/**
 * The orders of insurances, which belong to the ticket orders of their travellers: within the country everybody has one
 * for each flight, abroad one covers all.
 */
export function insuranceOrders(ordered: OrderedBooking, airOrders: readonly ProductSalesOrder[]): ProductSalesOrder[] {
  const { booking, travellers } = ordered
  // Without chosen insurances the result is empty. Abroad each choice makes one order for all
  // travellers, tied to the first ticket order.
  return (booking.entries.productInsure ?? []).flatMap((line) => {
    if (!booking.isDomestic) return [insuranceOrder(ordered, line, travellers, airOrders[0])]
    // FlightIndex counts from 0 and Direction from 1, so index 1 looks for direction 2. A missing
    // index is taken as the first flight.
    const direction = (line.Flight[0]?.FlightIndex ?? 0) + 1
    return travellers.map((traveller) => {
      // Both conditions are needed: the same traveller may have a ticket order for each direction,
      // and one direction has orders of several travellers. Two travellers with one insurance
      // choice thus get two orders, each tied to its own ticket.
      const airOrder = airOrders.find(
        ({ AirTicket, PSOPassengers }) =>
          AirTicket?.TicketDetails.some(({ Direction }) => Direction === direction) &&
          PSOPassengers?.some(({ PassengerIndex }) => PassengerIndex === traveller.Index),
      )
      return insuranceOrder(ordered, line, [traveller], airOrder)
    })
  })
}
