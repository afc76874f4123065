/*
 * Asks for a phone number or an e-mail address, then for the code sent to it, both within one
 * `StepForm`. A `Binding` holds the typed value, the current step and the verification, and what
 * is drawn follows from it. Confirming the field or tapping the button calls `next`; once the step
 * is no longer 'value', `CodeStep` takes over with `sendCode` and `bind`.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { TextField } from '~/components/kit/forms/TextField'
import { Binding, type BindingKind } from './Binding'
import { CodeStep, StepForm } from './StepForm'
import { useUser } from './useUser'

const kinds = {
  Phone: {
    short: '手机',
    name: '手机号码',
    field: { type: 'phone', placeholder: '请输入手机号', autoComplete: 'tel-national' },
    next: '下一步，验证手机号',
    code: '请输入短信验证码',
  },
  Email: {
    short: '邮箱',
    name: '邮箱',
    field: { type: 'email', placeholder: '请输入邮箱地址', autoComplete: 'email', icon: 'mail' },
    next: '下一步，验证邮箱',
    code: '请输入验证码',
  },
} as const

interface BindingPageProps {
  kind: BindingKind
  /** Drawn before the typed value. */
  renderPrefix?: (binding: Binding) => ReactNode
}

/** Binds a mobile number or an e-mail address to the account, or changes the bound one. */
export const BindingPage = observer(function BindingPage({ kind, renderPrefix }: BindingPageProps) {
  // For `kind` 'Phone' this reads `BindAccountPhone`. A falsy value means nothing is bound yet:
  // the title is then 绑定手机, otherwise 修改绑定手机.
  const bound = useUser().MyInfo.Result.Account[`BindAccount${kind}`]
  // Made once, from the first `kind`: changing that prop on a mounted page would swap the texts
  // but keep the old binding.
  const [binding] = useState(() => new Binding(kind))
  const { short, name, field, next, code } = kinds[kind]
  const goOn = () => binding.next(bound)
  return (
    <StepForm title={`${bound ? '修改' : ''}绑定${short}`} isUnderWay={binding.step === 'code'} onBack={binding.back}>
      {binding.step === 'value' ? (
        <>
          <h2>{(bound ? '修改' : '绑定') + name}</h2>
          <TextField
            {...field}
            prefix={renderPrefix?.(binding)}
            value={binding.value}
            onChange={binding.setValue}
            onConfirm={goOn}
          />
          <Button large onClick={goOn}>
            {next}
          </Button>
        </>
      ) : (
        <CodeStep
          heading={`输入${binding.value}${short}验证码`}
          placeholder={code}
          verification={binding.verification}
          onSend={binding.sendCode}
          onConfirm={binding.bind}
        />
      )}
    </StepForm>
  )
})
