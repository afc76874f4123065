import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { flushSync } from 'react-dom'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Price } from '~/components/kit/display/Price'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { amountText } from '~/services/core/values/money'
import styles from './BookToolbar.module.css'

/** A line of what a booking costs. */
export interface PriceDetailLine {
  title: string
  /** A text under the title, such as "每间晚". */
  desc?: { value: string }
  /** In yuan; reductions are negative. */
  price: number
  number?: number
}

/** What a booking costs; its model keeps both up to date. */
export interface PricedBooking {
  readonly getTotalPrice: number
  readonly getDetailData: readonly PriceDetailLine[]
}

interface BookToolbarProps {
  store: PricedBooking
  title?: string
  /** A small grey text under the amount. */
  text?: ReactNode
  /** The form is being filled in; otherwise it is ready to be sent. */
  isEditing?: boolean
  /** The price list is open at first. */
  visible?: boolean
  /** Takes the place of the bar, also under the price list; null leaves the list alone. */
  renderToolbar?: () => ReactNode
  /** A line is shown with its number also where that is 0, as for flights. */
  showZero?: boolean
  /** The heading of the price list, and the signs before an amount and before its number. */
  words?: { list: string; currency: string; times: string }
  onSubmit?: () => void
  /** The price list was closed. */
  onClose?: () => void
}

/** The foot of a booking form: the amount, what it is made of, and the next step. */
export const BookToolbar = observer(
  ({
    store,
    title = '应付金额',
    text,
    isEditing,
    visible = false,
    renderToolbar,
    showZero,
    words = { list: '价格明细', currency: '¥ ', times: 'X' },
    onSubmit,
    onClose,
  }: BookToolbarProps) => {
    const [isOpen, setOpen] = useState(visible)

    function close(): void {
      setOpen(false)
      onClose?.()
    }

    // The price list closes first: it would cover what the form says is missing.
    function submit(): void {
      if (isOpen) flushSync(close)
      onSubmit?.()
    }

    const bar = () =>
      renderToolbar ? (
        renderToolbar()
      ) : (
        <BottomBar
          start={
            <>
              <div className={styles.amount}>
                <span>{title}：</span>
                <Price value={store.getTotalPrice} />
                {text && <div className={styles.text}>{text}</div>}
              </div>
              <Button kind="link" className={styles.detail} onClick={() => (isOpen ? close() : setOpen(true))}>
                明细
                <Iconfont icon={isOpen ? 'fold-up' : 'fold-down'} />
              </Button>
            </>
          }
        >
          <Button onClick={submit}>{isEditing ? '下一步' : '提交'}</Button>
        </BottomBar>
      )

    return (
      <>
        {bar()}
        {isOpen && (
          <FloatLayout defaultPopup title={words.list} renderFooter={bar()} onClose={close}>
            <ul>
              {store.getDetailData.map(({ title, desc, price, number }, index) => (
                <li key={index} className={styles.line}>
                  <span className={styles.subject}>
                    {title}
                    {desc && <small className={styles.note}>{desc.value}</small>}
                  </span>
                  <span className={styles.price}>
                    {words.currency}
                    {amountText(price)}
                    {(number || (showZero && number === 0)) && (
                      <small className={styles.number}>
                        {words.times}
                        {number}
                      </small>
                    )}
                  </span>
                </li>
              ))}
            </ul>
          </FloatLayout>
        )}
      </>
    )
  },
)
