/*
 * Answers lookups about places: countries, stations, tour labels, popular cities, and what lies at
 * or around a position. The list methods reshape fixed tables into the field names of the reply.
 * The position methods start from cityAt, which snaps a coordinate to a known city, and
 * landmarkNear refines that to a landmark for two replies of different shape. Nothing here reads
 * or changes the world's state.
 */
import { table } from '../data/tables'
import { tourLabels } from '../data/tours'
import { landmarkAt, locationTypes } from '../offers/areas'
import { type City, cities, destinationCode, findCity, kilometres, nearestTo } from '../offers/places'
import { hotCities } from '../offers/suggestions'
import { answer, answerAnybody } from './answer'

answerAnybody('QelApi.Destination.GetNationality', (_, { ok }) =>
  ok({
    NationalityList: table('countries').map(({ code, name, name_en }) => ({ Code: code, CName: name, EName: name_en })),
  }),
)

answerAnybody('QelApi.Destination.DistrictAreaCodeGet', (_, { ok }) =>
  ok({ DistrictCountrys: table('countries').map(({ name, area_code }) => ({ Name: name, AreaCode: area_code })) }),
)

answer('QelApi.Destination.LocationTypeMTRGetAll', (_, { ok }) =>
  ok({ LocationTypes: locationTypes }, { isAlsoBeside: true }),
)

/**
 * Coordinates go through Number, so numeric text works too. When nearestTo finds nothing the first
 * city stands in, which lets callers use the result without a null check; the cast holds as long
 * as the list of cities is not empty.
 */
const cityAt = ({ Latitude, Longitude }: { Latitude: number; Longitude: number }): City =>
  nearestTo({ lat: Number(Latitude), lon: Number(Longitude) }, cities) ?? (cities[0] as City)

answer('QelApi.Destination.GeoDistrictLocationGet', (position, { ok }) => {
  // The LocationID below is the city's place in the list counted from 1. indexOf compares by
  // identity, so city has to be the list's own object: a copy would give 0.
  const city = cityAt(position)
  return ok(
    {
      Location: {
        LocationID: cities.indexOf(city) + 1,
        CityCode: destinationCode(city),
        CityIATACode: city.code,
        CityName: city.name,
      },
    },
    { isAlsoBeside: true },
  )
})

function landmarkNear({ Latitude, Longitude }: { Latitude: number; Longitude: number }) {
  const city = cityAt({ Latitude, Longitude })
  const area = landmarkAt(city, { lat: Number(Latitude), lon: Number(Longitude) })
  // The title joins city, district and landmark, and parts that are missing become empty text.
  // Without a landmark the position that was asked for comes back unchanged; with one, the
  // landmark's own position replaces it.
  return {
    city,
    title: `${city.name}${city.isMainland ? '市' : ''}${area?.district ?? ''}${area?.name ?? ''}`,
    lat: area?.lat ?? Number(Latitude),
    lon: area?.lon ?? Number(Longitude),
  }
}

answer('QelApi.Destination.GeoDistrictLocationWGet', (position, { ok }) => {
  const { title, lat, lon } = landmarkNear(position)
  return ok({ address: title, location: { lng: lon, lat } })
})

answer('QelApi.OpenAPI.Hotel.GetLocationGeo', (position, { ok }) => {
  const { city, title, lat, lon } = landmarkNear(position)
  const LandMark = {
    Title: title,
    Location: { Longitude: lon, Latitude: lat },
    CityCode: destinationCode(city),
    CityName: city.name,
  }
  return ok({ Result: { LandMark } })
})

// Pinyin carries the full spelling and the initials with a space between, so a text search on this
// one field can match either.
answer('QelApi.Destination.DistrictTrainStation', (_, { ok }) =>
  ok({
    TrainStations: table('stations').map(({ city, name, pinyin, initials, code }) => ({
      CityName: city,
      StationCName: name,
      Pinyin: `${pinyin} ${initials}`,
      StationCode: code,
    })),
  }),
)

// Pages count from 1 and are cut after the name filter, so they are pages of matches: page 2 of 20
// takes the matches at index 20 to 39. An empty name keeps all cities.
answer('QelApi.Destination.HotCityByCountryCode', ({ pageCount = 1, pageSize = 20, name }, { ok }) =>
  ok({
    HotCityList: hotCities('train', true)
      .filter((city) => !name || city.name.includes(name))
      .slice((pageCount - 1) * pageSize, pageCount * pageSize)
      .map((city) => ({ Name: city.name })),
  }),
)

// The ID is the label's place in tourLabels plus one, so reordering that list changes the IDs.
answer('QelApi.Destination.LabelMTRGetAllV2', (_, { ok }) =>
  ok({
    LabelMTRList: tourLabels.map((Name, place) => ({ ID: place + 1, Name })),
  }),
)

answer(
  'QelApi.Destination.GetSurroundingDistrict',
  ({ Latitude, Longitude, DistanceMile, districtCode, TopN }, { ok }) => {
    // Both coordinates must be given and not zero; otherwise districtCode decides, and an unknown
    // code falls back to the first city.
    const centre = Latitude && Longitude ? cityAt({ Latitude, Longitude }) : (findCity(districtCode) ?? cities[0])
    // The radius comes in miles and kilometres() is compared with it after conversion: 50 miles
    // allow 80.45 km. The centre is not left out of its own surroundings. Sorting by distance
    // comes before the cut to TopN, so the nearest cities are the ones kept.
    const around = cities
      .filter((city) => centre && city.isMainland && city.isPopular && kilometres(centre, city) <= DistanceMile * 1.609)
      .sort((a, b) => (centre ? kilometres(centre, a) - kilometres(centre, b) : 0))
    return ok({
      SurroundingDistricts: around.slice(0, TopN).map((city) => ({
        DistrictCode: destinationCode(city),
        DistrictName: city.name,
        ImageFileName: `/cities/${city.code}.png`,
      })),
    })
  },
)
