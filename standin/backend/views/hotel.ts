/*
 * Shapes hotels and their room rates into the records for a list entry, a detail view and a choice
 * of rooms. toRoomTypes gathers rates by room and hands each one with its policy breach to toRate,
 * which works out prices, cancellation and latest arrival. The summary and the detail are built
 * from the hotel itself, apart from the price and position that a caller passes in. Nothing is
 * stored between calls.
 */
import type { HotelDetail, HotelRate, HotelRoomType, HotelSummary } from '~/services/methods/hotels'
import type { RateBreach } from '../offers/hotelPolicy'
import {
  averageOf,
  freeCancelTime,
  type Hotel,
  isAgreedHotel,
  phoneOf,
  type RoomRate,
  rooms,
  totalOf,
} from '../offers/hotels'
import { destinationCode, kilometres, type Position } from '../offers/places'
import { chinaTime, HOUR, readTime } from '../values/clock'
import { hashBetween } from '../values/hash'

const picture = ({ id }: Hotel, ...view: (string | number)[]) => `${[id, ...view].join('-')}.jpg`
const oneDecimal = (number: number) => Math.round(number * 10) / 10

/**
 * Without a position, Distance is left out altogether rather than sent as 0. The business distance
 * starts at 0.2, so a hotel right at the centre of its area reads 0.2.
 */
export const toHotelSummary = (hotel: Hotel, price: number, from?: Position | null): HotelSummary => ({
  HotelID: hotel.id,
  HotelName: hotel.name,
  Star: String(hotel.stars),
  ListedStar: String(hotel.stars),
  Rating: hotel.score,
  SaleCount: hashBetween(0, 900, 'sold', hotel.id),
  LogoImage: picture(hotel),
  CAddress: hotel.address,
  ...(from && { Distance: oneDecimal(kilometres(from, hotel)) }),
  NearBusinessName: hotel.area.name,
  NearBusinessDistance: oneDecimal(0.2 + kilometres(hotel, hotel.area)),
  NearDistrictCode: hotel.area.code,
  ServiceContent: hotel.services,
  BrandName: hotel.brand,
  MinPrice: price,
  IsProtocol: isAgreedHotel(hotel),
  Latitude: hotel.lat,
  Longitude: hotel.lon,
})

/**
 * Codes without an entry get the front desk text in toHotelDetail. The wording matters beyond
 * display: a name that contains 网络 puts the service into the network group.
 */
const serviceNames: Record<string, string> = {
  204: '客房无线网络',
  205: '公共区域无线网络',
  163: '室内游泳池',
  268: '室外游泳池',
  195: '收费停车场',
  197: '免费停车场',
  198: '充电车位',
}

export function toHotelDetail(hotel: Hotel): HotelDetail {
  const { city, name, stars } = hotel
  // Three outside views and four of each bed type make eleven pictures. ImageFiles and
  // HBHotelImages both come from this list and so keep the same order.
  const pictures = [
    ...[1, 2, 3].map((view) => ({ URL: picture(hotel, view), ImageCategoryName: '外观' })),
    ...[1, 2, 3, 4].flatMap((view) =>
      ['double', 'twin'].map((beds) => ({ URL: picture(hotel, beds, view), ImageCategoryName: '客房' })),
    ),
  ]
  return {
    HotelID: hotel.id,
    HotelName: name,
    HotelEName: `${city.nameEn} Hotel ${hotel.id.slice(-2)}`,
    CityCode: destinationCode(city),
    CityName: city.name,
    Star: String(stars),
    ListedStar: String(stars),
    OpenDate: `${hashBetween(2005, 2024, 'opened', hotel.id)}-06-01`,
    Address: hotel.address,
    Tel: phoneOf(hotel),
    Fax: '',
    Intro: `${name}位于${city.name}${hotel.district}${hotel.area.name}，步行可达商圈和公共交通。<br>酒店设有餐厅、会议室和自助洗衣房，为商务旅客提供快速入住和离店服务。`,
    LogoImage: picture(hotel),
    Latitude: hotel.lat,
    Longitude: hotel.lon,
    Services: hotel.services.split(',').map((code) => ({
      ServiceItemID: Number(code),
      ServiceItemName: serviceNames[code] ?? '24小时前台',
      TypeName: serviceNames[code]?.includes('网络') ? '网络' : '服务设施',
    })),
    ImageFiles: pictures.map(({ URL }) => URL),
    HBHotelImages: pictures,
    HBHotelRooms: rooms.map((room) => ({ Name: room.name, BedType: room.bed, Area: room.area, IsNoSmoking: true })),
    Policy: {
      CheckInPolicy: { Start: '14:00', End: '次日06:00' },
      CheckOutPolicy: { Start: '', End: stars > 3 ? '14:00' : '12:00' },
    },
    BreakfastPolicy: { HasBreakfast: 1 },
  }
}

function cancelPolicyOf(rate: RoomRate): HotelRate['CancelPolicy'] {
  // Only null marks a rate that cannot be cancelled, so the test is for null and not for a falsy
  // time.
  const time = freeCancelTime(rate)
  if (time === null)
    return { Cancelable: false, FreeCancelDate: '', PolicyIntro: '不可取消', PolicyDetails: ['不可取消，不可修改'] }
  const until = chinaTime(time)
  return {
    Cancelable: true,
    FreeCancelDate: until,
    PolicyIntro: '限时取消',
    PolicyDetails: [`${until.slice(0, 16)}前可免费取消，逾期取消或未入住收取首晚房费。`],
  }
}

/** For how many hours after midnight a room is kept. Those that are paid at the hotel are given away sooner. */
const nightHours = ({ takesNightGuests, isPaidAtHotel }: RoomRate) => (takesNightGuests ? (isPaidAtHotel ? 4 : 7) : 0)

/**
 * The nights of the breach map a day to its reason, while rate.nights lists the nights with their
 * prices. A night is violated when its day is in the map; the rate as a whole goes by violations.
 */
export function toRate(rate: RoomRate, { violations, nights }: RateBreach): HotelRate {
  const { hotel, room, stay, code, breakfasts, isPaidAtHotel, isAgreed, fee } = rate
  const [average, total] = [averageOf(rate), totalOf(rate)]
  // 92 percent of the average, which agrees with the GrossPercent of 8 below; change them
  // together.
  const ownPrice = Math.round(average * 0.92 * 100) / 100
  // Built on the rounded price, so that it equals price times nights times rooms. An average of
  // 333.33 gives 306.66, and two nights in one room give 613.32, where the unrounded price would
  // lead to 613.33.
  const ownTotal = Math.round(ownPrice * rate.nights.length * stay.rooms * 100) / 100
  // LatestArrivalTime counts on from 23:59 of the arrival day: 03:59 next morning for a night rate
  // paid at the hotel, 06:59 for a prepaid one, and 23:59 itself when no night guests are taken.
  return {
    RateCode: code,
    RoomName: room.name,
    RoomTypeCode: `${hotel.id}${room.name}`,
    RoomDescription: `${room.area}平方米，可住${room.guests}人`,
    AveragePrice: average,
    TotalAmount: total,
    VendorAveragePrice: ownPrice,
    VendorAveragePriceExchange: ownPrice,
    VendorTotalAmount: ownTotal,
    VendorTotalAmountExchange: ownTotal,
    VendorTax: 0,
    VendorTaxExchange: 0,
    ServiceFee: fee,
    ServiceFeeType: rate.isFeeOnce ? 'perBooking' : 'perNightroom',
    NightlyRateList: rate.nights.map(({ day, price }) => ({
      Date: day,
      Rate: price,
      IsViolated: nights.has(day),
      ...(nights.has(day) && { ViolationReason: nights.get(day) }),
    })),
    BreakFast: {
      BreakFast: breakfasts > 0,
      BreakFastNum: breakfasts,
      BreakFastDesc: breakfasts > 0 ? `${breakfasts}份早餐` : '不含早餐',
    },
    BedList: [{ Des: room.bed, Desc: room.bed, Name: room.bed }],
    PayType: isPaidAtHotel ? 'SelfPay' : 'Prepay',
    CancelPolicy: cancelPolicyOf(rate),
    IsProtocol: isAgreed,
    EarlyMorningRoom: rate.takesNightGuests,
    LatestArrivalTime: chinaTime(readTime(`${stay.in} 23:59`) + nightHours(rate) * HOUR),
    AvailableCount: rate.left,
    ExtendedProps: { Activity: isAgreed ? '免费升级' : '' },
    IsPolicyViolated: violations.length > 0,
    PolicyViolations: violations,
    Vendor: isAgreed ? 'QEL' : 'HBD',
    VendorHotelID: hotel.id,
    AgencyRay: isAgreed ? 'MVQEL' : 'MVHBD',
    BigCustomerCode: isAgreed ? 'QYQEL' : '',
    GrossPercent: 8,
  }
}

/** Rates by their rooms. */
export function toRoomTypes(rates: { rate: RoomRate; breach: RateBreach }[]): HotelRoomType[] {
  // The set compares room objects by identity, so rates of one room must share the same object.
  // Rooms keep the order in which their first rates appear, and no rates give an empty list.
  return [...new Set(rates.map(({ rate }) => rate.room))].map((room) => {
    const own = rates.filter(({ rate }) => rate.room === room)
    // The pictures use the hotel of the room's first rate, so the rates passed in should belong to
    // one hotel.
    const hotel = own[0]?.rate.hotel
    return {
      RoomInfo: {
        Name: room.name,
        BedType: room.bed,
        ADTQty: room.guests,
        Area: `${room.area}平方米`,
        Internet: '免费无线网络',
        IsNoSmoking: '禁烟',
        Floor: '3-18',
        Window: room.factor < 1.1 && room.bed === '大床' ? '部分有窗' : '有窗',
        RoomImage: hotel
          ? [1, 2, 3].map((view) => picture(hotel, room.bed === '双床' ? 'twin' : 'double', room.area, view))
          : [],
      },
      Rates: own.map(({ rate, breach }) => toRate(rate, breach)),
    }
  })
}
