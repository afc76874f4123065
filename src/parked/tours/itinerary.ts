/*
 * Describes the data of an itinerary and turns its elements into short texts for display.
 * `blocksOf` goes through the kinds of contents in a fixed order and leaves rides, hotels and
 * rental cars to helpers, which choose their lines by subcategory or by comparing dates. Absent
 * contents and unknown rides leave empty entries, which the last step filters out.
 */
import { formatTime, timeOfDay, toDay } from '~/services/core/values/dates'
import { QlpTravelApi } from '~/services/tours/QlpTravelApi'

/**
 * Makes each named key an optional string, so whoever reads one must cope with its absence.
 */
type Texts<Name extends string> = { [K in Name]?: string }
type Categorised = { SubProductCategoryID?: number; SubProductCategoryName?: string }
type Cities = Texts<'DepartureCityName' | 'ArrivalCityName'>
type Traffic = Categorised &
  Cities &
  Texts<'DisplayName' | 'DepartureLocation' | 'ArrivalLocation' | 'DepartureDate' | 'ArrivalDate'>

/** What an element of an itinerary holds: one of these, or several. */
export interface Intro {
  TicketInfos?: Texts<'DepartureAirportName' | 'ArrivalAirportName' | 'TakeOffDate' | 'ArrivalDate'>[] | null
  TrainInfo?: Cities & Texts<'TakeOffDate' | 'ArrivalDate' | 'TrainTypeName'>
  TrafficInfo?: Traffic
  HotelInfo?: Texts<'HotelCName' | 'CheckInDate' | 'CheckOutDate'>
  /**
   * The template spells out six keys, from `PickUpDate` to `ReturnLocation`.
   */
  CarRentalInfo?: Texts<'DisplayName' | `${'PickUp' | 'Return'}${'Date' | 'CityName' | 'Location'}`>
  ArticleInfo?: Texts<'Title' | 'StartDate' | 'EndDate'>
  TravelProductInfo?: Categorised & Texts<'DisplayName' | 'StartDate' | 'EndDate' | 'ProductCode'>
  VisaInfo?: Texts<'DisplayName'>
  InsuranceInfo?: Texts<'DisplayName'>
  PreparedInfo?: Texts<'DisplayName'>
  DailyRecommand?: Texts<'Content'>
}

export interface ItineraryElement {
  /**
   * Compared with the dates of a hotel or rental car to decide which of their lines are shown.
   */
  Date?: string
  ElementContent: { ProductCategoryCName?: string; Intro: Intro }
}

type Elements = ItineraryElement[] | null

export interface ItineraryDay {
  /** How many elements are planned. */
  SumLine: number
  Hotel?: Elements
  DailyRecommands?: Elements
  DisJourney?: { morn?: Elements; noon?: Elements }[] | null
}

export interface ItineraryModel {
  /** Counts of activities and of rides, as texts, and words about the hotels. */
  TravelHtml: string
  TrafficHtml: string
  HotelHtml: string
  Prepareds?: Elements
  LineDate?: ItineraryDay[] | null
  /** Journeys outside the days, extra services, and guarantees that are given with the product. */
  CqTravels?: { Journeys?: Elements }
  FjTravels?: { Journeys?: Elements }
  Tl?: { Journeys?: Elements }
}

/** A block of text: the kind of thing, its name, then lines with places and times. */
type Block = [label: string | undefined, main: string | undefined, ...lines: string[]]

/**
 * These values become the keys of the table in `rideBlock`; if two were equal, the later entry
 * would win.
 */
const { DOME_RAIL, CCP, CAR_ZC, CAR_RZBC, JIEJI, SONGJI } = QlpTravelApi.globalData.productCategoryEnums
/**
 * A fixed text that is not worked out from any dates.
 */
const DURATION = '约30m'

/**
 * The dash can be given because some blocks set spaces around it: "08:00-09:05" for a train,
 * "08:00 - 09:05" for a ride with ID 0.
 */
const times = (from: string | undefined, until: string | undefined, dash = '-') =>
  timeOfDay(from) + dash + timeOfDay(until)
/**
 * The defaults keep the word "undefined" out of the text: without a start the result is "->杭州".
 */
const way = (from = '', to = '') => `${from}->${to}`
/**
 * Missing and empty names are dropped before joining: 杭州 and 东站 give "取车地址：杭州 东站", and no names at
 * all leave the bare label.
 */
const place = (label: string, ...names: (string | undefined)[]) => `${label}：${names.filter(Boolean).join(' ')}`

function rideBlock(ride: Traffic, category: string | undefined): Block | undefined {
  const { SubProductCategoryName: kind, DisplayName: name, DepartureDate: start, ArrivalDate: end } = ride
  const cities = way(ride.DepartureCityName, ride.ArrivalCityName)
  const pickUp = `${timeOfDay(start)} ${DURATION}`
  // All six blocks are built before one is picked, so each expression must bear fields that this
  // kind of ride does not fill.
  const blocks: Record<number, Block> = {
    [DOME_RAIL]: [category, cities, times(start, end)],
    [CCP]: [kind, cities, times(start, end)],
    [CAR_ZC]: ['用车', name, times(start, end, ' - ')],
    [CAR_RZBC]: [kind, name, place('取车地址', ride.DepartureCityName, ride.DepartureLocation), pickUp],
    [JIEJI]: ['接机', name, place('送达位置', ride.ArrivalLocation), pickUp],
    [SONGJI]: ['送机', name, place('接应位置', ride.DepartureLocation), pickUp],
  }
  // A missing ID is looked up as 0. An ID without an entry gives undefined, which `blocksOf`
  // filters out.
  return blocks[ride.SubProductCategoryID ?? 0]
}

function hotelBlock({ HotelCName, CheckInDate, CheckOutDate }: NonNullable<Intro['HotelInfo']>, date = ''): Block {
  // Compares days and ignores the time: an element on 10 May at 09:00 matches a check-in on 10 May
  // at 14:00. On any other day the check-out is shown.
  const isArrival = toDay(CheckInDate ?? '') === toDay(date)
  return [
    '酒店',
    HotelCName,
    isArrival ? `${timeOfDay(CheckInDate)} 办理入住` : `${timeOfDay(CheckOutDate)} 办理退房`,
    DURATION,
  ]
}

function rentalBlock(car: NonNullable<Intro['CarRentalInfo']>, date: string | undefined): Block {
  // Both sides are cut to the minute, so a pick-up at 09:00:30 equals an element at 09:00.
  const isNow = (other: string | undefined) => formatTime(other, 'YYYYMMDDHHmm') === formatTime(date, 'YYYYMMDDHHmm')
  // Between pick-up and return neither address applies, and only label, name and duration remain.
  return [
    '租车',
    car.DisplayName,
    ...(isNow(car.PickUpDate) ? [place('取车地址', car.PickUpCityName, car.PickUpLocation)] : []),
    ...(isNow(car.ReturnDate) ? [place('还车地址', car.ReturnCityName, car.ReturnLocation)] : []),
    DURATION,
  ]
}

/** One block for each thing that an element holds. */
export function blocksOf({ Date: date, ElementContent }: ItineraryElement): Block[] {
  const { ProductCategoryCName: category, Intro } = ElementContent
  const { TrainInfo: train, TrafficInfo: ride, HotelInfo: hotel, ArticleInfo: note, TravelProductInfo: fun } = Intro
  // The order here is the order on the page. Several contents give several blocks, such as a train
  // followed by the hotel. The guards can leave undefined, null, false or an empty text behind,
  // hence the wide type; a hotel without a check-in date gives no block.
  const blocks: (Block | undefined | null | false | '')[] = [
    ...(Intro.TicketInfos ?? []).map(
      (flight): Block => [
        category,
        way(flight.DepartureAirportName, flight.ArrivalAirportName),
        times(flight.TakeOffDate, flight.ArrivalDate),
      ],
    ),
    train && [
      category,
      way(train.DepartureCityName, train.ArrivalCityName),
      times(train.TakeOffDate, train.ArrivalDate),
    ],
    ride && rideBlock(ride, category),
    hotel?.CheckInDate && hotelBlock(hotel, date),
    Intro.CarRentalInfo && rentalBlock(Intro.CarRentalInfo, date),
    note && ['游记', note.Title, times(note.StartDate, note.EndDate)],
    fun && [
      (fun.SubProductCategoryName ?? '') + (fun.SubProductCategoryID === 0 ? '玩乐' : ''),
      fun.DisplayName,
      times(fun.StartDate, fun.EndDate, ' - '),
    ],
    ride?.SubProductCategoryID === 0 && [
      `${ride.SubProductCategoryName ?? ''}交通`,
      way(ride.DepartureCityName, ride.ArrivalCityName),
      times(ride.DepartureDate, ride.ArrivalDate, ' - '),
    ],
  ]
  // A block is the only array among the entries, so this test removes every kind of empty entry at
  // once.
  return blocks.filter((block) => Array.isArray(block))
}
