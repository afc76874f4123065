import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { TextField } from '~/components/kit/forms/TextField'
import { releaseBackKey, takeBackKey } from '~/platform/navigation'
import { ForgetPassword } from './ForgetPassword'
import styles from './forgetPassword.module.css'

interface StepProps {
  model: ForgetPassword
}

const NameStep = observer(function NameStep({ model }: StepProps) {
  return (
    <>
      <h2>输入手机号码或邮箱</h2>
      <TextField
        icon="account"
        placeholder="请输入手机号或邮箱"
        type="email"
        autoComplete="username"
        value={model.name}
        onChange={model.setName}
        onConfirm={model.findAccount}
      />
      <Button large onClick={model.findAccount}>
        下一步，验证手机号或邮箱
      </Button>
    </>
  )
})

const CodeStep = observer(function CodeStep({ model }: StepProps) {
  const { vercode, setVercode, countdown } = model.verification
  return (
    <>
      <h2>输入{model.name}验证码</h2>
      <TextField
        icon="verify-code"
        placeholder="请输入验证码"
        type="number"
        autoComplete="one-time-code"
        value={vercode}
        onChange={setVercode}
        onConfirm={model.confirmCode}
        suffix={
          countdown.isRunning ? (
            <span className={styles.countdown}>{countdown.left}s</span>
          ) : (
            <Button kind="link" onClick={model.sendCode}>
              获取验证码
            </Button>
          )
        }
      />
      <Button large onClick={model.confirmCode}>
        确定
      </Button>
    </>
  )
})

const strengthStyles = { 简单: styles.weak, 一般: styles.fair, 复杂: styles.strong }

const PasswordStep = observer(function PasswordStep({ model }: StepProps) {
  const { step, password, repetition, strength } = model
  return (
    <>
      <h2>输入新密码</h2>
      <TextField
        icon="lock"
        placeholder="输入新密码"
        type="password"
        autoComplete="new-password"
        value={password}
        onChange={model.setPassword}
        suffix={password && <span className={strengthStyles[strength]}>({strength})</span>}
      />
      <TextField
        icon="lock"
        placeholder="确认新密码"
        type="password"
        autoComplete="new-password"
        value={repetition}
        onChange={model.setRepetition}
        onConfirm={model.reset}
      />
      <p className={styles.rule}>不少于8位，包含大小写字母、数字和特殊字符（!@#$%^&amp;*）</p>
      <Button large disabled={step === 'done'} onClick={model.reset}>
        确定
      </Button>
    </>
  )
})

const views = { name: NameStep, code: CodeStep, password: PasswordStep, done: PasswordStep }

export default observer(function ForgetPasswordPage() {
  const [model] = useState(() => new ForgetPassword())
  useEffect(() => model.verification.countdown.stop, [model])
  const { isUnderWay } = model
  useEffect(() => {
    if (!isUnderWay) return
    takeBackKey(model.back)
    return releaseBackKey
  }, [model, isUnderWay])
  const Step = views[model.step]
  return (
    <Page className={styles.page}>
      <Navbar onBack={model.back}>忘记密码</Navbar>
      <form className={styles.form} onSubmit={(event) => event.preventDefault()}>
        <Step key={model.step} model={model} />
      </form>
    </Page>
  )
})
