/*
 * Asks for the contact and phone number needed to apply for monthly settlement. It keeps no state:
 * the fields write straight into the settlement model, so typed text outlives the dialog when it
 * is closed and opened again.
 */
import { observer } from 'mobx-react-lite'
import { Button } from '~/components/kit/buttons/Button'
import { InputItem } from '~/components/kit/forms/InputItem'
import { AtModal } from '~/components/kit/popups/AtModal'
import type { MonthlySettlement } from '~/services/payments/MonthlySettlement'
import styles from './accountHome.module.css'

interface SettlementDialogProps {
  company: string
  settlement: MonthlySettlement
  onSubmit: () => void
  onClose: () => void
}

/**
 * As an observer it redraws when the model's fields change. Submitting does not close it; the
 * owner does that once the application succeeds.
 */
export default observer(function SettlementDialog({ company, settlement, onSubmit, onClose }: SettlementDialogProps) {
  return (
    <AtModal wide showClose showAction={false} title="申请月结信息" onClose={onClose}>
      <div className={styles.settlement}>
        <InputItem label="企业名称" value={company} isEditing={false} />
        <InputItem label="联系人" value={settlement.contacts} onChange={settlement.setContacts} />
        <InputItem label="联系电话" type="phone" value={settlement.phone} onChange={settlement.setPhone} />
      </div>
      <Button onClick={onSubmit}>提交月结申请</Button>
    </AtModal>
  )
})
