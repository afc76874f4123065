/*
 * Draws the form for the current step of one `ForgetPassword` model. The step components keep no
 * state of their own: they show the model's fields and hand its bound methods to the inputs and
 * buttons. When a method moves `step`, the page, as an observer, picks the next component from
 * `views`.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { PasswordStrength } from '~/components/account/PasswordStrength'
import { CodeStep, StepForm } from '~/components/account/StepForm'
import { Button } from '~/components/kit/buttons/Button'
import { TextField } from '~/components/kit/forms/TextField'
import { ForgetPassword } from './ForgetPassword'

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

/**
 * Needs no observer for the name in its heading: the name is edited only in the first step, so it
 * stays the same while this one is shown.
 */
const ProofStep = ({ model }: StepProps) => (
  <CodeStep
    heading={`输入${model.name}验证码`}
    placeholder="请输入验证码"
    verification={model.verification}
    onSend={model.sendCode}
    onConfirm={model.confirmCode}
  />
)

const PasswordStep = observer(function PasswordStep({ model }: StepProps) {
  const { step, password, repetition } = model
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
        suffix={password && <PasswordStrength password={password} />}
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
      <p>不少于8位，包含大小写字母、数字和特殊字符（!@#$%^&amp;*）</p>
      <Button large disabled={step === 'done'} onClick={model.reset}>
        确定
      </Button>
    </>
  )
})

/**
 * `done` keeps the password form on screen, with its button disabled, for the two seconds until
 * the page closes.
 */
const views = { name: NameStep, code: ProofStep, password: PasswordStep, done: PasswordStep }

export default observer(function ForgetPasswordPage() {
  // The initializer runs once per mount, so typed text and the step survive each redraw.
  const [model] = useState(() => new ForgetPassword())
  // The step is also the key below, so each change mounts a fresh form, even from `password` to
  // `done`, which share a component.
  const Step = views[model.step]
  return (
    <StepForm title="忘记密码" isUnderWay={model.isUnderWay} onBack={model.back}>
      <Step key={model.step} model={model} />
    </StepForm>
  )
})
