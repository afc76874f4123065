/*
 * Breaks an order into flat lists of detail rows: one function covers hotel stays, the other cars,
 * trips, insurance and extra fees. Both walk the lines of the order and push rows into lists that
 * start empty, so a section without data is an empty list and not missing. The rows refer to one
 * another by id: the guid of the line, the guid of the traveller, and for rooms a hash made here.
 * The order itself is only read.
 */
import type { OrderSections } from '~/services/methods/orderSections'
import { OrderKind } from '../../../src/services/codes/orderKinds'
import type { WithLists } from '../../../src/services/methods/List'
import { statusName } from '../rules/statuses'
import { chinaTime, DAY, isoTime } from '../values/clock'
import { hashGuid } from '../values/hash'
import { yuan } from '../values/money'
import type { Line, Order } from '../world/orders'
import type { World } from '../world/World'

type HotelSections = WithLists<Pick<OrderSections, 'HotelRoom' | 'HotelRoomFee' | 'HotelPassenger' | 'HotelDayFee'>>

/**
 * Derived from Line, so a change to the stored nights reaches this code through the type checker.
 */
type Night = NonNullable<Line['hotel']>['rooms'][number]['nights'][number]
const sumOf = (nights: Night[], amount: 'price' | 'service') => nights.reduce((sum, night) => sum + night[amount], 0)

export function hotelSections(order: Order): HotelSections {
  const sections: HotelSections = { HotelRoom: [], HotelRoomFee: [], HotelPassenger: [], HotelDayFee: [] }
  // The rest pattern makes a shallow copy of the line without its hotel, so the stay must be read
  // from hotel and not from line.
  for (const { hotel, ...line } of order.lines) {
    // Lines of another kind add no rows here, even when they carry a hotel.
    if (!hotel || line.kind !== OrderKind.First) continue
    // The arrival time is compared with null, not tested for truth, so a time of 0 would still be
    // shown.
    sections.HotelRoom.push({
      PSOID: line.guid,
      HotelCode: hotel.code,
      CustomerDocStatusID: line.status,
      HotelCName: hotel.name,
      HotelAddress: hotel.address,
      HotelTel: hotel.phone,
      Intro: hotel.name,
      EI: line.posted.PSOTicket?.EI ?? '',
      CheckInDate: isoTime(hotel.in),
      CheckOutDate: isoTime(hotel.out),
      ArriveInDate: hotel.arrival === null ? undefined : isoTime(hotel.arrival),
    })
    // One row for the whole line: the first room's type stands for all rooms, and the amount is
    // the line's total.
    sections.HotelDayFee.push({
      PSOID: line.guid,
      RoomTypeName: hotel.rooms[0]?.type ?? '',
      TotalAmount: yuan(line.amount),
    })
    // The client turns the rooms round.
    for (const [index, room] of [...hotel.rooms.entries()].toReversed()) {
      // The index was attached before the reversal, so ids and room numbers keep the stored order:
      // three rooms come out as 3, 2, 1. The fee row and the guest rows share this id, which is
      // what joins them.
      const id = hashGuid('room', line.guid, index)
      // Guests are stored as traveller indexes. One that matches no traveller yields an empty
      // list, which flatMap drops.
      const guests = room.guests.flatMap((guest) => order.travellers.find((each) => each.index === guest) ?? [])
      // The room price is the mean per night, the service fee the sum over the nights. Prices of
      // 30000 and 30001 average 30000.5 and round to 30001 before yuan converts them. A room
      // without nights is divided by 1 instead of 0, giving 0 and not NaN.
      sections.HotelRoomFee.push({
        HotelDetailID: id,
        PSOID: line.guid,
        RoomTypeName: room.type,
        DisplayPassengerName: guests.map(({ name }) => name).join(','),
        IsWindow: room.window,
        RoomNr: index + 1,
        ADTQty: room.adults,
        CHDQty: room.children,
        BreakfastQty: room.breakfasts,
        RoomPrice: yuan(Math.round(sumOf(room.nights, 'price') / (room.nights.length || 1))),
        ServiceFee: yuan(sumOf(room.nights, 'service')),
        Tax: 0,
      })
      for (const { guid } of guests) sections.HotelPassenger.push({ PassengerInfoID: guid, HotelDetailID: id })
    }
  }
  return sections
}

type OtherSections = WithLists<
  Pick<
    OrderSections,
    'Rental' | 'RentalFee' | 'Insurance' | 'InsuranceFee' | 'InsuranceTrip' | 'Travle' | 'ExtraFeeItem'
  >
>

/**
 * Unlike the hotel rows, these are made for lines of any kind. The world is needed for the rides,
 * which are stored apart from the order.
 */
export function otherSections(world: World, order: Order): OtherSections {
  const sections: OtherSections = {
    Rental: [],
    RentalFee: [],
    Insurance: [],
    InsuranceFee: [],
    InsuranceTrip: [],
    Travle: [],
    ExtraFeeItem: [],
  }
  for (const line of order.lines) {
    const { car, insurance, travel } = line
    // These amounts are passed on as posted, without going through yuan.
    for (const { Amount } of line.posted.PSOExtraFeeItems ?? []) sections.ExtraFeeItem.push({ Amount })
    if (car) {
      const offer = car.offers[0]
      const ride = world.rides.get(car.ride)
      // The end of service doubles as the sign that the ride is over: until it is set, the return
      // date and the actual distance stay undefined.
      const arrived = ride?.times.endService
      sections.Rental.push({
        PSOID: line.guid,
        PickUpDate: isoTime(car.pickUp),
        PickUpLocation: offer?.PickUpLocation ?? '',
        ReturnLocation: offer?.ReturnLocation ?? '',
        BrandName: offer?.BrandName ?? '',
        ReturnDate: arrived ? isoTime(arrived) : undefined,
        EstimateDistance: ride?.estimate.metres,
        ActualDistance: arrived ? ride?.estimate.metres : undefined,
      })
      const amount = yuan(line.amount)
      // Without recorded fees, or without a ride, the line's amount becomes a single fee, so the
      // details still add up to the total.
      const fees = ride?.fees.length ? ride.fees : [{ name: '车费', amount: line.amount }]
      const RentalFeeDetails = fees.map((fee) => ({ FeeName: fee.name, Fee: yuan(fee.amount) }))
      sections.RentalFee.push({ TotalAmount: amount, RentalFeeDetails })
    }
    if (travel)
      sections.Travle.push({
        TotalAmount: yuan(line.amount),
        UnitPrice: yuan(line.fares[0]?.ticket ?? 0),
        ExtraFee: yuan(travel.fee),
      })
    // Whatever concerns lines without insurance has to stand above this point.
    if (!insurance) continue
    // One fee row for the line, whereas the loop below adds a policy row and a trip row for each
    // insured traveller.
    sections.InsuranceFee.push({ TotalAmount: yuan(line.amount), UnitPrice: yuan(insurance.price) })
    for (const traveller of order.travellers.filter(({ index }) => line.travellers.includes(index))) {
      // Days of cover are rounded up and are at least one: two and a half days read as 3, an empty
      // period as 1.
      sections.Insurance.push({
        PassengerInfoID: traveller.guid,
        InsuranceCompanyName: insurance.company,
        InsuranceCompanyCode: insurance.company,
        ProductName: insurance.product,
        InsurancePlanName: insurance.plan,
        Content: `${insurance.product}，保障${Math.max(1, Math.ceil((insurance.until - insurance.from) / DAY))}天。被保人：${traveller.name}`,
        CustomerDocStatusCName: statusName(line.status),
        EffectiveStart: chinaTime(insurance.from),
        EffectiveEnd: chinaTime(insurance.until),
      })
      sections.InsuranceTrip.push({ PassengerInfoID: traveller.guid, Amount: yuan(insurance.price) })
    }
  }
  return sections
}
