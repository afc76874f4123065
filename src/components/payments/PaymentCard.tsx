/*
 * Draws one check row per option and reports a tapped one through onChange. The card keeps no
 * choice of its own: a row is ticked once the owner passes the payment back as value. What is left
 * of an option without name and text serves for the comparison, for the icon and as the reported
 * payment.
 */
import { Card } from '~/components/kit/display/Card'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import {
  getPaymentMethodByID,
  isSamePayment,
  type PaymentOption,
  type PaymentPair,
  PayWay,
} from '~/services/payments/paymentMethods'
import styles from './PaymentCard.module.css'

export interface PaymentCardProps {
  /**
   * The names must differ, as they are the React keys.
   */
  options: readonly PaymentOption[]
  value?: PaymentPair
  onChange: (payment: PaymentPair) => void
}

/**
 * The icon of Now also stands in for a pair to which getPaymentMethodByID gives no way.
 */
const icons: Record<PayWay, IconSource> = {
  [PayWay.Now]: 'pay-now',
  [PayWay.Month]: 'pay-monthly',
  [PayWay.CashAccount]: 'pay-cash-account',
  [PayWay.DigitalYuan]: 'pay-now',
}

/** How an order will be paid, among the ways that its product offers. */
export const PaymentCard = ({ options, value, onChange }: PaymentCardProps) => (
  <Card title="支付方式" rows>
    {options.map(({ name, text, ...payment }) => (
      <CheckItem
        key={name}
        transparent
        position="right"
        checked={value !== undefined && isSamePayment(payment, value)}
        onChange={() => onChange(payment)}
      >
        <Iconfont icon={icons[getPaymentMethodByID(payment) ?? PayWay.Now]} size={22} className={styles.icon} />
        {name}
        <span className={styles.balance}>{text}</span>
      </CheckItem>
    ))}
  </Card>
)
