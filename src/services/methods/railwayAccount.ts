import type { List } from './List'

interface RailwayLogin {
  accountNo: string
  accountPwd: string
}

/** What the railway says later, asked for by the id of the request: -5 not yet, 1 good, below 0 refused. */
export interface RailwayCallback {
  code: number
  failMsg?: string
}

/** The user's own account with the railway, through which tickets can be bought. */
export interface RailwayAccountMethods {
  'QelApi.Train.TCLogin': {
    /** `loginModel` is "2" after a phone check, otherwise "0". */
    request: RailwayLogin & { loginModel: string; captchaCode: string }
    result: {
      /** "100" signed in, "472" phone check, "474" face check, "475" locked, "500" and all others failed. */
      msgCode: string
      msgInfo: string
      /** 0 when the railway did not answer in time. */
      isLogin: number
      /** The number to be checked, where `msgCode` is "472". */
      mobileNo?: string
    }
  }
  'QelApi.Train.TCVerifyMobile': {
    request: RailwayLogin & { mobileNo?: string; captcha: string }
    /** With `Code` 0 the outcome follows under `RequestId`; with 100 the check has passed at once. */
    result: { Code: number; RequestId?: string; msgInfo?: string }
  }
  'QelApi.Train.GetCallBackData': {
    request: { RequestId: string; TablesName: 'SmsLog' | 'PassengerLog' }
    result: RailwayCallback
  }
  'QelApi.Train.TC.SmsVerificationSendCode': {
    request: RailwayLogin & { RequestType: 2; idNoSuffix: string }
    /** With `code` 0 the message was sent. */
    result: RailwayCallback
  }
  'QelApi.Train.TC.SmsVerifyUnlock': {
    request: { userName: string; pwd: string; idNoSuffix: string }
    /** With `code` 1 the message was sent. */
    result: RailwayCallback
  }
  'QelApi.Train.TC.SmsVerification': {
    request: { userName: string; pwd: string; mobileRandcode: string }
    /** With `code` 1 the account was unlocked. */
    result: RailwayCallback
  }

  'QelApi.CRM.AccountGetList': {
    request: { Accounts: string }
    /** Some keys are misspelt by the backend. */
    result: {
      Accounts: List<{
        AccountNo: string
        PlatformAcounts: List<{ AccountNr: string; PWD: string }>
        ServiceCompanyCode: string
        OrderConfigure: { ProductCategoryGDSs: List<{ GDSCode: string }> }
      }>
    }
  }
  /** Stores a person's account with a partner; 1 is the railway. */
  'QelApi.CRM.PersonCooPlatformInfoCU': {
    request: { CooPlatformID: 1; AccountNr: string; PWD: string; PersonCode: string }
    result: null
  }
}
