/*
 * Supplies the hotels of a city and computes their room rates without storing any. Hotels come
 * from the table, or are made up from its rows for a city that has none, and are kept per city
 * once built. ratesOf turns a hotel, a stay and the time of the quote into rates by way of
 * makeRate, and readRate does the same from a rate's code. Variation comes from hashes of ids and
 * days, so the same input has to lead to the same rate.
 */
import { type Row, restDays, table } from '../data/tables'
import { chinaDay, DAY, dayStart, HOUR, readTime, type Time } from '../values/clock'
import { hash, hashBetween, hashPick } from '../values/hash'
import { type Area, areasOf } from './areas'
import { type City, findCity, type Position } from './places'

export interface Hotel extends Position {
  id: string
  name: string
  brandCode: string
  brand: string
  stars: number
  city: City
  /** The quarter it stands in. */
  area: Area
  district: string
  address: string
  score: number
  basePrice: number
  services: string
}

const rows = table('hotels')
/**
 * The map keeps one entry per brand code; if rows differ in the name, the last one wins.
 */
export const brands = [...new Map(rows.map(({ brand_code, brand }) => [brand_code, brand]))].map(([code, name]) => ({
  code,
  name,
}))

/**
 * By city code. Later calls get the same Hotel objects, which isFull needs because it compares by
 * identity.
 */
const known = new Map<string, Hotel[]>()

const quarter = (city: City, name: string): Area =>
  areasOf(city).find((area) => area.name === name) ?? (areasOf(city)[0] as Area)

const read = (city: City, row: Row<'hotels'>): Hotel => ({
  id: row.id,
  name: row.name,
  brandCode: row.brand_code,
  brand: row.brand,
  stars: Number(row.stars),
  city,
  area: quarter(city, row.area),
  district: row.district,
  address: row.address,
  lat: Number(row.lat),
  lon: Number(row.lon),
  score: Number(row.score),
  basePrice: Number(row.base_price),
  services: row.services,
})

/** Five of the brands of the big cities, one in each quarter. */
function made(city: City): Hotel[] {
  return areasOf(city)
    .filter(({ type }) => type === 11)
    .slice(0, 5)
    .map((area, place) => {
      // One digit is enough for at most five places, so the id ends in two digits, as findHotel
      // expects.
      const id = `H${city.code}0${place + 1}`
      // The id is the seed here and below, so a made-up hotel comes out the same after a restart.
      // What the model row says of name, place and price is then overridden: a base price of 500
      // becomes 400 on the mainland and 800 elsewhere.
      const model = hashPick(rows, 'model', id)
      return {
        ...read(city, model),
        id,
        name: `${model.name.replace(/（.*/, '')}（${city.name}${area.name}店）`,
        area,
        district: area.district,
        address: `${area.name}${hashPick(['人民', '解放', '中山', '建设', '和平'], id)}路${hashBetween(8, 360, id)}号`,
        lat: area.lat + (hash('lat', id) - 0.5) * 0.01,
        lon: area.lon + (hash('lon', id) - 0.5) * 0.01,
        basePrice: Math.round(Number(model.base_price) * (city.isMainland ? 0.8 : 1.6)),
      }
    })
}

export function hotelsOf(city: City): Hotel[] {
  let hotels = known.get(city.code)
  if (!hotels) {
    const own = rows.filter(({ city_code }) => city_code === city.code)
    hotels = own.length > 0 ? own.map((row) => read(city, row)) : made(city)
    known.set(city.code, hotels)
  }
  return hotels
}

/** "HBJS01" stands in "BJS". */
export function findHotel(id: string | null | undefined): Hotel | undefined {
  // Cuts the leading letter and the two digits at the end. The whole id is still compared
  // afterwards, so a known city alone is not enough.
  const city = findCity(id?.slice(1, -2))
  return city && hotelsOf(city).find((hotel) => hotel.id === id)
}

export const phoneOf = ({ id }: Hotel): string =>
  `400-${hashBetween(100, 999, 'phone', id)}-${hashBetween(1000, 9999, 'phone2', id)}`

export interface Stay {
  in: string
  out: string
  rooms: number
}

const nightsOf = ({ in: first, out }: Stay): string[] => {
  // The day of departure is no night: from 05-01 to 05-04 makes three, the 1st to the 3rd. A
  // departure on or before the arrival gives none, and more than 60 nights are cut to 60.
  const count = Math.round((readTime(out) - readTime(first)) / DAY)
  return Array.from({ length: Math.min(Math.max(count, 0), 60) }, (_, night) => chinaDay(readTime(first) + night * DAY))
}

interface Room {
  name: string
  bed: string
  guests: number
  area: string
  factor: number
}

/**
 * The order matters: a room's index is its place in rate codes, decides which kinds ratesOf
 * offers, and the first room alone takes night guests. Moving a room changes what existing codes
 * mean.
 */
export const rooms: Room[] = [
  { name: '高级大床房', bed: '大床', guests: 2, area: '28', factor: 1 },
  { name: '高级双床房', bed: '双床', guests: 2, area: '30', factor: 1.03 },
  { name: '豪华大床房', bed: '大床', guests: 2, area: '36', factor: 1.25 },
  { name: '豪华双床房', bed: '双床', guests: 2, area: '38', factor: 1.28 },
  { name: '家庭房', bed: '一张大床和一张单人床', guests: 3, area: '45', factor: 1.6 },
]
/** A bargain among the better rooms that is gone when somebody wants it. */
const special: Room = { name: '特惠豪华大床房', bed: '大床', guests: 2, area: '36', factor: 1.18 }
/** Dearer than any policy allows. */
const suite: Room = { name: '行政套房', bed: '特大床', guests: 2, area: '82', factor: 2.6 }
const DEAREST_LIMIT = 1200

/** One way to book a room. */
export interface RoomRate {
  hotel: Hotel
  stay: Stay
  room: Room
  isAgreed: boolean
  breakfasts: number
  isPaidAtHotel: boolean
  /** Hours before six in the evening of the first day until which cancelling is free; null: never. */
  freeUntil: number | null
  takesNightGuests: boolean
  /** Each night's price of one room, in yuan. */
  nights: { day: string; price: number }[]
  /** For each room and night, or once. */
  fee: number
  /**
   * With two rooms for three nights, a fee of 10 adds 60 in totalOf; a fee charged once stays at
   * 15.
   */
  isFeeOnce: boolean
  left: number
  isGone: boolean
  quotedAt: number
  code: string
}

function nightPrice({ id, basePrice }: Hotel, day: string, quotedAt: number): number {
  // A bare date is read as UTC, so getUTCDay gives its weekday wherever the server runs; the list
  // below starts with Sunday.
  const weekday = new Date(day).getUTCDay()
  // Counted from the day of the quote, not from today, so that a rate read from its code keeps its
  // price. Today and tomorrow cost 6% more, days over 30 ahead 5% less.
  const daysAhead = (readTime(day) - dayStart(quotedAt)) / DAY
  const factor =
    ([0.95, 1, 1.03, 1.03, 1.02, 1.1, 1.12][weekday] ?? 1) *
    (restDays.has(day) ? 1.3 : 1) *
    (daysAhead < 2 ? 1.06 : daysAhead > 30 ? 0.95 : 1) *
    (0.94 + hash('night', id, day) * 0.12)
  return basePrice * factor
}

type Kind = 'agreed' | 'plain' | 'breakfast' | 'prepaid'
/**
 * The factor multiplies that of the room: a prepaid 高级双床房 costs 1.03 × 0.93, about 0.96 of the
 * night price. A freeUntil of 0 means 18:00 on the first day, 24 the same hour a day earlier.
 */
const kinds: Record<
  Kind,
  Pick<RoomRate, 'isAgreed' | 'breakfasts' | 'isPaidAtHotel' | 'freeUntil'> & { factor: number }
> = {
  agreed: { isAgreed: true, breakfasts: 2, isPaidAtHotel: false, freeUntil: 0, factor: 0.94 },
  plain: { isAgreed: false, breakfasts: 0, isPaidAtHotel: true, freeUntil: 0, factor: 1 },
  breakfast: { isAgreed: false, breakfasts: 2, isPaidAtHotel: false, freeUntil: 24, factor: 1.1 },
  prepaid: { isAgreed: false, breakfasts: 0, isPaidAtHotel: false, freeUntil: null, factor: 0.93 },
}

export const isAgreedHotel = ({ brandCode }: Hotel): boolean => ['B01', 'B03', 'B06'].includes(brandCode)

/** One hotel of a city is full on any day; never the first of the list. */
export const isFull = (hotel: Hotel, day: string): boolean => {
  // A city with a single hotel therefore never has a full one.
  const others = hotelsOf(hotel.city).slice(1)
  return others.length > 0 && hashPick(others, 'full', hotel.city.code, day) === hotel
}

function makeRate(hotel: Hotel, stay: Stay, place: number, kind: Kind, quotedAt: number): RoomRate {
  // Places 0 to 4 are the ordinary rooms, 5 is the bargain and 6 the suite.
  const room = [...rooms, special, suite][place] ?? suite
  // The factor is split off so that it does not slip into the rate with the terms.
  const { factor, ...terms } = kinds[kind]
  // Keeps each night in the suite at 1380 or more, even in a cheap hotel.
  const least = room === suite ? DEAREST_LIMIT * 1.15 : 0
  const nights = nightsOf(stay).map((day) => ({
    day,
    price: Math.round(Math.max(least, nightPrice(hotel, day, quotedAt) * room.factor * factor)),
  }))
  return {
    hotel,
    stay,
    room,
    ...terms,
    takesNightGuests: place === 0,
    nights,
    fee: terms.isPaidAtHotel ? 15 : 10,
    isFeeOnce: terms.isPaidAtHotel,
    left: hashBetween(1, 9, 'left', hotel.id, room.name, stay.in),
    isGone: room === special,
    quotedAt,
    code: [hotel.id, place, kind, stay.in, stay.out, stay.rooms, quotedAt.toString(36)].join(':'),
  }
}

/** Three to six rooms and their rates; none when the hotel is full. */
export function ratesOf(hotel: Hotel, stay: Stay, quotedAt: number): RoomRate[] {
  // Only the first night is checked for a full hotel.
  if (nightsOf(stay).length === 0 || isFull(hotel, stay.in)) return []
  const count = hashBetween(2, rooms.length - 1, 'rooms', hotel.id)
  const places = [...rooms.keys()].slice(0, count)
  // Even places get breakfast, odd ones prepayment. Three ordinary rooms make six rates, or nine
  // in a hotel with agreed prices, and the bargain and the suite add one each.
  const wanted: [number, Kind][] = [
    ...places.flatMap((place): [number, Kind][] => [
      ...(isAgreedHotel(hotel) ? ([[place, 'agreed']] as [number, Kind][]) : []),
      [place, 'plain'],
      [place, place % 2 ? 'prepaid' : 'breakfast'],
    ]),
    [rooms.length, 'prepaid'],
    [rooms.length + 1, 'breakfast'],
  ]
  return wanted.map(([place, kind]) => makeRate(hotel, stay, place, kind, quotedAt))
}

/** The code holds all that is needed to compute the rate again. */
export function readRate(code: string): RoomRate | undefined {
  // Must follow the order in which makeRate joins the parts, with the time of the quote in base
  // 36. The days must not contain a colon.
  const [id, place, kind = '', first = '', out = '', count, quoted = ''] = code.split(':')
  const hotel = findHotel(id)
  if (!hotel || !(kind in kinds)) return undefined
  return makeRate(
    hotel,
    { in: first, out, rooms: Number(count) },
    Number(place),
    kind as Kind,
    Number.parseInt(quoted, 36),
  )
}

/** Until when cancelling is free; null: never. */
export const freeCancelTime = ({ freeUntil, stay }: RoomRate): Time | null =>
  freeUntil === null ? null : readTime(`${stay.in} 18:00`) - freeUntil * HOUR

/**
 * For one room and without the fee, to the cent: 500, 533 and 550 average 527.67. It needs at
 * least one night, which ratesOf ensures.
 */
export const averageOf = ({ nights }: RoomRate): number =>
  Math.round((nights.reduce((sum, { price }) => sum + price, 0) / nights.length) * 100) / 100

/** All rooms and nights with the service fee. */
export const totalOf = ({ nights, stay, fee, isFeeOnce }: RoomRate): number =>
  nights.reduce((sum, { price }) => sum + price, 0) * stay.rooms + fee * (isFeeOnce ? 1 : nights.length * stay.rooms)

/**
 * Infinity when there are no rates, that is for a full hotel or a stay without nights.
 */
export const lowestOf = (hotel: Hotel, stay: Stay, now: number): number =>
  Math.min(...ratesOf(hotel, stay, now).map(averageOf))
