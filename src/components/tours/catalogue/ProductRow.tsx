/*
 * Draws the product cards of the catalogue: one for ordinary sale and one for timed sales, both in
 * the same frame. For a timed sale a single state, worked out from the row, decides the price, the
 * time line and the button together. A timer redraws the card at the next change of that state,
 * and the shared reminders decide whether the button can still set one.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { classes } from '~/components/kit/classes'
import { Price } from '~/components/kit/display/Price'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { SaleCountDown } from '~/components/tours/SaleCountDown'
import { StarGrade } from '~/components/tours/StarGrade'
import { afterDrawing } from '~/platform/afterDrawing'
import { navigateTo } from '~/platform/navigation'
import { ProductType } from '~/services/codes/productTypes'
import { formatTime } from '~/services/core/values/dates'
import { amountText } from '~/services/core/values/money'
import type { ProductListItem } from '~/services/methods/travel'
import { QlpTravelApi } from '~/services/tours/QlpTravelApi'
import type { Reminders } from '~/services/tours/Reminders'
import { nextChange, productPage, type SaleRow, type SaleState, salePage, saleState } from '~/services/tours/sales'
import { productPicture } from '~/services/tours/tourPictures'
import styles from './ProductRow.module.css'

interface FrameProps {
  name: string
  picture: string | undefined
  /**
   * Several labels in one string, separated by commas; they must differ, since each is its own
   * key. Compact cards leave them out.
   */
  labels: string | undefined
  isCompact?: boolean
  /** The lines above and under the name. */
  above?: ReactNode
  below?: ReactNode
  goDetail: () => void
  /** The last line. */
  children: ReactNode
}

/**
 * The layout common to both cards. Only the name is a button for opening the product; the last
 * line can therefore hold buttons of its own.
 */
const Frame = ({ name, picture, labels, isCompact, above, below, goDetail, children }: FrameProps) => (
  <article className={classes(styles.product, isCompact && styles.compact)} aria-label={name}>
    <div className={styles.picture}>
      <img loading="lazy" src={productPicture(picture)} alt="" />
      {labels && !isCompact && (
        <p className={styles.labels}>
          {labels.split(',').map((label) => (
            <span key={label}>{label}</span>
          ))}
        </p>
      )}
    </div>
    <div className={styles.texts}>
      {above}
      <h3 className={styles.name}>
        <button type="button" onClick={goDetail}>
          <span>{name}</span>
        </button>
      </h3>
      {below}
      <div className={styles.last}>{children}</div>
    </div>
  </article>
)

/** The card of a product in ordinary sale. */
export const ProductRow = ({ row }: { row: ProductListItem }) => (
  <Frame
    name={row.Name}
    picture={row.LogoFileName}
    labels={row.LabelDisplayName}
    goDetail={() => navigateTo({ url: productPage(row) })}
  >
    <Price value={amountText(row.LowestPrice)} unit="起" />
    <StarGrade level={row.RecommendLevel ?? 0} />
  </Frame>
)

/**
 * Browsers keep the delay of a timer in 32 signed bits, about 24.8 days in milliseconds. A longer
 * one would overflow and fire at once.
 */
const LONGEST_WAIT = 2 ** 31 - 1

/** How far a sale is. The card is drawn anew when it begins or ends while users look at it. */
function useSaleState(row: SaleRow): SaleState {
  // Its value is not shown anywhere; raising it redraws the card and makes the effect plan the
  // next change.
  const [turn, setTurn] = useState(0)
  useEffect(() => {
    const change = nextChange(row)
    // No further change lies ahead, so no timer is needed.
    if (!change) return
    // A sale that begins in 30 days first wakes the card after 24.8 days. The state is still the
    // same then, and a new timer covers the remaining 5.2 days.
    const timer = setTimeout(() => setTurn(turn + 1), Math.min(change - Date.now(), LONGEST_WAIT))
    return () => clearTimeout(timer)
  }, [row, turn])
  // Worked out at every drawing instead of being stored, so it also fits when the card is redrawn
  // for another reason.
  return saleState(row)
}

interface SaleProps {
  row: SaleRow
  reminders: Reminders
  /** False: small, for a slider. */
  isDefault?: boolean
}

/**
 * The wording for the kind of sale, such as the names on its button and time line. The callers
 * allow for a kind that has no entry.
 */
const titlesOf = ({ productType }: SaleRow) => QlpTravelApi.globalData.productTitleEnums[productType]

/**
 * An observer of its own, so that a change in observable state read here redraws the button and
 * not the whole card.
 */
const StateButton = observer(({ row, reminders, isDefault, state }: SaleProps & { state: SaleState }) => {
  const goDetail = () => navigateTo({ url: salePage(row) })
  if (!state) return null
  // The button of an ended sale still opens the sale's page; only its words depend on the size of
  // the card.
  if (state === 'ended')
    return (
      <Button kind="row-second" onClick={goDetail}>
        {isDefault ? '原价购买' : '已结束了'}
      </Button>
    )
  if (state === 'running')
    return (
      <span className={styles.state}>
        {isDefault && row.productType === ProductType.Group && `已拼${row.BOQty ?? 0}份`}
        <Button kind="row" onClick={goDetail}>
          去{titlesOf(row)?.buttonName}
        </Button>
      </span>
    )
  // From here on the sale has yet to begin. The button sets a reminder, unless there is one
  // already or the start is too close.
  const isRemind = reminders.isRemind(row)
  return (
    <Button kind="row" disabled={isRemind || state === 'imminent'} onClick={() => reminders.open(row)}>
      {isRemind ? '已设提醒' : `${titlesOf(row)?.remindName}提醒`}
    </Button>
  )
})

/** The card of a flash sale, a group buy or a presale. */
export function SaleProductRow({ row, reminders, isDefault = true }: SaleProps) {
  const state = useSaleState(row)
  // Asks after the card has been drawn whether the user has a reminder. It depends on the owner's
  // ID rather than the row, so a new row object for the same sale does not ask again.
  useEffect(() => afterDrawing(() => void reminders.CheckCustomerRemind(row)), [reminders, row.ownerID])
  const isAhead = state === 'coming' || state === 'imminent'
  // Once a sale is over, the price that was struck out becomes the price to pay. With a sale price
  // of 80, an ordinary price of 100 and a market price of 120, the card shows 80 with 100 struck
  // out, and after the end 100 with 120 struck out.
  const [price, struck] =
    state === 'ended' ? [row.PPSUSalesPrice, row.MarketPrice] : [row.SalesPrice, row.PPSUSalesPrice]
  // Stands behind both prices, also the struck one, where it is joined to the number as text: 100
  // becomes "100起", or just "100" in a spike sale.
  const from = row.productType === ProductType.Spike ? '' : '起'

  // The line above the name. Compact cards have it only while the sale runs; before the start they
  // show a shorter date under the name instead.
  function time() {
    if (state === 'running')
      return (
        <SaleCountDown
          className={styles.time}
          end={row.EndDate}
          {...(isDefault ? { suffix: '后结束' } : { prefix: '仅剩 ' })}
        />
      )
    // An unknown state gives no line either, just as it gives no button.
    if (!isDefault || !state) return null
    if (state === 'ended') return <p className={styles.time}>{titlesOf(row)?.title}已结束了</p>
    return (
      <p className={styles.time}>
        <Iconfont icon="clock" /> {titlesOf(row)?.timeName}时间：
        <time>{formatTime(row.StartDate, 'YYYY-MM-DD HH:mm')}</time>
      </p>
    )
  }

  return (
    <Frame
      name={row.ProductName}
      picture={row.LogoFileName}
      labels={row.LabelDisplayName}
      isCompact={!isDefault}
      above={time()}
      below={
        !isDefault && isAhead && <p className={styles.time}>开始时间：{formatTime(row.StartDate, 'MM月DD日 HH:mm')}</p>
      }
      goDetail={() => navigateTo({ url: salePage(row) })}
    >
      <p className={styles.prices}>
        <Price value={amountText(price)} unit={from} />
        {struck > 0 && <s>￥{struck + from}</s>}
      </p>
      <StateButton row={row} reminders={reminders} isDefault={isDefault} state={state} />
    </Frame>
  )
}
