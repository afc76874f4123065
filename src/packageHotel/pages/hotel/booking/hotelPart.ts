/*
 * Builds the part of an order that describes the hotel: the hotel with its room type, each room
 * night by night, and one row of expenses for the whole stay. hotelPart runs the three builders on
 * the same store, and they take prices from the rate, dates and room count from the search, and
 * guests from the form. A stay has one rate, so all its rooms share one room type and one list of
 * nightly prices. The supplier's total is worked out in vendorTotal alone, which keeps the figures
 * in the hotel, the expenses and the product order equal.
 */
import { settings } from '~/platform/settings'
import { formatTime } from '~/services/core/values/dates'
import { multiply, sum } from '~/services/core/values/money'
import type { HotelExpense, HotelPart, HotelRoomDetail, PSOHotel } from '~/services/methods/salesOrderRequest'
import { guestName, type HotelGuest } from './guests'
import type { Hotel } from './Hotel'

/** The amount that the supplier gets for all rooms and nights. */
export const vendorTotal = ({ props: { data, param }, dayQty }: Hotel): number =>
  multiply(data.VendorAveragePriceExchange, dayQty * param.RoomCount)

/**
 * Some rates have no code for the room type; the name then stands in for it. The hotel and the
 * room details both take their type from here, so the two agree.
 */
const roomType = ({ props: { data } }: Hotel) => ({
  RoomTypeCode: data.RoomTypeCode || data.RoomName,
  RoomTypeName: data.RoomName,
})

/**
 * One room type covers all the rooms, and RoomPassengers has one entry for each room. Age and sex
 * of the guests are fixed values, since the form's guests are not read for them. An arrival time
 * is sent only for a guest of the small hours who has given one; otherwise it is null.
 */
function setPSOHotel(stay: Hotel): PSOHotel {
  const { detail, data, param } = stay.props
  return {
    CityCode: detail.CityCode,
    CityName: detail.CityName,
    HotelCode: detail.HotelID,
    HotelCName: detail.HotelName,
    HotelEName: detail.HotelEName,
    CheckInDate: param.CheckInDate,
    CheckOutDate: param.CheckOutDate,
    ArriveInDate: (param.isSmallhours && param.arriveInDate) || null,
    CheckStartTime: null,
    CheckEndTime: null,
    IsCheckIn: true,
    InternalCityCode: null,
    InternalHotelCode: data.VendorHotelID,
    InternalHotelCName: detail.HotelName,
    BusinessModeID: 2,
    HotelStar: detail.Star,
    HotelAddress: detail.Address,
    HotelTel: detail.Tel,
    HotelFax: detail.Fax,
    Intro: detail.Intro,
    CustDisplayVendor: settings.hotelDisplayVendor,
    HotelRoomTypes: [
      {
        Action: 1,
        ID: null,
        HotelInfoID: null,
        ...roomType(stay),
        IsIncludeBreakfast: data.BreakFast?.BreakFast,
        Intro: data.RoomDescription,
        RoomPrice: data.AveragePrice,
        VendorRoomPrice: data.VendorAveragePrice,
        ServiceTax: 0,
        HolidayTax: 0,
        SaleTax: 0,
        TotalTax: data.VendorTax,
        RoomQty: param.RoomCount,
        DayQty: stay.dayQty,
        TotalAmount: data.TotalAmount,
        VendorTotalAmount: vendorTotal(stay),
        CurrencyID: 4,
        RoomPassengers: stay.entries.roomInfos.map((guests) => ({
          RoomNr: data.RoomName,
          HotelPassengers: guests.map((guest) => ({
            PassengerName: guestName(guest),
            PassengerTypeCode: 'ADT',
            PassengerAge: 18,
            PassengerSex: 0,
          })),
        })),
      },
    ],
  }
}

/**
 * Describes one room, with room counted from 0. PassengerIndex is the number of guests in the
 * rooms before it, which is the place of this room's first guest in the flat passenger list: after
 * a first room with one guest, the second room points to 1.
 */
function setHotelDetail(stay: Hotel, guests: readonly HotelGuest[], room: number): HotelRoomDetail {
  const { detail, data } = stay.props
  // The supplier's price is an average and is repeated for each night, whereas RoomPrice is the
  // night's own rate.
  const vendorPrice = data.VendorAveragePriceExchange
  // Without this check the room would go out with no nights, and a fee for the whole booking would
  // appear nowhere.
  if (data.NightlyRateList.length === 0) throw new Error('The rate names no nights')
  return {
    ...roomType(stay),
    InternalRoomTypeCode: detail.HotelID,
    InternalRoomTypeName: null,
    BreakfastCode: data.BreakFast?.BreakFastDesc,
    BreakfastName: data.BreakFast?.BreakFastDesc,
    BreakfastQty: data.BreakFast?.BreakFastNum ?? 0,
    DisplayPassengerName: guests.map(guestName).join(','),
    RoomNr: null,
    IsWindow: data.RoomInfo?.Window,
    ADTQty: 1,
    CHDQty: 0,
    DisplayOrder: 1,
    HotelSubDetails: data.NightlyRateList.map((night, index) => {
      // A fee for the whole booking stands on the first night of the first room.
      const ServiceFee = data.ServiceFeeType === 'perBooking' && index + room > 0 ? 0 : (data.ServiceFee ?? 0)
      // With two rooms, two nights and a fee of 10 for the booking, index + room is 0 just once,
      // so the fees are 10, 0, 0, 0. A fee per room and night gives 10 four times. A missing fee
      // counts as 0.
      return {
        ServiceFee,
        InDate: formatTime(night.Date, 'YYYY-MM-DD'),
        RoomPrice: night.Rate,
        ExtraBedPrice: 0,
        ExtraBreakfastPrice: 0,
        TotalAmount: sum([night.Rate, ServiceFee]),
        CurrencyID: 4,
        VendorCurrencyID: 4,
        OTVendorCurrencyID: 4,
        VendorRebatePercentage: null,
        VendorRebateAmount: null,
        OTVendorExpenseID: null,
        VendorRoomPrice: vendorPrice,
        VendorTotalAmount: vendorPrice,
        OTVendorRoomPrice: vendorPrice,
        OTVendorTotalAmount: vendorPrice,
        VendorExtraBedPrice: 0,
        VendorExtraBreakfastPrice: 0,
        OTVendorExtraBedPrice: 0,
        OTVendorExtraBreakfastPrice: 0,
        Effectiveness: true,
      }
    }),
    HotelPassengerDetails: [
      {
        Action: 0,
        PassengerIndex: stay.entries.roomInfos.slice(0, room).flat().length,
        BookingTicketNr: null,
        StatusID: null,
        DisplayOrder: 0,
      },
    ],
  }
}

/**
 * A single row sums up the stay. RoomPrice here repeats the total for all rooms and nights, unlike
 * the RoomPrice of a night in the room details, so the two must not be compared or added.
 */
function setHotelExpenses(stay: Hotel): HotelExpense[] {
  const { data, param } = stay.props
  return [
    {
      RoomTypeName: data.RoomName,
      RoomQty: param.RoomCount,
      DayQty: stay.dayQty,
      RoomPrice: data.TotalAmount,
      ExtraBedPrice: 0,
      ExtraBreakfastPrice: 0,
      TotalAmount: data.TotalAmount,
      CurrencyID: 4,
      VendorCurrencyID: 4,
      VendorRoomPrice: data.VendorAveragePrice,
      VendorExtraBedPrice: 0,
      VendorExtraBreakfastPrice: 0,
      VendorTotalAmount: vendorTotal(stay),
      DisplayOrder: 0,
    },
  ]
}

/** The hotel, its rooms night by night, and the amount, as an order has them. */
export const hotelPart = (stay: Hotel): HotelPart => ({
  PSOHotel: setPSOHotel(stay),
  HotelDetails: stay.entries.roomInfos.map((guests, room) => setHotelDetail(stay, guests, room)),
  HotelExpenses: setHotelExpenses(stay),
})
