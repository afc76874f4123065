import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Card } from '~/components/kit/display/Card'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { hasRight } from '~/services/core/session/permissions'
import { CompanyBalances } from '~/services/payments/CompanyBalances'
import { offeredPayments, type PayWay } from '~/services/payments/paymentMethods'
import styles from './PaymentCard.module.css'

interface PaymentCardProps {
  value?: PayWay
  onChange: (method: PayWay) => void
}

/** How an order will be paid, among the ways that the user has the right to; with what the company's accounts hold. */
export const PaymentCard = observer(({ value, onChange }: PaymentCardProps) => {
  const [balances] = useState(() => new CompanyBalances(AccountInfo.getUserInfo()?.CorpCode ?? ''))
  const ways = offeredPayments()
  useEffect(() => {
    if (ways.some(({ method }) => method === 2 || method === 3)) void balances.load()
  }, [balances])

  function balanceOf(method: PayWay): string | undefined {
    const { isDepositAndCredit: isShown, creditAmount, depositAmount } = balances
    if (method !== 2 && method !== 3) return undefined
    const amount = method === 2 ? creditAmount : depositAmount
    const isHidden = !isShown || (method === 3 && hasRight('NoQueryBalanceAmount'))
    if (!isHidden && amount === undefined) return undefined
    const shown = isHidden ? '****' : amount
    return method === 2 ? `（ 企业额度剩余: ￥${shown} ）` : `（ 账户余额: ￥${shown} )`
  }

  return (
    <Card title="支付方式" rows>
      {ways.map(({ method, text }) => (
        <CheckItem
          key={method}
          transparent
          position="right"
          checked={value === method}
          onChange={() => onChange(method)}
        >
          {text}
          <span className={styles.balance}>{balanceOf(method)}</span>
        </CheckItem>
      ))}
    </Card>
  )
})
