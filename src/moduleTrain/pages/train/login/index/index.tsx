/*
 * Lets the user log in to their railway account before booking. One Login model holds the
 * credentials, the consent and the state of both follow-up checks; the components here draw that
 * state and pass events back to it. Which check is open depends on the model: numberToCheck brings
 * up the phone check, showVerify the one by text message. The page must close the model when it
 * goes.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { SendCode } from '~/components/account/SendCode'
import { StepForm } from '~/components/account/StepForm'
import { Button } from '~/components/kit/buttons/Button'
import { Tips } from '~/components/kit/display/Tips'
import { CheckBox } from '~/components/kit/forms/CheckBox'
import { TextField } from '~/components/kit/forms/TextField'
import { AtModal } from '~/components/kit/popups/AtModal'
import { withTrainUser } from '~/components/trains/withTrainBooking'
import { currentPage, navigateBack } from '~/platform/navigation'
import { Login } from './Login'
import styles from './login.module.css'
import { PhoneVerfy } from './PhoneVerfy'
import { RailwayAgreement } from './RailwayAgreement'

/**
 * Has no state of its own: each field sends changeSms just the part that changed, and the
 * countdown beside the code runs on the model's timer. It has to be an observer itself, because
 * the reads of page.sms happen in its own render.
 */
const SmsLogin = observer(({ page }: { page: Login }) => (
  <AtModal wide title="短信验证" onConfirm={page.handlComfirm} onClose={page.closeSms}>
    <div className={styles.fields}>
      <TextField
        type="idcard"
        maxLength={4}
        placeholder="请输入登录账号绑定的证件号后4位"
        value={page.sms.idCard}
        onChange={(idCard) => page.changeSms({ idCard })}
      />
      <TextField
        type="number"
        autoComplete="one-time-code"
        placeholder="请输入验证码"
        value={page.sms.code}
        suffix={<SendCode countdown={page.timer} onClick={page.handleCode} />}
        onChange={(code) => page.changeSms({ code })}
      />
    </div>
  </AtModal>
))

const LoginPage = observer(() => {
  // The initialiser function makes one model for the life of the page; a bare new Login() would
  // build another at each render.
  const [page] = useState(() => new Login())
  // Whether the terms are open matters to this page alone, so it stays out of the model.
  const [ruleVisible, setRuleVisible] = useState(false)
  useEffect(() => {
    const { mobileNo } = currentPage().query
    // A number in the address starts the page with the phone check, without waiting for a login
    // attempt.
    if (mobileNo) void page.beginWithCheck(mobileNo)
    // Handed to React without its object, as are the handlers below, so these methods must stay
    // bound to the model.
    return page.close
  }, [page])
  const { filter, change } = page.stores
  return (
    <>
      <StepForm title="" isUnderWay={false} onBack={() => navigateBack()}>
        <h2>登录12306账号</h2>
        <Tips icon="train-ticket" className={styles.tip}>
          <b>铁路局规定购票必须登录12306</b>
          <p>12306实名购票，保障个人信息安全</p>
        </Tips>
        <TextField
          icon="account"
          type="email"
          placeholder="12306用户名/邮箱/手机号"
          value={filter.accountNo}
          onChange={(accountNo) => change({ accountNo })}
        />
        <TextField
          icon="lock"
          type="password"
          placeholder="请输入12306密码"
          value={filter.accountPwd}
          onChange={(accountPwd) => change({ accountPwd })}
          onConfirm={page.handleLogin}
        />
        <div className={styles.consent}>
          <CheckBox label="同意" checked={page.checked} onChange={page.toggleAgreement} />
          <Button kind="link" onClick={() => setRuleVisible(true)}>
            《火车票12306会员授权协议》
          </Button>
        </div>
        <Button large onClick={page.handleLogin}>
          登录12306
        </Button>
      </StepForm>
      {ruleVisible && <RailwayAgreement onClose={() => setRuleVisible(false)} />}
      {page.numberToCheck && <PhoneVerfy mobileNo={page.numberToCheck} onSubmit={page.handlerSubmitVerify} />}
      {page.showVerify && <SmsLogin page={page} />}
    </>
  )
})

export default withTrainUser('', '火车票登录', LoginPage)
