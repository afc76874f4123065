/*
 * Turns paths of the expense system into typed functions, grouped by business area. Nothing is
 * sent while the catalogue is built; a request starts when a page calls an entry. Most entries go
 * through `Session.call`, which supplies the token and renews it where needed, while those marked
 * as token-free go straight to `post`. The types of question and result are looked up by path in
 * `ExpenseMethods`, so a change there reaches the callers through the compiler.
 */
import type { Reply } from '~/services/core/backend/reply'
import type { ExpenseMethods } from '~/services/methods/expense'
import { post } from './post'
import { Session } from './Session'

/**
 * Both conditional types below branch on this. A path that `ExpenseMethods` does not describe
 * still compiles, only with loose types, so the compiler does not check how a path is spelt.
 */
type Known = keyof ExpenseMethods

/** What a method is asked; one that no page calls yet takes and answers any record. */
type Asked<Path> = Path extends Known
  ? null extends ExpenseMethods[Path]['request']
    ? []
    : [asked: ExpenseMethods[Path]['request']]
  : [asked?: object]
/**
 * The result that belongs to a path. For an undescribed path the fields are `unknown` and callers
 * have to narrow them. This is a promise of types alone: `post` casts the parsed body and does not
 * compare it with the declared shape.
 */
type Answer<Path> = Path extends Known ? ExpenseMethods[Path]['result'] : Record<string, unknown>

/**
 * The first call fixes the path as a literal type, from which the second takes its argument and
 * result. `Asked` is a tuple spread over the parameters, so the argument can be absent, required
 * or optional depending on the path. `requestNote.get({ id: 1 })` thus becomes
 * `Session.call('RequestNote/Get', { id: 1 })`, and a missing argument is sent as null.
 */
const method =
  <Path extends string>(path: Path, { isTokenFree = false } = {}) =>
  (...[asked]: Asked<Path>): Promise<Reply<Answer<Path>>> =>
    isTokenFree ? post(path, asked ?? null, '') : Session.call(path, asked ?? null)

/** Everything that the expense system offers, by area. Every failure comes with a message for the user. */
export const expenseApi = {
  account: {
    dingTalkJsApiSign: method('Account/DingTalkJsApiSign', { isTokenFree: true }),
    getTokenByThirdParty: method('Account/GetTokenByThirdParty', { isTokenFree: true }),
    thirdPartyBindByAuthenticationData: method('Account/ThirdPartyBindByAuthenticationData'),
    getToken: method('Account/GetToken', { isTokenFree: true }),
    getTokenByApiToken: method('Account/GetTokenByApiToken', { isTokenFree: true }),
    refreshToken: method('Account/RefreshToken', { isTokenFree: true }),
    getUser: method('Account/GetUser'),
    getOutstandingAmount: method('Account/GetOutstandingAmount'),
    buildRedirectToQelUri: method('Account/BuildRedirectToQelUri'),
    changePassword: method('Account/ChangePassword'),
    sendChangeEmailCaptcha: method('Account/SendChangeEmailCaptcha'),
    changeEmailByCaptcha: method('Account/ChangeEmailByCaptcha'),
    sendChangePhoneNumberCaptcha: method('Account/SendChangePhoneNumberCaptcha'),
    changePhoneNumberByCaptcha: method('Account/ChangePhoneNumberByCaptcha'),
  },
  approval: {
    approveNote: method('Approval/ApproveNote'),
    approve: method('Approval/Approve'),
    approveAgreeBatch: method('Approval/ApproveAgreeBatch'),
    forwardNote: method('Approval/ForwardNote'),
    countersignNote: method('Approval/CountersignNote'),
    getApproveFlowList: method('Approval/GetApproveFlowList'),
    getApproveNoteCount: method('Approval/GetApproveNoteCount'),
    getApproveNoteList: method('Approval/GetApproveNoteList'),
  },
  bankAccount: {
    get: method('BankAccount/Get'),
    getList: method('BankAccount/GetList'),
    delete: method('BankAccount/Delete'),
    save: method('BankAccount/Save'),
  },
  basic: {
    trainSuggest: method('Basic/TrainSuggest'),
    hotelSuggest: method('Basic/HotelSuggest'),
    hotelLocationSuggest: method('Basic/HotelLocationSuggest'),
    airfareSuggest: method('Basic/AirfareSuggest'),
    airfareHot: method('Basic/AirfareHot'),
    hotelHot: method('Basic/HotelHot'),
    trainHot: method('Basic/TrainHot'),
  },
  billNote: {
    get: method('BillNote/Get'),
    getNormalLoanListForBillNote: method('BillNote/GetNormalLoanListForBillNote'),
    delete: method('BillNote/Delete'),
    close: method('BillNote/Close'),
    recall: method('BillNote/Recall'),
    save: method('BillNote/Save'),
  },
  businessCompany: {
    save: method('BusinessCompany/Save'),
    delete: method('BusinessCompany/Delete'),
    getList: method('BusinessCompany/GetList'),
  },
  costCenter: {
    getList: method('CostCenter/GetList'),
  },
  employee: {
    getList: method('Employee/GetList'),
    getListForApprove: method('Employee/GetListForApprove'),
  },
  expenseNote: {
    getCatagroyList: method('ExpenseNote/GetCatagroyList'),
    getListForBillNote: method('ExpenseNote/GetListForBillNote'),
    getList: method('ExpenseNote/GetList'),
    getBatch: method('ExpenseNote/GetBatch'),
    get: method('ExpenseNote/Get'),
    relaceSplitsBatch: method('ExpenseNote/RelaceSplitsBatch'),
    appendInvoiceVerifyLog: method('ExpenseNote/AppendInvoiceVerifyLog'),
    updateInvoice: method('ExpenseNote/UpdateInvoice'),
    save: method('ExpenseNote/Save'),
    checkInvoice: method('ExpenseNote/CheckInvoice'),
    forward: method('ExpenseNote/Forward'),
    delete: method('ExpenseNote/Delete'),
    restore: method('ExpenseNote/Restore'),
  },
  headline: {
    getList: method('Headline/GetList'),
  },
  invoice: {
    getTypeList: method('Invoice/GetTypeList'),
    ocrVerify: method('Invoice/OCRVerify'),
    ocr: method('Invoice/OCR'),
  },
  note: {
    getList: method('Note/GetList'),
  },
  organization: {
    getCompanyList: method('Organization/GetCompanyList'),
    getDeparmentList: method('Organization/GetDeparmentList'),
  },
  project: {
    getList: method('Project/GetList'),
    save: method('Project/Save'),
    delete: method('Project/Delete'),
  },
  repayment: {
    add: method('Repayment/Add'),
  },
  report: {
    expensesDistribution: method('Report/ExpensesDistribution'),
  },
  requestNote: {
    save: method('RequestNote/Save'),
    get: method('RequestNote/Get'),
    getListForBillNote: method('RequestNote/GetListForBillNote'),
    recall: method('RequestNote/Recall'),
    delete: method('RequestNote/Delete'),
    close: method('RequestNote/Close'),
  },
  upload: {
    upyunSign: method('Upload/UpyunSign'),
    upyunUploadByUrl: method('Upload/UpyunUploadByUrl'),
  },
}
