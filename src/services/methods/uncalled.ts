/** A method that no page calls yet: its first caller says what goes in and out, in the file of its area. */
interface Uncalled {
  request: object
  result: unknown
}

export interface UncalledMethods {
  'QelApi.Tundral.CouponByCondition': Uncalled
  'QelApi.PayCenter.CcpByBookIdGet': Uncalled
  'QelApi.Tundral.PSODerivativeSeqNrByPSOID': Uncalled
  'QelApi.Tundral.PSOCustomerDocStatusUpdate': Uncalled
  'QelApi.Tundral.SalesOrderGet': Uncalled
  'QelApi.Tundral.PSOShortNrByPNR': Uncalled
  'QelApi.Qel.BusinessTripApplicationCU': Uncalled
  'QelApi.Qel.Cost.BillRequestCombinedByCondition': Uncalled
  'QelApi.Tundral.MsgCenter.InBoxMsg.InboxChannelCU': Uncalled
  'QelApi.Knowledge.MsgCountGet': Uncalled
  'QelApi.Tundral.MsgListGet': Uncalled
  'QelApi.Knowledge.MsgListSetRead': Uncalled
  'QelApi.Insurance.ProductQuery': Uncalled
  'QelApi.Insurance.InsPremiumQuery': Uncalled
  'QelApi.AirTickets.IntlAirVerifyPriceV3': Uncalled
  'ShoppingServer.SimpleAir.GetSegments': Uncalled
  'QelApi.AirTickets.FlightDynamic.FlightDynamicDataGet': Uncalled
  'QelApi.AirTickets.FlightSubscription.UserFollowFlightAdd': Uncalled
  'QelApi.AirTickets.FlightSubscription.UserFollowFlightByUserCode': Uncalled
  'QelApi.AirTickets.FlightSubscription.UserFollowFlightDelete': Uncalled
  'QelApi.CRM.AreaSearch': Uncalled
  'QelApi.CRM.AirlineSearch': Uncalled
  'QelApi.Hotel.QelHotelDetail': Uncalled
  'QelApi.Hotel.QelHotelPrice': Uncalled
  'QelApi.Hotel.QelHotelPriceResult': Uncalled
  'QelApi.Hotel.HotelVerifyRoom': Uncalled
  'QelApi.Hotel.HotelSummaryGetID': Uncalled
  'QelApi.Hotel.HotelSummaryGetResult': Uncalled
  'QelApi.Hotel.SearchRoomType': Uncalled
  'QelApi.Train.TrianPassengerMobileVerify': Uncalled
  'QelApi.Train.TravelerVerifyResult': Uncalled
  'QelApi.SystemSecurity.UserAccessPermissionComposite': Uncalled
  'QelApi.Train.QueryTraveler': Uncalled
  'QelApi.Train.TCAddTraveler': Uncalled
  'QelApi.Train.TCModifyTraveler': Uncalled
  'QelApi.Train.TCUpdateTraveler': Uncalled
  'QelApi.Train.VerifyIdentity': Uncalled
  'QelApi.Train.GetTravelerVerifyResult': Uncalled
  'QelApi.Train.GetKyfwCaptchaStatus': Uncalled
  'QelApi.Train.FindKyfwPassword': Uncalled
  'QelApi.Train.CaptchaKyfwStatus': Uncalled
  'QelApi.RentCar.QueryAddress': Uncalled
  'QelApi.RentCar.CreateOrder': Uncalled
  'QelApi.SystemSecurity.GenerateCaptcha': Uncalled
  'QelApi.Tundral.SmsSend': Uncalled
  'QelApi.CRM.AccountInvaild': Uncalled
  'QelApi.IM.GetConversations': Uncalled
  'QelApi.IM.GetHistoryMessages': Uncalled
  'QelApi.IM.GetUnreadMessages': Uncalled
  'QelApi.IM.GetContacts': Uncalled
  'QelApi.IM.GetUserOrGroups': Uncalled
  'QelApi.IM.RecommandGroups': Uncalled
  'QelApi.CRM.ShareTerraceBind': Uncalled
  'QelApi.CRM.AccountLogin': Uncalled
  'QelApi.CRM.UserLoginByCondition': Uncalled
  'QelApi.CRM.UserLoginBySecurityCode': Uncalled
  'QelApi.ThirdParty.WeChat.WXLogin': Uncalled
  'services/getPaswordStrength': Uncalled
  'services/uidlogin': Uncalled
  'services/setTokenForThirdLogin': Uncalled
}
