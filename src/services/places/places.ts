/*
 * Binds short method names to the backend's method identifiers through `facade`, so that the
 * keyword search and the city notice call `DestInfo` and spell no identifier themselves. A changed
 * identifier is then corrected here alone.
 */
import { facade } from '~/services/core/backend/facade'

export const NationalityInfo = facade({ getList: 'QelApi.Destination.GetNationality' })

/** Cities, positions and keywords, and what is written about a city. */
export const DestInfo = facade({
  getList: 'QelApi.Destination.DistrictAreaCodeGet',
  getAllLocationTypeMTR: 'QelApi.Destination.LocationTypeMTRGetAll',
  getAttribution: 'QelApi.Hotel.GetAttribution',
  getGeoDistrictLocation: 'QelApi.Destination.GeoDistrictLocationGet',
  geoDistrictLocationWGet: 'QelApi.Destination.GeoDistrictLocationWGet',
  getLocationGeo: 'QelApi.OpenAPI.Hotel.GetLocationGeo',
  searchKeyword: 'QelApi.Hotel.SearchKeyword',
  searchLog: 'QelApi.Hotel.SearchLog',
  getSituationList: 'QelApi.AirTickets.GetSituationList',
})
