/*
 * Gives the backend's hotel operations short method names by handing a map of them to `facade`.
 */
import { facade } from './facade'

/**
 * Two families stand side by side: `verifyRoomPrice` belongs to `QelApi.OpenAPI.Hotel`,
 * `verifyHotelRoom` to `QelApi.Hotel`.
 */
export const HotelInfo = facade({
  searchHotelList: 'QelApi.OpenAPI.Hotel.ListSearch',
  searchRoomPriceAvail: 'QelApi.OpenAPI.Hotel.RoomPriceAvail',
  verifyRoomPrice: 'QelApi.OpenAPI.Hotel.VerifyRoomPrice',
  getHotelDetail: 'QelApi.OpenAPI.Hotel.HotelDetail',
  getRoomRateCode: 'QelApi.OpenAPI.Hotel.GetRoomRateCode',
  getQelHotelDetail: 'QelApi.Hotel.QelHotelDetail',
  getQelHotelPrice: 'QelApi.Hotel.QelHotelPrice',
  getQelHotelPriceResult: 'QelApi.Hotel.QelHotelPriceResult',
  verifyHotelRoom: 'QelApi.Hotel.HotelVerifyRoom',
  getHotelSummaryID: 'QelApi.Hotel.HotelSummaryGetID',
  getHotelSummaryResult: 'QelApi.Hotel.HotelSummaryGetResult',
  SearchRoomType: 'QelApi.Hotel.SearchRoomType',
})
