/*
 * Gathers the hotel calls to the backend in one object, each key tied to a backend method name.
 * The list search, the room price search and the price check go through loggedSearch, the others
 * through facade.
 */
import { facade } from '~/services/core/backend/facade'
import { loggedSearch } from '~/services/core/logs/loggedSearch'

/**
 * The facade is spread last, so a key repeated in it would replace the logged one.
 */
export const HotelInfo = {
  searchHotelList: loggedSearch('QelApi.OpenAPI.Hotel.ListSearch', '酒店列表查询'),
  searchRoomPriceAvail: loggedSearch('QelApi.OpenAPI.Hotel.RoomPriceAvail', '房型列表查询'),
  verifyRoomPrice: loggedSearch('QelApi.OpenAPI.Hotel.VerifyRoomPrice', '酒店房型验价'),
  ...facade({
    getHotelDetail: 'QelApi.OpenAPI.Hotel.HotelDetail',
    getRoomRateCode: 'QelApi.OpenAPI.Hotel.GetRoomRateCode',
    getQelHotelDetail: 'QelApi.Hotel.QelHotelDetail',
    getQelHotelPrice: 'QelApi.Hotel.QelHotelPrice',
    getQelHotelPriceResult: 'QelApi.Hotel.QelHotelPriceResult',
    verifyHotelRoom: 'QelApi.Hotel.HotelVerifyRoom',
    getHotelSummaryID: 'QelApi.Hotel.HotelSummaryGetID',
    getHotelSummaryResult: 'QelApi.Hotel.HotelSummaryGetResult',
    SearchRoomType: 'QelApi.Hotel.SearchRoomType',
  }),
}
