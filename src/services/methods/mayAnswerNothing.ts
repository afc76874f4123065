/*
 * Holds a runtime lookup of backend method names whose shape is worked out from the method table's
 * result types. A conditional type judges each result, and the mapped type keeps a name as a
 * required key where the verdict is true; a verdict of false turns the key into `never`, which
 * drops it. Making a result field optional or required in the table can therefore call for an edit
 * here. The types vanish when compiled, so only the object with its `true` values is left, and the
 * import loads nothing at run time.
 */
import type { MethodName, ResultOf } from '.'

/**
 * The order of the tests matters: `null` also fits `unknown` and `any`, so these are sorted out
 * first, or an undescribed result would count as owing nothing. `Result` stands on the right of
 * each `extends`, so a union is judged as a whole and one `null` member is enough for `true`. The
 * last test asks whether an object with no known fields would fit. For example, `null` of
 * `QuestionAdd` passes at the second test, `{ Result?: HotelRate }` of `VerifyRoomPrice` at the
 * third, while `{ Token: string }` of `QelApi.IM.GetToken` ends in `false`.
 */
type OwesNothing<Result> = unknown extends Result
  ? false
  : null extends Result
    ? true
    : object extends Result
      ? true
      : false

/**
 * The methods for which `Code` 0 alone is a whole answer: their result is `null`, or has optional fields only. For all
 * others it is a failure. The compiler keeps this list equal to what the table says.
 */
export const mayAnswerNothing: { [M in MethodName as OwesNothing<ResultOf<M>> extends true ? M : never]: true } = {
  'Account/GetUser': true,
  'Approval/ApproveNote': true,
  'BankAccount/Delete': true,
  'BankAccount/Save': true,
  'Base.QuillopComLogs': true,
  'QelApi.AirTickets.Shopping.PNRCancelByPSONr': true,
  'QelApi.CRM.AccountInfoByUserCode': true,
  'QelApi.CRM.AccountPwdUpdate': true,
  'QelApi.CRM.AccountUpdate': true,
  'QelApi.CRM.BatchUpdateEmployeeState': true,
  'QelApi.CRM.ClientManNoInsert': true,
  'QelApi.CRM.CompanyAuthPaymentByCompCode': true,
  'QelApi.CRM.CompanyMonthyApprove': true,
  'QelApi.CRM.DeliveryAddress.DeliveryAddressAdd': true,
  'QelApi.CRM.DeliveryAddress.DeliveryAddressDelete': true,
  'QelApi.CRM.DeliveryAddress.DeliveryAddressUpdate': true,
  'QelApi.CRM.InvoiceHeadAdd': true,
  'QelApi.CRM.InvoiceHeadDelete': true,
  'QelApi.CRM.MobilePassengerAdd': true,
  'QelApi.CRM.MobilePassengerUpdate': true,
  'QelApi.CRM.PersonCooPlatformInfoCU': true,
  'QelApi.CRM.QELCompanyRegisConfigbyCondition': true,
  'QelApi.CRM.QueryAccessToken': true,
  'QelApi.CRM.RelateUserByUserCode': true,
  'QelApi.CRM.ResetPasswordByPhone': true,
  'QelApi.CRM.ServiceCompanyCU': true,
  'QelApi.CRM.ShareTerraceLogin': true,
  'QelApi.CRM.ShareTerrenceBinging': true,
  'QelApi.CRM.UpdateClientManInfo': true,
  'QelApi.CRM.UserFaceGet': true,
  'QelApi.CRM.UserLoginGetSecurityCode': true,
  'QelApi.CRM.UserLogoCU': true,
  'QelApi.Coupon.CcpInfoStatusUpdate': true,
  'QelApi.Knowledge.OperationLog.LogAdd': true,
  'QelApi.Knowledge.QuestionAdd': true,
  'QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderAdd': true,
  'QelApi.OpenAPI.Hotel.OrderCancelFront': true,
  'QelApi.OpenAPI.Hotel.VerifyRoomPrice': true,
  'QelApi.PayCenter.LedgerAccountCashGet': true,
  'QelApi.Qel.ActuallyApprovalAdd': true,
  'QelApi.Qel.BTAUpdateStatus': true,
  'QelApi.Qel.Cost.ApproveNote': true,
  'QelApi.Qel.EnterpriseQuestionnaire': true,
  'QelApi.Qel.EnterpriseQuestionnaireGet': true,
  'QelApi.RentCar.CreateLogs': true,
  'QelApi.RentCar.DeleteHistory': true,
  'QelApi.RentCar.SaveHistory': true,
  'QelApi.RentCar.UpdateOrderStatus': true,
  'QelApi.SystemSecurity.BatchAccessPermissionByRoleID': true,
  'QelApi.SystemSecurity.ValidateCaptcha': true,
  'QelApi.ThirdParty.AI.OCRBusinessCard': true,
  'QelApi.Train.ConfirmChange': true,
  'QelApi.Tundral.HBInvoiceRegister': true,
  'QelApi.Tundral.PSOCustomerActuallyApprovalAdd': true,
  'QelApi.Tundral.PSOCustomerApproveRoutingAdd': true,
  'QelApi.Tundral.PSOExtend.TrainApplyOutTicketByShortNr': true,
  'QelApi.Tundral.SalesOrderMessageAdd': true,
  'QelApi.Tundral.SalesOrderUpdateByPSOShortNr': true,
  'QelApi.Tundral.SaveOffice2DataSource': true,
  'QelApi.Tundral.SaveOffice2DataSourceServing': true,
  'QelApi.Tundral.TDSalesOrderCancel': true,
  'QelApi.Tundral.WriteLog': true,
  'Quillop.Api.DingDing.GetSuitUserid': true,
  'services/OtTokenlogin': true,
  'services/sendGenerateCaptcha': true,
}
