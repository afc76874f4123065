import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { TextField } from '~/components/kit/forms/TextField'
import { AtModal } from '~/components/kit/popups/AtModal'
import { loginName } from '~/services/core/values/checks'
import { QlpTravelApi } from '~/services/tours/QlpTravelApi'
import type { Reminders } from '~/services/tours/Reminders'
import styles from './Remind.module.css'

interface RemindProps {
  reminders: Reminders
  /** A reminder has been set. */
  onConfirm: () => void
}

/** Asks for the number to which a sale's reminder goes, while one is being set. */
export const Remind = observer(({ reminders, onConfirm }: RemindProps) => {
  // The typed number is kept for the next reminder.
  const [mobile, setMobile] = useState('')
  if (!reminders.remind) return null
  const confirm = async () => (await reminders.confirm(mobile)) && onConfirm()
  const { remindName } = QlpTravelApi.globalData.productTitleEnums[reminders.remind.productType] ?? {}
  return (
    <AtModal title={`${remindName}提醒`} onConfirm={confirm} onClose={reminders.close}>
      <p className={styles.question}>请输入接收{remindName}提醒通知的手机号码</p>
      <TextField
        type="phone"
        autoComplete="tel-national"
        placeholder="请输入手机号码"
        value={mobile}
        onChange={(text) => setMobile(loginName(text))}
        onConfirm={confirm}
      />
    </AtModal>
  )
})
