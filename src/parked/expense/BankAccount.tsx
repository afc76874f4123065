/*
 * Shows the receiving account of a payment and, while editing, lets the user choose another one. A
 * tap on the button opens BankList over the card, and the account tapped there goes to the owner
 * through onChange. The chosen account isn't kept here: it comes back in as value.
 */
import { useState } from 'react'
import styles from '~/components/expense/receivingAccounts/receivingAccounts.module.css'
import { Card } from '~/components/kit/display/Card'
import { Tag } from '~/components/kit/display/Tag'
import { Arrow } from '~/components/kit/icons/Arrow'
import { showToast } from '~/platform/overlay'
import type { ReceivingAccount as Account } from '~/services/methods/expense'
import { AccountFace } from './AccountFace'
import type { AccountOwner } from './AccountForm'
import { BankList } from './BankList'

/**
 * The owner's parts are optional here; a missing bankAccountType counts as 'ReceivingPublic',
 * which then calls for a company before the list opens.
 */
interface BankAccountProps extends Partial<AccountOwner> {
  title?: string
  required?: boolean
  isEditing?: boolean
  value?: Account
  onChange: (account: Account) => void
}

/** The account that a payment goes to. */
export function BankAccount({
  title = '收款账户',
  required = true,
  isEditing = false,
  bankAccountType = 'ReceivingPublic',
  businessCompany,
  value,
  onChange,
}: BankAccountProps) {
  const [isOpen, setOpen] = useState(false)
  const isPublic = bankAccountType === 'ReceivingPublic'

  function open(): void {
    // The list of public accounts is asked for with the company's code, so without a company a
    // toast appears and the list stays shut.
    if (isPublic && !businessCompany) showToast({ title: '请先选择往来单位' })
    else setOpen(true)
  }

  const face = value ? <AccountFace account={value} plain /> : <span className={styles.texts}>选择收款账户</span>
  return (
    <Card title={title} required={required} rightContent={<Tag>{isPublic ? '单位' : '个人'}</Tag>}>
      {isEditing ? (
        <button type="button" className={styles.chosen} onClick={open}>
          {face}
          <Arrow />
        </button>
      ) : (
        value && <div className={styles.chosen}>{face}</div>
      )}
      {isOpen && (
        <BankList
          bankAccountType={bankAccountType}
          businessCompany={businessCompany}
          onBack={() => setOpen(false)}
          onChange={(account) => {
            // Closing unmounts the list, so the next opening starts afresh and asks the backend
            // again.
            setOpen(false)
            onChange(account)
          }}
        />
      )}
    </Card>
  )
}
