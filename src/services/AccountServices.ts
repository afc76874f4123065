import { facade } from './facade'

/** Sign-in, codes and person records. They only ask: `LoginUtil` makes somebody the signed-in user. */
export const AccountServices = facade({
  Login: 'services/login',
  QuickLogin: 'services/quicklogin',
  GetVervode: 'services/sendGenerateCaptcha',
  SendGenerateCaptcha: 'services/sendGenerateCaptcha',
  OtTokenLogin: 'services/OtTokenlogin',
  GetMobileByToken: 'services/getMobileByToken',
  RequestStaticData: 'services/staticData',
  FastRegitEmployee: 'services/fastRegitEmployee',
  /** Answers what the reset of a password sends. */
  getEncPassword: 'services/getEncPassword',
  RelateUserByUserCode: 'QelApi.CRM.RelateUserByUserCode',
  UserFaceGet: 'QelApi.CRM.UserFaceGet',
  CreateAccessToken: 'QelApi.CRM.CreateAccessToken',
  DDGetSuitUserid: 'Quillop.Api.DingDing.GetSuitUserid',
  ShareTerraceLogin: 'QelApi.CRM.ShareTerraceLogin',
  CheckAccountPhone: 'QelApi.CRM.CheckAccountPhone',
  ResetPasswordByPhone: 'QelApi.CRM.ResetPasswordByPhone',
  SecurityCodeGet: 'QelApi.CRM.UserLoginGetSecurityCode',
  AccountUpdate: 'QelApi.CRM.AccountUpdate',
})
