/*
 * Ties short names to the backend's method paths, so that the train code calls a function with a
 * request and leaves the path to `facade`. `TrainInfo` is built without naming a client, while the
 * groups of `x5Api` are all built with `trainClient`. The groups hold no state and set no order of
 * calls; they only sort the methods by subject. `UserStore` takes `qlpws.api` as the default of
 * its constructor and reads from it the user's token, reasons, rights and accounts, the trade of a
 * change and the request note.
 */
import { facade } from '~/services/core/backend/facade'
import { trainClient } from '~/services/core/backend/trainClient'
import type { MethodName } from '~/services/methods'

/** The railway's check of a passenger's phone. */
export const TrainInfo = facade({
  verifyTrianPassengerMobile: 'QelApi.Train.TrianPassengerMobileVerify',
  verifyTravelerResult: 'QelApi.Train.TravelerVerifyResult',
})

/**
 * Passes `trainClient` along, so that a group added to `x5Api` can't fall back to a call without
 * it. The bound on `T` lets the compiler reject a path that is no `MethodName`, and inferring `T`
 * from the argument keeps the exact path of each key instead of widening it to any method.
 */
const group = <T extends Record<string, MethodName>>(methods: T) => facade(methods, trainClient)

/**
 * Callers depend on the key, the backend on the path, and the two often differ: `accountInfoGet`
 * asks `AccountGetList`, `permissonsGet` asks `AccessPermissionByRoleIDGet`. Renaming a key
 * therefore touches callers only, while a changed path asks for another method.
 * `userRoleByResourceIDAndRoleID` stands in both `user` and `order` with one path, so a change to
 * it has to be made twice.
 */
const x5Api = {
  employee: group({
    employeeByCondition: 'QelApi.CRM.EmployeeByCondition',
    passengerByBookerID: 'QelApi.Tundral.PSOPassengerByBookerID',
    passengerGet: 'QelApi.CRM.MobilePassengerGet',
    passengerByCodeGet: 'QelApi.CRM.MobilePassengerByCodeGet',
    passengerUpdate: 'QelApi.CRM.MobilePassengerUpdate',
    passengerAdd: 'QelApi.CRM.MobilePassengerAdd',
  }),
  person: group({
    nationality: 'QelApi.Destination.GetNationality',
    insertClientManInfo: 'QelApi.CRM.InsertClientManInfo',
    clientManInfoUpdate: 'QelApi.CRM.UpdateClientManInfo',
    clientManNoInsert: 'QelApi.CRM.ClientManNoInsert',
    personPlatformInfo: 'QelApi.CRM.PersonCooPlatformInfoCU',
    personDetailGet: 'QelApi.CRM.QelPersonGet',
  }),
  user: group({
    userAccessPermissionComposite: 'QelApi.SystemSecurity.UserAccessPermissionComposite',
    createAccessToken: 'QelApi.CRM.CreateAccessToken',
    queryAccessToken: 'QelApi.CRM.QueryAccessToken',
    permissonsGet: 'QelApi.SystemSecurity.AccessPermissionByRoleIDGet',
    accountInfoByUserCode: 'QelApi.CRM.AccountInfoByUserCode',
    sysTravelReasonGetList: 'QelApi.CRM.SysTravelReasonGetList',
    accountInfoGet: 'QelApi.CRM.AccountGetList',
    deparmentGetList: 'QelApi.CRM.DeparmentGetList',
    policyGetList: 'QelApi.CRM.PolicyGetList',
    costGetList: 'QelApi.CRM.CostGetList',
    sysPolicyReasonGetList: 'QelApi.CRM.SysPolicyReasonGetList',
    roleMTRByResourceID: 'QelApi.SystemSecurity.RoleMTRGetList',
    userFaceGet: 'QelApi.CRM.UserFaceGet',
    approveByCompanyCode: 'QelApi.ApproveMgt.CustomerCompanyApproveByCompCode',
    costByIDGet: 'QelApi.CRM.CostByIDGet',
    companyAuthPaymentByCompCode: 'QelApi.CRM.CompanyAuthPaymentByCompCode',
    userRoleByResourceIDAndRoleID: 'QelApi.SystemSecurity.UserRoleByResourceIDAndRoleID',
    customerApproveRoutingAdd: 'QelApi.Tundral.PSOCustomerApproveRoutingAdd',
    CusApproveUserByUserCode: 'QelApi.ApproveMgt.CusApproveUserByUserCode',
    CustomerApproveByCondition: 'QelApi.ApproveMgt.CustomerApproveByCondition',
  }),
  train: group({
    queryTraveler: 'QelApi.Train.QueryTraveler',
    travelerAdd: 'QelApi.Train.TCAddTraveler',
    travelerModify: 'QelApi.Train.TCModifyTraveler',
    travelerModifyCer: 'QelApi.Train.TCUpdateTraveler',
    loginTc: 'QelApi.Train.TCLogin',
    verifyIdentity: 'QelApi.Train.VerifyIdentity',
    travelerVerifyResult: 'QelApi.Train.GetTravelerVerifyResult',
    verifyMobile: 'QelApi.Train.TCVerifyMobile',
    captchaStatus: 'QelApi.Train.GetKyfwCaptchaStatus',
    findKyfwPassword: 'QelApi.Train.FindKyfwPassword',
    captchaKyfwStatus: 'QelApi.Train.CaptchaKyfwStatus',
    getCallBack: 'QelApi.Train.GetCallBackData',
  }),
  search: group({
    queryTrains: 'QelApi.Train.QueryLeftTicket',
    queryConnectingTrains: 'QelApi.Train.QueryLeftConnectingTicket',
    queryTrainCode: 'QelApi.Train.QueryLeftTicketByTrainCode',
    queryStopStation: 'QelApi.Train.QueryStopStation',
  }),
  dest: group({
    districtLocation: 'QelApi.Destination.GeoDistrictLocationGet',
    cityByCountryCode: 'QelApi.Destination.HotCityByCountryCode',
    districtTrainStation: 'QelApi.Destination.DistrictTrainStation',
  }),
  order: group({
    simTradeGet: 'QelApi.Tundral.SimTradeGet',
    ledgerAccountCashGet: 'QelApi.PayCenter.LedgerAccountCashGet',
    productConfigureGet: 'QelApi.CRM.ProductConfigureGet',
    userRoleByResourceIDAndRoleID: 'QelApi.SystemSecurity.UserRoleByResourceIDAndRoleID',
    toChange: 'QelApi.Train.ToChange',
    confirmChange: 'QelApi.Train.ConfirmChange',
    save: 'QelApi.Tundral.SalesOrderAddAutoFlow',
  }),
  insurance: group({
    query: 'QelApi.Insurance.InsuranceRateReport',
  }),
  cost: group({
    noteByID: 'QelApi.Qel.Cost.RequestNoteByID',
    policyByIDGet: 'QelApi.CRM.PolicyByIDGet',
  }),
}

/**
 * `QlpConfig.x5Api` and `qlpws.api` are the same object under two names, not copies: whatever
 * replaces a group in one is seen through the other as well.
 */
export const QlpConfig = { x5Api }

/** The backend as the train pages call it: `qlpws.api.search.queryTrains(…)`. */
export const qlpws = { api: x5Api }
