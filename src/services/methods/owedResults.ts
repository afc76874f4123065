import type { MethodName, ResultOf } from '.'
import type { UncalledMethods } from './uncalled'

type Owes<Result> = null extends Result
  ? false
  : Result extends object
    ? false extends {
        [K in keyof Result]-?: null extends Result[K] ? true : undefined extends Result[K] ? true : false
      }[keyof Result]
      ? true
      : false
    : true
type Called = Exclude<MethodName, keyof UncalledMethods>
/**
 * The methods that answer approval rules. Without these an order would go out unapproved, so that even an empty list
 * has to be sent.
 */
type ApprovalRules =
  `QelApi.ApproveMgt.${'CustomerApproveByCondition' | 'CusApproveUserByUserCode' | 'CustomerCompanyApproveByCompCode'}`
type Owing = { [M in Called]: Owes<ResultOf<M>> extends true ? M : never }[Called] | ApprovalRules

/**
 * What is missing when a success comes without a result: the `record` that was asked for, or the `outcome` of what was
 * sent, so that nobody knows what came of it. For every method that is not named here `Code` 0 alone is a whole answer:
 * it has found nothing, or has nothing to tell. The compiler keeps the list equal to what the table of methods says.
 */
export const owedResults: Record<Owing, 'record' | 'outcome'> = {
  'Account/GetToken': 'record',
  'Account/GetTokenByApiToken': 'record',
  'Account/RefreshToken': 'record',
  'Base.UserFaceUpload': 'outcome',
  'QelApi.AirTickets.Shopping.VerifyPriceServing': 'record',
  'QelApi.AirTickets.SimpleAir.Search': 'outcome',
  'QelApi.AirTickets.SimpleAir.SimpleAirReshop': 'outcome',
  'QelApi.ApproveMgt.CusApproveUserByUserCode': 'record',
  'QelApi.ApproveMgt.CustomerApproveByCondition': 'record',
  'QelApi.ApproveMgt.CustomerApproveCU': 'outcome',
  'QelApi.ApproveMgt.CustomerCompanyApproveByCompCode': 'record',
  'QelApi.CRM.CheckAccountPhone': 'record',
  'QelApi.CRM.ClientCompanyAdd': 'outcome',
  'QelApi.CRM.ClientDepartmentAdd': 'outcome',
  'QelApi.CRM.CostInsert': 'outcome',
  'QelApi.CRM.CreateAccessToken': 'record',
  'QelApi.CRM.FastRegistCompany': 'outcome',
  'QelApi.CRM.InsertClientManInfo': 'outcome',
  'QelApi.CRM.MobilePassengerByCodeGet': 'record',
  'QelApi.CRM.PolicyByIDGet': 'record',
  'QelApi.CRM.PolicyInsert': 'outcome',
  'QelApi.CRM.QelCompAdminUserCodeUpdate': 'outcome',
  'QelApi.CRM.QelPersonGet': 'record',
  'QelApi.Coupon.CrecievecashCoupon': 'outcome',
  'QelApi.Coupon.RechargeCashCoupon': 'outcome',
  'QelApi.IM.GetToken': 'record',
  'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderByID': 'record',
  'QelApi.OpenAPI.ServiceCenter.NimroAuth': 'record',
  'QelApi.OpenAPI.Shopping.VerifyAirReshopServing': 'record',
  'QelApi.ProductCatalog.BookingOrderCreate': 'outcome',
  'QelApi.ProductCatalog.BookingOrderCrtByID': 'record',
  'QelApi.ProductCatalog.CheckSalesUnitStock': 'record',
  'QelApi.Qel.BusinessTripApplicationByID': 'record',
  'QelApi.Qel.Cost.RequestNoteByID': 'record',
  'QelApi.Qel.Cost.RequestNoteCUD': 'outcome',
  'QelApi.SystemSecurity.RoleMTRAdd': 'outcome',
  'QelApi.ThirdParty.Upyun.UpyunSignFormAPI': 'record',
  'QelApi.Train.GetCallBackData': 'record',
  'QelApi.Train.LT.Agent.AgentQueryOrderDetail': 'record',
  'QelApi.Train.LT.Self.LTQueryOrderDetail': 'record',
  'QelApi.Train.TC.SmsVerification': 'outcome',
  'QelApi.Train.TC.SmsVerificationSendCode': 'outcome',
  'QelApi.Train.TC.SmsVerifyUnlock': 'outcome',
  'QelApi.Train.TCLogin': 'outcome',
  'QelApi.Train.TCVerifyMobile': 'outcome',
  'QelApi.Train.ToChange': 'outcome',
  'QelApi.Tundral.MsgCenter.InBoxMsg.InboxMessageBatchDelete': 'outcome',
  'QelApi.Tundral.MsgCenter.InBoxMsg.InboxMessageBatchRead': 'outcome',
  'QelApi.Tundral.QelNewSalesOrderDetail': 'record',
  'QelApi.Tundral.QelNewSalesOrderDetailTrain': 'record',
  'QelApi.Tundral.SalesOrderAddAutoFlow': 'outcome',
  'QelApi.Tundral.SalesOrderByUserCodeGet': 'record',
  'QelApi.Tundral.SimOrderGet': 'record',
  'QelApi.Tundral.SimTradeGet': 'record',
  'Quillop.Shopping2.Server.AirRefundPrice': 'record',
  'RequestNote/Get': 'record',
  'TicketAir.Shopping.searchQelRTBack': 'outcome',
  'TicketAir.Shopping.searchQelRTGo': 'outcome',
  'invoice/packFiles': 'outcome',
  'services/checkaccountphone': 'record',
  'services/fastRegitEmployee': 'outcome',
  'services/getAuthToken': 'record',
  'services/getEncPassword': 'record',
  'services/getPhoneWithToken': 'record',
  'services/login': 'outcome',
  'services/qelpersonget': 'record',
  'services/quicklogin': 'outcome',
  'services/staticData': 'record',
  'services/tokenlogin': 'outcome',
  'services/uploadqelperson': 'outcome',
  'services/wxphonelogin': 'outcome',
}
