/*
 * Answers logins, phone checks, unlocking and saved accounts of the railway, with the account
 * states kept in world.railway. A phone check takes two methods: TCVerifyMobile starts it and
 * hands out a RequestId, then GetCallBackData is polled with that id until an outcome is there.
 * There is no session between calls, so the methods that act on an account with a password check
 * it through login again. The last two methods deal with the accounts saved for the caller.
 */
import { refuse } from '../rules/refuse'
import { answer } from './answer'

const texts = {
  100: '登录成功',
  472: '该账号需要进行手机号核验',
  474: '请先在12306 App完成人脸识别',
  475: '账号已被12306临时锁定',
  500: '12306登录失败，请稍后重试',
}

answer('QelApi.Train.TCLogin', ({ accountNo, accountPwd }, { world, ok }) => {
  const msgCode = world.railway.login(accountNo, accountPwd)
  // An empty result means that name and password do not match. It shares code 500 with a failed
  // login, but has its own text.
  if (!msgCode) return ok({ msgCode: '500', msgInfo: '用户名或密码错误', isLogin: 1 })
  const mobileNo = world.railway.phoneOf(accountNo)
  // The phone number goes along only with 472, where the client needs it for the check. Spreading
  // false adds no field.
  return ok({ msgCode, msgInfo: texts[msgCode], isLogin: 1, ...(msgCode === '472' && { mobileNo }) })
})

answer('QelApi.Train.TCVerifyMobile', ({ accountNo, accountPwd, mobileNo, captcha }, { world, ok }) => {
  if (!world.railway.login(accountNo, accountPwd)) return ok({ Code: -1, msgInfo: '用户名或密码错误' })
  // The number is compared only if one was sent; without it the check starts right away.
  if (mobileNo && mobileNo !== world.railway.phoneOf(accountNo))
    return ok({ Code: -1, msgInfo: '手机号与12306账号不一致' })
  return ok({ Code: 0, RequestId: world.railway.startCheck(accountNo, captcha) })
})

answer('QelApi.Train.GetCallBackData', ({ RequestId }, { world, ok }) => {
  const outcome = world.railway.outcome(RequestId) ?? refuse('请求已失效，请重新提交', `no check ${RequestId}`)
  // Code -5 tells the client to ask again with the same RequestId; 1 and -1 are final.
  if (outcome === 'pending') return ok({ code: -5 })
  return ok(outcome === 'good' ? { code: 1 } : { code: -1, failMsg: '验证码错误' })
})

/** Four characters are all that is asked of the document's number; four noughts are nobody's. */
const isSuffix = (text: string) => /^\d{3}[\dXx]$/.test(text) && text !== '0000'

// Success is code 0 here but 1 in the two methods after it, so their replies cannot be shared.
answer('QelApi.Train.TC.SmsVerificationSendCode', ({ accountNo, accountPwd, idNoSuffix }, { world, ok }) =>
  ok(
    world.railway.login(accountNo, accountPwd) && isSuffix(idNoSuffix)
      ? { code: 0 }
      : { code: -1, failMsg: '账号或证件号后4位不正确' },
  ),
)

answer('QelApi.Train.TC.SmsVerifyUnlock', ({ userName, pwd, idNoSuffix }, { world, ok }) =>
  ok(
    world.railway.login(userName, pwd) && isSuffix(idNoSuffix)
      ? { code: 1 }
      : { code: -1, failMsg: '证件号后4位不正确' },
  ),
)

answer('QelApi.Train.TC.SmsVerification', ({ userName, pwd, mobileRandcode }, { world, ok }) => {
  // The password comes first: open does not run when the login fails, so such a request cannot
  // change the account.
  const isOpen = world.railway.login(userName, pwd) && world.railway.open(userName, mobileRandcode)
  return ok(isOpen ? { code: 1 } : { code: -1, failMsg: '验证码错误' })
})

answer('QelApi.CRM.AccountGetList', ({ Accounts }, { world, caller, ok }) => {
  // Callers read only the accounts saved for themselves. The request names a user code, while the
  // saved accounts are looked up by person code.
  if (Accounts !== caller.userCode) return refuse('无权查看该账号', `${caller.userCode} asks for ${Accounts}`)
  return ok({
    Accounts: [
      {
        AccountNo: caller.userCode,
        PlatformAcounts: world.railway.savedOf(caller.personCode),
        ServiceCompanyCode: caller.company,
        OrderConfigure: { ProductCategoryGDSs: [{ GDSCode: 'LT' }] },
      },
    ],
  })
})

answer('QelApi.CRM.PersonCooPlatformInfoCU', ({ AccountNr, PWD, PersonCode }, { world, caller, ok }) => {
  if (PersonCode !== caller.personCode) return refuse('无权修改该人员', `${caller.personCode} saves for ${PersonCode}`)
  world.railway.save(PersonCode, AccountNr, PWD)
  return ok(null)
})
