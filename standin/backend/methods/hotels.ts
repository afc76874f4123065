/*
 * Answers the hotel methods: lists, details, room rates, price checks and keyword search. A
 * request is reduced to a City and a Stay, the offers modules supply hotels and rates for them,
 * and the views shape the answer. Lists and rates come in part on the first question and in full
 * when it is asked again; timesAsked keeps that count in the world. A RateCode from the rates is
 * all that is needed to read the same rate back later, so checking a price does not search again.
 */
import type { HotelFilters, HotelListSearch, HotelSearch } from '~/services/methods/hotels'
import type { PolicyContent } from '~/services/methods/policy'
import { areasOf, districtsOf } from '../offers/areas'
import { breachesOf } from '../offers/hotelPolicy'
import {
  brands,
  findHotel,
  type Hotel,
  hotelsOf,
  isFull,
  lowestOf,
  ratesOf,
  readRate,
  type Stay,
} from '../offers/hotels'
import { type City, cities, destinationCode, findCity, kilometres, type Position } from '../offers/places'
import { search, searchCities } from '../offers/suggestions'
import { timesAsked } from '../rules/jobs'
import { refuse } from '../rules/refuse'
import { toHotelDetail, toHotelSummary, toRate, toRoomTypes } from '../views/hotel'
import type { Person, World } from '../world/World'
import { answer } from './answer'

/**
 * A known CityCode wins over DistrictCode. The request is refused when neither leads to a city.
 */
function cityOf({ CityCode, DistrictCode }: HotelSearch): City {
  return findCity(CityCode) ?? findCity(DistrictCode) ?? refuse('请选择目的地', `no city ${CityCode ?? DistrictCode}`)
}

/**
 * Cuts times off the dates, so 2026-05-12T00:00:00 becomes 2026-05-12. These strings are part of
 * the keys for timesAsked, so both spellings count as the same question. A missing, zero or
 * unreadable RoomCount becomes 1.
 */
const stayOf = ({ CheckInDate, CheckOutDate, RoomCount }: HotelSearch): Stay => ({
  in: CheckInDate.slice(0, 10),
  out: CheckOutDate.slice(0, 10),
  rooms: Number(RoomCount) || 1,
})

/**
 * Lower ends of the price bands, in rising order. Each band ends where the next begins, giving
 * 0-150 up to 700-1200, and the last one is labelled as open from 1200.
 */
const bands = [0, 150, 300, 450, 700, 1200]

/** What these hotels can be narrowed by: a list that is narrowed already names less than its city has. */
function filtersOf(city: City, hotels: readonly Hotel[]): HotelFilters {
  // A hotel counts for its own quarter and for airports near it, the same way isWanted matches
  // Businesses. If the two differed, a quarter could be offered that finds nothing.
  const quarters = new Set(hotels.flatMap((hotel) => [hotel.area.code, ...airportsNear(hotel)]))
  const stars = [...new Set(hotels.map((hotel) => hotel.stars))].sort((a, b) => b - a)
  return {
    Businesses: areasOf(city)
      .filter(({ code }) => quarters.has(code))
      .map(({ code, name, type }) => ({ Key: code, Label: name, Code: code, Name: name, LocationTypeID: type })),
    Prices: (hotels.length > 0 ? bands : []).map((low, place) => {
      const high = bands[place + 1]
      return high
        ? { Key: `${low}-${high}`, Label: `￥${low}-${high}`, MaxPrice: high }
        : { Key: `${low}-`, Label: `￥${low}以上`, MaxPrice: low }
    }),
    Stars: stars.map((star) => ({
      Key: String(star),
      Label: ['未评级', '实惠型', '经济型', '舒适型', '豪华型', '尊贵型'][star] ?? '',
    })),
    Brands: brands
      .filter(({ code }) => hotels.some(({ brandCode }) => brandCode === code))
      .map(({ code, name }) => ({ Key: code, Label: name })),
    Ratings: [
      { Key: 4.7, Label: '超棒:4.7分以上' },
      { Key: 4.4, Label: '很好:4.4分以上' },
      { Key: 4, Label: '不错:4.0分以上' },
      { Key: 0, Label: '一般:4.0分以下' },
    ],
  }
}

/**
 * A hotel with its lowest price for the stay. The price is worked out once, so filtering, sorting
 * and the summary agree on it.
 */
interface Found {
  hotel: Hotel
  price: number
}

/**
 * Every condition must hold, and a filter that is not set lets all hotels through. Within one list
 * of values a single match is enough: stars 4 and 5 together accept either.
 */
function isWanted({ hotel, price }: Found, { Filter = {}, HotelIDs = [], Coordinate }: HotelListSearch): boolean {
  // A list that is missing, empty or holds only nulls and empty strings sets no limit. Dropping
  // the some(Boolean) check would make such a list exclude every hotel.
  const has = (list: (string | null)[] | undefined, ...values: string[]) =>
    !list?.some(Boolean) || values.some((value) => list.includes(value))
  const ids = [...HotelIDs, ...(Filter.HotelID ? [Filter.HotelID] : [])]
  // The keyword is looked for in name, address and quarter, but only while no hotel is asked for
  // by ID. An empty Keyword falls through to Keywords.HotelName.
  const keyword = Filter.Keyword || Filter.Keywords?.HotelName
  // Both limits are inclusive: 300 to 450 keeps a hotel at 450. The default covers an absent
  // MaxPrice only, so a 0 or null is turned into no limit further down.
  const { MinPrice = 0, MaxPrice = Number.POSITIVE_INFINITY } = Filter.Price ?? {}
  // Without a position there is no limit on distance. With one, a missing or zero Radius means 100
  // kilometres.
  const position = Coordinate && { lat: Number(Coordinate.Latitude), lon: Number(Coordinate.Longitude) }
  return (
    has(ids, hotel.id) &&
    (ids.length > 0 || !keyword || `${hotel.name}${hotel.address}${hotel.area.name}`.includes(keyword)) &&
    price >= Number(MinPrice) &&
    price <= Number(MaxPrice || Number.POSITIVE_INFINITY) &&
    has(Filter.Stars?.map(String), String(hotel.stars)) &&
    has(Filter.Businesses, hotel.area.code, ...airportsNear(hotel)) &&
    has(Filter.Brands, hotel.brandCode) &&
    has(Filter.Groups, hotel.brandCode) &&
    has(Filter.Regions, regionOf(hotel)) &&
    (!Filter.Protocol?.IsProtocol || toHotelSummary(hotel, price).IsProtocol) &&
    (!position || kilometres(position, hotel) <= (Coordinate?.Radius || 100))
  )
}

/**
 * Codes of the airports less than 15 kilometres away. Areas of type 21 are the airports, as in
 * SearchKeyword.
 */
const airportsNear = (hotel: Hotel) =>
  areasOf(hotel.city).flatMap((area) => (area.type === 21 && kilometres(area, hotel) < 15 ? area.code : []))

/** The official code of the district, else of the quarter. */
const regionOf = ({ city, district, area }: Hotel) =>
  districtsOf(city).find(({ name }) => name === district)?.code ?? area.code

function sorted(found: Found[], { Sort, Coordinate }: HotelListSearch): Found[] {
  // Distances are taken from the position asked for, else from the city of the first hotel. With
  // no hotels there is no centre, and distance gives 0.
  const centre: Position | undefined = Coordinate
    ? { lat: Number(Coordinate.Latitude), lon: Number(Coordinate.Longitude) }
    : found[0]?.hotel.city
  const distance = ({ hotel }: Found) => (centre ? kilometres(centre, hotel) : 0)
  // The hotel with the lowest rank comes first, so scores are negated to put the best on top. An
  // undefined rank keeps the order given, as Default does without a position.
  const ranks: Record<NonNullable<typeof Sort>['SortType'], ((one: Found) => number) | undefined> = {
    Default: Coordinate ? distance : undefined,
    // Agreement hotels rank -1 and others 0. The price passed is 0 because only IsProtocol is read
    // from the summary.
    Agreement: ({ hotel }) => -Number(toHotelSummary(hotel, 0).IsProtocol),
    // Only an explicit false sorts downwards; a missing Ascending sorts upwards.
    Price: ({ price }) => price * (Sort?.Ascending === false ? -1 : 1),
    ConsumerRating: ({ hotel }) => -hotel.score,
    Distance: distance,
  }
  const rank = ranks[Sort?.SortType ?? 'Default']
  // toSorted leaves its input alone and is stable, so hotels of equal rank keep their order from
  // one page to the next.
  return rank ? found.toSorted((a, b) => rank(a) - rank(b)) : found
}

answer('QelApi.OpenAPI.Hotel.ListSearch', (request, { world, ok }) => {
  const [city, stay] = [cityOf(request), stayOf(request)]
  const all = hotelsOf(city)
    .filter((hotel) => !isFull(hotel, stay.in))
    .map((hotel) => ({ hotel, price: lowestOf(hotel, stay, world.now) }))
  // Hotels without a finite price for the stay are dropped before any filter sees them, and so are
  // not in TotalCount.
  const found = sorted(
    all.filter((one) => Number.isFinite(one.price) && isWanted(one, request)),
    request,
  )
  // Prices are collected while the first question waits; filters and further pages are answered at once.
  const IsCompleted = timesAsked(world, `hotels ${city.code} ${stay.in} ${stay.out} ${stay.rooms}`) > 1
  // The first answer holds the better half of the sorted list, rounded up: 4 of 7 hotels, while
  // TotalCount already says 7. The filters on offer are drawn from these rows, so they can grow
  // with the second answer.
  const rows = IsCompleted ? found : found.slice(0, Math.ceil(found.length / 2))
  const { Coordinate } = request
  const from = Coordinate && { lat: Number(Coordinate.Latitude), lon: Number(Coordinate.Longitude) }
  // PageNo counts from 0: page 2 with 20 to a page starts at row 40.
  const start = Number(request.PageNo) * Number(request.PageSize)
  return ok({
    Result: {
      IsCompleted,
      TotalCount: found.length,
      SummaryInfo: filtersOf(
        city,
        rows.map(({ hotel }) => hotel),
      ),
      HotelList: rows
        .slice(start, start + Number(request.PageSize))
        .map(({ hotel, price }) => toHotelSummary(hotel, price, from)),
    },
  })
})

const hotelOf = (id: string) => findHotel(id) ?? refuse('未找到该酒店', `no hotel ${id}`)

// One unknown ID refuses the whole request, not just that hotel.
answer('QelApi.OpenAPI.Hotel.HotelDetail', ({ HotelIDs }, { ok }) =>
  ok({ HotelDetails: HotelIDs.map((id) => toHotelDetail(hotelOf(id))) }),
)

/** The rules for the first traveller, else for the caller. */
function rulesFor(world: World, { StaffCode }: HotelSearch, caller: Person, policy?: number | null): PolicyContent {
  const traveller = StaffCode ? world.findPerson(StaffCode) : caller
  // A policy given explicitly wins, even 0, since ?? skips only null and undefined. An unknown
  // traveller or policy can end in empty rules, which is not an error.
  return world.policies.get(Number(policy ?? traveller?.policy ?? 0))?.rules ?? {}
}

answer('QelApi.OpenAPI.Hotel.RoomPriceAvail', (request, { world, caller, ok }) => {
  const [hotel, stay] = [hotelOf(request.HotelID), stayOf(request)]
  // A private stay is held against no rules.
  const rules = request.isPrivate ? {} : rulesFor(world, request, caller, request.PolicyID)
  const rates = ratesOf(hotel, stay, world.now)
  // The first answer has the rates at places 0, 2, 4 and so on, the next has all. The key leaves
  // out isPrivate and PolicyID, so changing them does not start a new wait. Msg looks at all
  // rates, so an incomplete answer never reports a full hotel by mistake.
  const IsCompleted = timesAsked(world, `rooms ${hotel.id} ${stay.in} ${stay.out} ${stay.rooms}`) > 1
  return ok({
    Result: {
      IsCompleted,
      Msg: rates.length === 0 ? '该酒店所选日期已满房，请更换日期或酒店' : '',
      RoomTypes: toRoomTypes(
        // Some rates come later than others.
        rates
          .filter((_, place) => IsCompleted || place % 2 === 0)
          .map((rate) => ({ rate, breach: breachesOf(rules, rate) })),
      ),
    },
  })
})

answer('QelApi.OpenAPI.Hotel.VerifyRoomPrice', (request, { world, caller, ok }) => {
  const rate = readRate(request.RateCode)
  // A code that cannot be read, a rate that is gone and a hotel that is full get the same answer:
  // success without a Result. Clients must check for it.
  if (!rate || rate.isGone || isFull(rate.hotel, rate.stay.in)) return ok({})
  return ok({ Result: toRate(rate, breachesOf(rulesFor(world, request, caller), rate)) })
})

answer('QelApi.OpenAPI.Hotel.GetRoomRateCode', ({ RateCode }, { ok }) => {
  const rate = readRate(RateCode)
  return rate ? ok({ Result: { RateCode, VendorHotelID: rate.hotel.id } }) : refuse('房价已失效，请重新查询')
})

// An unknown city gives 2, the same as one outside the mainland.
answer('QelApi.Hotel.GetAttribution', ({ CityCode }, { ok }) =>
  ok({ AttributionCode: findCity(CityCode)?.isMainland ? 1 : 2 }),
)

const countryOf = ({ countryCode, country, province }: City) => ({
  CountryCode: countryCode,
  CountryName: country,
  ProviceName: province,
})

/**
 * Regions are searched when a request has no Labels or its Labels include this number. With other
 * labels alone the list of regions stays empty.
 */
const REGIONS = 3

answer('QelApi.Hotel.SearchKeyword', (request, { ok }) => {
  const { Keyword, Labels, CityCode, PageIndex = 1, PageSize = 10 } = request
  // PageIndex counts from 1 here, unlike PageNo in ListSearch: index 2 with size 10 gives places
  // 10 to 19. Each kind of result is cut to its page separately.
  const page = <T>(list: T[]) => ({ Datas: list.slice((PageIndex - 1) * PageSize, PageIndex * PageSize) })
  const named = searchCities(Keyword)
  // A known city narrows places, districts, and hotels. The cities suggested still depend on the
  // keyword alone.
  const own = findCity(CityCode)
  // Without a city those are searched that have many hotels, and whatever city is named.
  const near = own ? [own] : [...new Set([...named.slice(0, 3), ...cities.filter(({ isPopular }) => isPopular)])]
  const places = near.flatMap((city) => areasOf(city).map((area) => ({ city, area })))
  const districts = near.flatMap((city) => districtsOf(city).map((district) => ({ city, district })))
  // hotelsOf is passed bare, so flatMap hands it the index as well. Wrap the call if hotelsOf ever
  // takes a second parameter.
  const hotels = near.flatMap(hotelsOf)
  const toPlace = ({ city, area }: (typeof places)[number]) => ({
    ID: area.code,
    Code: area.code,
    CName: area.name,
    EName: '',
    CityCode: destinationCode(city),
    CityName: city.name,
    Latitude: area.lat,
    Longitude: area.lon,
    ...countryOf(city),
  })
  // One search serves both Airport and District, which are split by type afterwards.
  const found = search(Keyword, places, ({ area }) => ({ exact: [area.code], words: [area.name] }))
  return ok({
    Result: {
      City: page(
        named.map((city) => ({
          Code: destinationCode(city),
          IATACode: city.code,
          CName: city.name,
          EName: city.nameEn,
          IsInternal: city.isMainland,
          ...countryOf(city),
        })),
      ),
      Region: page(
        Labels && !Labels.includes(REGIONS)
          ? []
          : search(Keyword, districts, ({ district }) => ({ exact: [], words: [district.name] })).map(
              ({ city, district }) => ({
                ID: district.code,
                CityCode: destinationCode(city),
                CityName: city.name,
                RegionCode: district.code,
                RegionName: district.name,
                Latitude: city.lat,
                Longitude: city.lon,
                ...countryOf(city),
              }),
            ),
      ),
      Airport: page(found.filter(({ area }) => area.type === 21).map(toPlace)),
      District: page(found.filter(({ area }) => area.type !== 21).map(toPlace)),
      HotelName: page(
        search(Keyword, hotels, ({ id, name }) => ({ exact: [id], words: [name] })).map((hotel) => ({
          ID: hotel.id,
          HotelID: hotel.id,
          CName: hotel.name,
          EName: '',
          CityCode: destinationCode(hotel.city),
          CityName: hotel.city.name,
          StarCode: String(hotel.stars),
          Latitude: hotel.lat,
          Longitude: hotel.lon,
        })),
      ),
      Brand: page(
        search(Keyword, brands, ({ code, name }) => ({ exact: [code], words: [name] })).map(({ code, name }) => ({
          Name: name,
          BrandID: code,
        })),
      ),
    },
  })
})

answer('QelApi.Hotel.SearchLog', ({ CityCode }, { ok }) => {
  // Without a known city the suggestions are those of CAN, so the client has something to show
  // before a city is chosen.
  const city = findCity(CityCode) ?? findCity('CAN') ?? refuse('请选择目的地')
  const hotels = hotelsOf(city).slice(0, 9)
  const areas = areasOf(city)
  const toArea = ({ code, name, lat, lon }: (typeof areas)[number]) => ({
    ID: code,
    Code: code,
    CName: name,
    Type: 3 as const,
    Latitude: lat,
    Longitude: lon,
  })
  const HotelNames = hotels.map(({ id, name, lat, lon }) => ({
    ID: id,
    CName: name,
    Type: 5 as const,
    Latitude: lat,
    Longitude: lon,
  }))
  const Brands = brands.map(({ code, name }) => ({ ID: code, Code: code, CName: name, Type: 2 as const }))
  // HotKeywords mixes at most four quarters, two brands and two hotels. Type tells the client
  // which kind each entry is.
  return ok({
    Result: {
      HotKeywords: [...areas.slice(0, 4).map(toArea), ...Brands.slice(0, 2), ...HotelNames.slice(0, 2)],
      HotelNames,
      Businesses: areas.map(toArea),
      Areas: districtsOf(city).map(({ code, name }) => ({ ID: code, Code: code, CName: name, Type: 4 as const })),
      Brands,
    },
  })
})
