/*
 * Shows one change or refund in full: travellers, route, amount, the steps it has gone through,
 * and a popup with the fees line by line. The texts come from `progressTexts`, which gets the
 * record and, where it is found, the traveller's line in the ticket it grew out of. The steps are
 * asked from the backend separately, so the rest is drawn without waiting for them. Payment is
 * offered from the state of the whole order, not from the record alone.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { AmountRows, Route } from '~/components/afterSales/AmountRows'
import { Timeline } from '~/components/afterSales/Timeline'
import { Cards } from '~/components/kit/chrome/Page'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { Price } from '~/components/kit/display/Price'
import { AskedView } from '~/components/kit/lists/AskedView'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { Opener } from '~/components/kit/popups/Opener'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { AfterSales } from '~/services/afterSales/afterSales'
import { OrderActions } from '~/services/afterSales/OrderActions'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { OrderKind } from '~/services/codes/orderKinds'
import { PaymentMethod } from '~/services/codes/payments'
import { Asked } from '~/services/core/async/Asked'
import { answered, mapReply } from '~/services/core/backend/reply'
import { formatTime } from '~/services/core/values/dates'
import { sameId } from '~/services/core/values/ids'
import { yuan } from '~/services/core/values/money'
import { progressTexts, type RebookRecord } from './progressTexts'
import styles from './RebookProgress.module.css'

export interface ProgressProps {
  store: OrderDetailStore
  /** What is asked for: a value of `AfterSalesKind`. */
  sta: number
  /**
   * Its first traveller decides which product order is asked about.
   */
  info: RebookRecord
  /** No money has come back yet: the change or refund reads as under way. */
  isChange?: boolean
  onBack: () => void
}

/**
 * Without a product order there is nothing to ask for, so an empty list is answered without a
 * request. A reply without `Detail` reads as an empty list too.
 */
const getOrderProgress = async (PSOID: string | undefined) =>
  PSOID ? mapReply(await AfterSales.getProgress({ PSOID }), ({ Detail }) => Detail ?? []) : answered([])

export default observer(function RebookProgress({ store, sta, info, isChange, onBack }: ProgressProps) {
  // Created once per popup, so that later renders share one request state. The loader keeps the
  // `info` of the first render and therefore asks for the same product order at each load.
  const [progress] = useState(() => new Asked(() => getOrderProgress(info.Passenger?.[0]?.PSOID)))
  const [priceVisible, setPriceVisible] = useState(false)
  // Loads on opening and again when the status of the record changes, since a new status may bring
  // a new step. `void` keeps the promise from React, which would take a returned value for a
  // clean-up function.
  useEffect(() => void progress.load(), [progress, info.CustomerDocStatusID])
  // Looks up the flight that this record replaces or gives back: same segment, in the product
  // order named by `ParentID`. It stays undefined where the order holds no such flight, and
  // `progressTexts` then gets no original line.
  const refunded = store.planeTicket
    .flat()
    .find(({ PSOID, SegmentNr }) => sameId(PSOID, info.ParentID) && SegmentNr === info.SegmentNr)
  const { word, names, from, to, time, amountLabel, amount, state, fees } = progressTexts(
    info,
    sta,
    isChange,
    refunded?.Passenger[0],
  )
  // Before the order is loaded both defaults apply, and the pay button stays hidden.
  const { IsPayable = false, BalanceAmount = 0 } = store.orderTitleInfo ?? {}
  // All four have to hold: the order can be paid, something is still owed, the record is not of
  // the kind `OrderKind.Change`, and it is not settled monthly. A balance of 0 hides the button
  // even where `IsPayable` is true.
  const canPay =
    IsPayable &&
    BalanceAmount > 0 &&
    info.PSOTypeID !== OrderKind.Change &&
    info.PaymentMethodID !== PaymentMethod.Monthly
  // One element for two places, the card and the fee popup, so both show the same route.
  const route = <Route from={from} to={to} />
  return (
    <PopupPage
      title={`${word}详情`}
      onBack={onBack}
      footer={
        <Toolbar
          buttonList={[
            { text: '返回订单详情', onClick: onBack },
            { text: '去支付', primary: true, isShow: canPay, onClick: () => void new OrderActions(store).toPayOrder() },
          ]}
        />
      }
    >
      <Cards>
        <Card>
          <Facts
            facts={[
              [`${word}旅客`, names],
              [
                `${word}行程`,
                <>
                  {route} <span className={styles.time}>{time}</span>
                </>,
              ],
              [
                amountLabel,
                <>
                  <Price size="text" value={amount} />{' '}
                  <Opener label={`${word}费用明细`} className={styles.info} onOpen={() => setPriceVisible(true)} />
                </>,
              ],
            ]}
          />
        </Card>
        <Card title={`${word}进度`} rightContent={<strong className={styles.state}>{state}</strong>}>
          <AskedView asked={progress} placeholder={<Skeleton rows={2} avatar={false} action={false} />}>
            {(steps) => (
              <Timeline>
                {steps.map(({ StatusName, EffectiveStart }, place) => (
                  <li key={place}>
                    {StatusName}
                    <time>{formatTime(EffectiveStart, 'YYYY.MM.DD HH:mm')}</time>
                  </li>
                ))}
              </Timeline>
            )}
          </AskedView>
        </Card>
      </Cards>
      {priceVisible && (
        <FloatLayout defaultPopup title={`${word}费用明细 `} onClose={() => setPriceVisible(false)}>
          <Facts
            facts={[
              [`${amountLabel}：`, <strong key="amount">{yuan(amount)}</strong>],
              [`${word}行程：`, route],
              [`${word}旅客：`, names],
            ]}
          />
          <AmountRows rows={fees} />
        </FloatLayout>
      )}
    </PopupPage>
  )
})
