/*
 * Shows the head of a product page: a banner that tells the time of a sale, and the price line
 * with the share already sold. Both parts read the same store and look for a presale first, since
 * it replaces whatever sale the chosen unit is in. After that the kind of sale the page was opened
 * for decides, then the unit itself. While the sales are still loading, both hold back rather than
 * show something that would change a moment later.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Price } from '~/components/kit/display/Price'
import { ProgressBar } from '~/components/kit/display/ProgressBar'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { SaleCountDown } from '~/components/tours/SaleCountDown'
import { formatTime } from '~/services/core/values/dates'
import { amountText } from '~/services/core/values/money'
import type { Presale } from '~/services/methods/travel'
import styles from './SaleHead.module.css'
import { hasPassed, isPresaleRunning } from './salesTree'
import type { TravelDetailStore } from './TravelDetailStore'

interface Props {
  store: TravelDetailStore
}

const banner = (title: string, time: ReactNode) => (
  <p className={styles.banner}>
    <b>{title}</b>
    {time}
  </p>
)
const running = (title: string, end?: string) => banner(title, <SaleCountDown end={end} prefix="距结束仅剩 " />)
/**
 * A start of 10:00 on 7 May with 秒杀 as `what` reads "05月07日 10:00 开始秒杀".
 */
const coming = (title: string, start: string | undefined, what: string) =>
  banner(title, `${formatTime(start, 'MM月DD日 HH:mm')} 开始${what}`)

/** Says how long the page's sale runs, or when one begins. */
export const SaleBanner = observer(({ store }: Props) => {
  const presale = store.presale.value
  if (presale) {
    if (!hasPassed(presale.StartDate)) return coming('超值预售', presale.StartDate, '预售')
    // Once it has started, the countdown needs both a running presale and a product in effect;
    // otherwise there is no banner, and the sales of the unit are not looked at either.
    return isPresaleRunning(presale) && store.detail.value?.Effectiveness ? running('超值预售', presale.EndDate) : null
  }
  // Without a chosen unit both are undefined, and every case below falls through to null.
  const { kill, team } = store.choice.current ?? {}
  // Whoever has come for a sale will mostly find it running: its banner has its place from the start.
  if (!store.choice.sales.value && store.unsettled > 0) {
    if (store.isFlash) return banner('限时抢购', null)
    if (store.isGroup) return banner('特惠拼团', null)
  }
  if (store.isFlash && kill) return running('限时抢购', kill.end)
  if (store.isGroup && team?.isStarted) return running('特惠拼团', team.end)
  // What is still to come is announced whatever kind of page this is, a group buy before a flash
  // sale.
  if (team?.start && !team.isStarted) return coming('特惠拼团', team.start, '拼团')
  return kill?.start && !kill.isStarted ? coming('限时抢购', kill.start, '秒杀') : null
})

/** The share that is sold. Of a stock without a limit most is said to be gone. */
function soldShare(left: number, all: number, isUnlimited: boolean): number {
  // With 30 left of 200 this is 100 - 15 = 85. Rounding down keeps a stock that is nearly gone
  // below 100: 1 left of 1000 gives 99.
  const share = isUnlimited ? 80 : Math.floor(100 - (left * 100) / all)
  // 0 left of 0 gives NaN, which `|| 0` turns into 0. The limits catch a stock larger than the
  // total, which would be negative, and a negative stock, which would pass 100.
  return Math.min(100, Math.max(0, share || 0))
}

interface PriceLineProps {
  label?: string
  price: number | undefined
  isFrom?: boolean
  struck?: number
  /**
   * Without this pair the line has no progress bar.
   */
  sold?: [text: string, percent: number]
}

const PriceLine = ({ label, price, isFrom, struck, sold }: PriceLineProps) => (
  <div className={styles.line}>
    <p className={styles.prices}>
      {label && <span className={styles.label}>{label}</span>}
      <Price value={amountText(price)} unit={isFrom ? '起' : undefined} />
      {struck !== undefined && <s>¥{amountText(struck)}</s>}
    </p>
    {sold && <ProgressBar infoText={sold[0]} percent={sold[1]} />}
  </div>
)

/**
 * Keyed by `ServicesOption`. Option 3 needs a number of days and gives an empty text without one.
 */
const refundTexts: Record<number, (days?: number) => string> = {
  1: () => '过期退',
  2: () => '随时退',
  3: (days) => (days ? `提前${days}天退` : ''),
}

function PresalePrice({ presale }: { presale: Presale }) {
  const { StockQty, PresaleQty, PresaleRule } = presale
  // An option that is not in the table gives undefined, and option 3 without days an empty text.
  // Both become an empty list, which `flatMap` drops, so no blank tag appears.
  const services = (PresaleRule?.PRServices ?? []).flatMap(
    ({ ServicesOption, AdvanceDayQty }) => refundTexts[ServicesOption]?.(AdvanceDayQty) || [],
  )
  // After the end of the presale the price comes from another field, `MinPPSUSalesPrice`, and both
  // label and progress bar go. Before it, a `StockQty` of -1 means no limit.
  return (
    <>
      {hasPassed(presale.EndDate) ? (
        <PriceLine price={presale.MinPPSUSalesPrice} isFrom />
      ) : (
        <PriceLine
          label="抢鲜价"
          price={presale.MinSalesPrice}
          isFrom
          sold={['已抢', soldShare(StockQty, PresaleQty, StockQty === -1)]}
        />
      )}
      <p className={styles.tags}>
        {services.map((text) => (
          <Tag key={text} tone="green">
            <Iconfont icon="0xe76a" /> {text}
          </Tag>
        ))}
      </p>
    </>
  )
}

/** The price under a product's name: that of the sale which the chosen unit is in, else the lowest. */
export const PriceBox = observer(({ store }: Props) => {
  const { presale, choice, team, detail } = store
  if (presale.value) return <PresalePrice presale={presale.value} />
  const unit = choice.current
  if (store.isGroup && team.Item) {
    // Compared with null below, so that a progress of 0 still draws its bar.
    const sold = team.Buy.value?.TeamBuyProgressPercentage
    return (
      <PriceLine
        label="拼团价"
        price={team.Item.unit.MemberPrice}
        isFrom
        sold={sold == null ? undefined : ['已拼', sold]}
      />
    )
  }
  if (unit?.kill) {
    // Here `SecondKillQty` is the whole quantity, with -1 for no limit. If it is 0 or missing
    // there is no bar, which also keeps the division in `soldShare` away from zero.
    const { SecondKillQty: all, SKBalanceStockQty: left = 0 } = unit.kill.unit ?? {}
    return (
      <>
        <PriceLine
          label="秒杀价"
          price={unit.kill.price}
          struck={unit.SalesPrice}
          sold={all ? ['已秒', soldShare(left, all, all === -1)] : undefined}
        />
        <p className={styles.tags}>{unit.TicketPackageName && <Tag>{unit.TicketPackageName}</Tag>}</p>
      </>
    )
  }
  // Reached when the unit has a group buy but the page was not opened for it, or its sizes have
  // not loaded: the price then comes from the unit.
  if (unit?.team) return <PriceLine label="拼团价" price={unit.team.price} isFrom struck={unit.SalesPrice} />
  // Users who have come for a sale must not see another price first.
  const isAwaited = (store.isPresale || store.isFlash || store.isGroup) && !choice.sales.value
  // Once the sales have come and the unit is in none of them, the lowest price of the product is
  // shown even on a page opened for a sale.
  return isAwaited ? <div className={styles.line} /> : <PriceLine price={detail.value?.MinSalesPrice} isFrom />
})
