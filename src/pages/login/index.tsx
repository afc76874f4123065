/*
 * Draws the login page from a single Login model, which the page makes and passes to its parts.
 * The model's stage decides what stands: the form with its three tabs, the splash for a partner's
 * user, or just the status bar while a signed-in user is led on. Fields and buttons call the
 * model's methods, and the observers are drawn again when its values change. The choice of a
 * company opens over either stage when the arrival asks for it.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { AppRule } from '~/components/account/consent/AppRule'
import { ConsentItem } from '~/components/account/consent/ConsentItem'
import { SendCode } from '~/components/account/SendCode'
import { Button } from '~/components/kit/buttons/Button'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Page } from '~/components/kit/chrome/Page'
import { StatusBar } from '~/components/kit/chrome/StatusBar'
import { Logo } from '~/components/kit/display/Logo'
import { TextField } from '~/components/kit/forms/TextField'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { lazyPart } from '~/components/kit/popups/lazyPart'
import { useModel } from '~/components/kit/useModel'
import { navigateTo } from '~/platform/navigation'
import { Login, tabs } from './Login'
import styles from './login.module.css'

// These parts are loaded when they open: the form is usable earlier without them.
const PartnerSplash = lazyPart(() => import('./PartnerSplash'))
const CompanyChoice = lazyPart(() => import('./CompanyChoice'))

interface FormProps {
  login: Login
}

/**
 * Needs no observer, as it reads no changing value, just a method that the model has bound to
 * itself.
 */
const PhoneForm = ({ login }: FormProps) => (
  <Button large onClick={login.aliCloundLogin}>
    <Iconfont icon="mobile" size={20} />
    本机号码一键登录
  </Button>
)

const CodeForm = observer(function CodeForm({ login }: FormProps) {
  // The first read makes the code form, later ones give the same object. The number typed and a
  // running countdown therefore survive a change of tab, though this component is unmounted.
  const { codeForm } = login
  return (
    <>
      <TextField
        icon="mobile"
        placeholder="手机号码"
        type="phone"
        autoComplete="username"
        value={codeForm.name}
        onChange={codeForm.setName}
        suffix={
          <SendCode
            countdown={codeForm.countdown}
            disabled={!codeForm.hasNumber}
            text="发送验证码"
            waiting="s 后重发"
            onClick={codeForm.send}
          />
        }
      />
      <TextField
        icon="verify-code"
        placeholder="验证码"
        type="number"
        autoComplete="one-time-code"
        value={codeForm.code}
        onChange={codeForm.setCode}
        onConfirm={login.fastType}
      />
      <Button large onClick={login.fastType}>
        登 录
      </Button>
    </>
  )
})

/**
 * The name is cleaned as it is typed, so the field shows what will be sent: a pasted +86 138-0000
 * 0001 turns into 13800000001. A link may have filled it in beforehand.
 */
const AccountForm = observer(function AccountForm({ login }: FormProps) {
  return (
    <>
      <TextField
        icon="account"
        placeholder="账号"
        type="email"
        autoComplete="username"
        value={login.account}
        onChange={login.setAccount}
      />
      <TextField
        icon="lock"
        placeholder="密码"
        type="password"
        autoComplete="current-password"
        value={login.password}
        onChange={login.setPassword}
        onConfirm={login.loginEvent}
        suffix={
          <Button kind="link" onClick={() => navigateTo({ url: '/pages/forgetPassword/index' })}>
            忘记密码?
          </Button>
        }
      />
      <Button large onClick={login.loginEvent}>
        登 录
      </Button>
    </>
  )
})

/**
 * The order must match that of tabs in the model, where index 2 is the account tab that opens when
 * the link names an account.
 */
const forms = [PhoneForm, CodeForm, AccountForm]

const LoginForm = observer(function LoginForm({ login }: FormProps) {
  // An index without a form falls back to the phone form.
  const Form = forms[login.tab] ?? PhoneForm
  // The form's own submit is suppressed, since it would load the page anew; signing in goes
  // through the buttons and the confirm key of the last field.
  return (
    <>
      <header className={styles.brand}>
        <Logo className={styles.logo} />
        <h1>Sorvik差旅</h1>
      </header>
      <ButtonBar plain className={styles.tabs} tabs={tabs} activeTab={login.tab} onTabClick={login.showTab} />
      <form className={styles.form} onSubmit={(event) => event.preventDefault()}>
        <Form login={login} />
      </form>
      <Button kind="link" onClick={() => navigateTo({ url: '/pages/webview/aiagent/register' })}>
        还未入驻？快速注册体验账号
      </Button>
      <ConsentItem className={styles.consent} checked={login.hasAgreed} onChange={login.toggleAgreed} />
      <p className={styles.note}>该程序仅支持《Sorvik差旅》已开户用户使用</p>
    </>
  )
})

/** The popups of the login form. */
const Popups = observer(function Popups({ login: { stage, arrival } }: FormProps) {
  // The choice does not depend on the stage, so it can lie over the partner's splash as well as
  // over the form.
  return (
    <>
      {stage === 'form' && <AppRule />}
      {stage === 'partner' && <PartnerSplash />}
      {arrival.isChoosing && <CompanyChoice arrival={arrival} />}
    </>
  )
})

export default observer(function LoginPage() {
  // Making and starting are two steps: the constructor just reads the address and the session,
  // while start changes the address and sends requests.
  const login = useModel(
    () => new Login(),
    (made) => made.start(),
  )
  // The effect returns stop as its cleanup instead of calling it, so the countdown ends when the
  // page is unmounted. Passing it bare works because the model binds its methods.
  useEffect(() => login.stop, [login])
  const { stage } = login
  return (
    <Page className={styles.page}>
      <StatusBar />
      {stage === 'form' && <LoginForm login={login} />}
      <Popups login={login} />
    </Page>
  )
})
