import { facade } from '~/services/core/backend/facade'
import type { LoginAnswer, PersonAccount } from '~/services/methods/account'

/** Sign-in, codes and person records. These methods sign nobody in: that is done by `LoginUtil`. */
export const AccountServices = facade({
  Login: 'services/login',
  QuickLogin: 'services/quicklogin',
  GetVervode: 'services/sendGenerateCaptcha',
  SendGenerateCaptcha: 'services/sendGenerateCaptcha',
  TokenLogin: 'services/tokenlogin',
  OtTokenLogin: 'services/OtTokenlogin',
  GetMobileByToken: 'services/getMobileByToken',
  getQelPersonGet: 'services/qelpersonget',
  uploadQelPersonGet: 'services/uploadqelperson',
  RequestStaticData: 'services/staticData',
  FastRegitEmployee: 'services/fastRegitEmployee',
  /** Encrypts the new password for its reset. */
  getEncPassword: 'services/getEncPassword',
  /** Whether a name may reset its password, and the reset. */
  CheckAccountByPhone: 'QelApi.CRM.CheckAccountPhone',
  ResetPasswordByPhone: 'QelApi.CRM.ResetPasswordByPhone',
  AccountUpdate: 'QelApi.CRM.AccountUpdate',
  AccountPwdUpdate: 'QelApi.CRM.AccountPwdUpdate',
  BatchUpdateEmployeeState: 'QelApi.CRM.BatchUpdateEmployeeState',
  UpyunSignFormAPI: 'QelApi.ThirdParty.Upyun.UpyunSignFormAPI',
  UserLogoCU: 'QelApi.CRM.UserLogoCU',
  SecurityCodeGet: 'QelApi.CRM.UserLoginGetSecurityCode',
  RelateUserByUserCode: 'QelApi.CRM.RelateUserByUserCode',
  UserFaceGet: 'QelApi.CRM.UserFaceGet',
  CreateAccessToken: 'QelApi.CRM.CreateAccessToken',
  DDGetSuitUserid: 'Quillop.Api.DingDing.GetSuitUserid',
  ShareTerraceLogin: 'QelApi.CRM.ShareTerraceLogin',
  ShareTerrenceBinging: 'QelApi.CRM.ShareTerrenceBinging',

  // No page calls these yet.
  WXGetPhoneNumber: 'services/wxphonelogin',
  CheckAccountPhone: 'services/checkaccountphone',
  GetAuthTokenInfo: 'services/getAuthToken',
  GetPhoneWithToken: 'services/getPhoneWithToken',
  GetPWStrength: 'services/getPaswordStrength',
  UidLogin: 'services/uidlogin',
  getThirdLoginSign: 'services/setTokenForThirdLogin',
  QelPersonGet: 'QelApi.CRM.QelPersonGet',
  ShareTerraceBind: 'QelApi.CRM.ShareTerraceBind',
  AccountLogin: 'QelApi.CRM.AccountLogin',
  UserLoginByCondition: 'QelApi.CRM.UserLoginByCondition',
  UserLoginBySecurityCodeGet: 'QelApi.CRM.UserLoginBySecurityCode',
  AccessPermissionByRoleIDGet: 'QelApi.SystemSecurity.AccessPermissionByRoleIDGet',
  QueryAccessToken: 'QelApi.CRM.QueryAccessToken',
  WXLogin: 'QelApi.ThirdParty.WeChat.WXLogin',
})

/** The account that a sign-in names, wherever its answer holds it. */
export function accountOf(answer: LoginAnswer): PersonAccount | undefined {
  if ('Account' in answer && answer.Account) return answer.Account
  if ('ULoginInfo' in answer) return answer.ULoginInfo
  return 'AccountNo' in answer ? answer : undefined
}

/** Whether no account has a number or address, as `CheckAccountByPhone` tells. An answer without the field tells nothing. */
export const isNobody = ({ UserCode }: { UserCode: string | null }): boolean => UserCode === '' || UserCode === null
