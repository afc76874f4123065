import { useState } from 'react'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import styles from './AgreementItem.module.css'
import { type AirlineCustomerRule, documentTitles } from './documentTitles'

const NoticeList = lazySheet(() => import('./NoticeList'))

interface AgreementItemProps {
  checked: boolean
  /** What the booked airline wants its customers to know; it may arrive later than the rest. */
  customerRules: readonly AirlineCustomerRule[]
  onChange: (isAccepted: boolean) => void
}

/** The tick without which no flight is ordered, and all that it accepts. */
export function AgreementItem({ checked, customerRules, onChange }: AgreementItemProps) {
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <div className={styles.row}>
        <CheckItem transparent checked={checked} className={styles.tick} onChange={() => onChange(!checked)}>
          我已阅读并同意
        </CheckItem>
        {/* All titles lead to the same list, which shows them whole. */}
        <button type="button" className={styles.titles} onClick={() => setOpen(true)}>
          {documentTitles(customerRules)
            .map((title) => `《${title}》`)
            .join('')}
        </button>
      </div>
      {isOpen && (
        <NoticeList
          customerRules={customerRules}
          onClose={() => setOpen(false)}
          onAccept={() => {
            setOpen(false)
            onChange(true)
          }}
        />
      )}
    </>
  )
}
