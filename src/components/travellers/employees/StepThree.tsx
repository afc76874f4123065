/*
 * Asks for a phone number or an email address and a password, and opens the account through the
 * store. The typed values stay in local state until `confirm` hands them to `establishAccount`;
 * only its success leads on to `onConfirm`. The store's `submission` shows the button as busy
 * meanwhile.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Card } from '~/components/kit/display/Card'
import { Form } from '~/components/kit/forms/Form'
import { InputItem } from '~/components/kit/forms/InputItem'
import { RadioItem } from '~/components/kit/forms/RadioItem'
import { StepPage, type StepProps } from './StepPage'

const kinds = [
  { value: 'Phone' as const, label: '手机号码' },
  { value: 'Email' as const, label: '电子邮箱' },
]

/** The account with which the new colleague signs in. What is typed here lives no longer than the step. */
export const StepThree = observer(({ store, onBack, onConfirm }: StepProps) => {
  const [form] = useState(() => new Form())
  // Decides which of the two inputs is drawn. Each has its own field in `account`, so a number
  // typed before switching to email is still there after switching back.
  const [kind, setKind] = useState<'Phone' | 'Email'>('Phone')
  const [account, setAccount] = useState({ Phone: '', Email: '', PassWord: '', RePassWord: '' })
  // Builds on the `account` of the current render, so two calls in one handler would lose the
  // first. Fields that change together belong in one call.
  const set = (fields: Partial<typeof account>) => setAccount({ ...account, ...fields })

  async function confirm(): Promise<void> {
    // The order matters: an invalid form stops before any request, and a falsy result from the
    // store keeps the user on this step with the input intact.
    if (form.validateFields() && (await store.establishAccount(account))) onConfirm()
  }

  return (
    <StepPage
      step={2}
      buttons={[
        { text: '取消', onClick: onBack },
        { text: '开通', primary: true, busy: store.submission.isRunning, onClick: confirm },
      ]}
      onBack={onBack}
    >
      <Card title="开通账号" required rows>
        <RadioItem label="账号类型" list={kinds} value={kind} onChange={({ value }) => setKind(value)} />
        {kind === 'Phone' ? (
          <InputItem
            key="phone"
            label="手机号码"
            type="phone"
            {...form.getField(account.Phone, 'phone')}
            onChange={(Phone) => set({ Phone: Phone.trim() })}
          />
        ) : (
          <InputItem
            key="email"
            label="电子邮箱"
            type="email"
            {...form.getField(account.Email, 'email')}
            onChange={(Email) => set({ Email: Email.trim() })}
          />
        )}
        <InputItem
          label="账号密码"
          type="password"
          {...form.getField(account.PassWord)}
          onChange={(PassWord) => set({ PassWord })}
        />
        <InputItem
          label="重复账号密码"
          type="password"
          {...form.getField(account.RePassWord)}
          onChange={(RePassWord) => set({ RePassWord })}
        />
      </Card>
    </StepPage>
  )
})
