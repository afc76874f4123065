/*
 * Draws the payment card for the signed-in user and adds to the monthly and the cash account rows
 * a sentence about the balance. Rights decide first whether a balance may be seen; the ledgers are
 * asked only with that right and only if one of those two ways is offered. Until they are there
 * the rows are drawn without a sentence, which appears once the observed value arrives.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Asked } from '~/services/core/async/Asked'
import { hasRight } from '~/services/core/session/permissions'
import { sessionState } from '~/services/core/session/sessionState'
import { HIDDEN_BALANCE, readLedgers } from '~/services/payments/ledgers'
import { offeredPayments, PayWay, paymentPair } from '~/services/payments/paymentMethods'
import { PaymentCard, type PaymentCardProps } from './PaymentCard'

interface OwnPaymentCardProps extends Omit<PaymentCardProps, 'options'> {
  /** The words around what the company's accounts hold. */
  credit: (amount: number | string) => string
  cash: (amount: number | string) => string
}

/** All ways of paying that the user has the right to, as flights and hotels offer them. */
export const OwnPaymentCard = observer(({ credit, cash, ...card }: OwnPaymentCardProps) => {
  const [ledgers] = useState(() => new Asked(() => readLedgers(sessionState.record?.CorpCode ?? '')))
  const ways = offeredPayments()
  const isShown = hasRight('CashAccount_APP_Select')
  const isAsked = isShown && ways.some(({ method }) => method === PayWay.Month || method === PayWay.CashAccount)
  // `void` makes the effect return undefined, because React would take any other result for a
  // cleanup function.
  useEffect(() => void (isAsked && ledgers.load()), [ledgers, isAsked])

  // Undefined means "not here yet" and leaves the row without text. A missing credit counts as 0
  // and still gets its sentence, since the texts test for undefined and not for falsiness.
  const left = isShown ? ledgers.value && (ledgers.value.credit ?? 0) : HIDDEN_BALANCE
  const held =
    isShown && !hasRight('NoQueryBalanceAmount') ? ledgers.value && (ledgers.value.cash ?? 0) : HIDDEN_BALANCE
  const texts: Record<number, string | undefined> = {
    [PayWay.Month]: left === undefined ? undefined : credit(left),
    [PayWay.CashAccount]: held === undefined ? undefined : cash(held),
  }
  // The text of a way becomes the option's name, and the option's own text is the balance
  // sentence, undefined for the other ways.
  const options = ways.map(({ method, text }) => ({ ...paymentPair(method), name: text, text: texts[method] }))
  return <PaymentCard {...card} options={options} />
})
