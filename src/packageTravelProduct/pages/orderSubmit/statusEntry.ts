/*
 * Chooses the words and the colour theme with which the result page answers an order. The sale
 * mode picks a table from status to entry: fixed tables serve ordinary and flash sales, while
 * those of presales and group buys are built per trade, since their words depend on dates or on
 * the group. The status of the first order then picks the entry, and a status without one falls
 * back to a warning that shows the order's own StatusName.
 */
import { OrderStatus } from '~/services/codes/OrderStatus'
import { SaleMode } from '~/services/codes/orderKinds'
import { ProductCategory } from '~/services/codes/productCategory'
import { formatTime, momentOf } from '~/services/core/values/dates'
import type { Trade } from '~/services/methods/trade'
import type { BookingTeamBuy } from '~/services/methods/travel'

export interface StatusEntry {
  theme: 'success' | 'fail' | 'warning'
  title: string
  subtitle?: string
}

/**
 * The undefined makes each lookup deal with a status that has no entry.
 */
type Table = Record<number, StatusEntry | undefined>

const entry = (theme: StatusEntry['theme'], title: string, subtitle?: string) => ({ theme, title, subtitle })

const { Submitted, AwaitingPayment, PaymentFailed, PaymentSucceeded, SeatFailed, Waitlisted, SeatConfirmed, Paid } =
  OrderStatus

const adviser = '，稍后将有旅行顾问为您提供1对1服务~'
const pleasePay = '您已成功提交旅游产品订单，请您及时完成支付~'
const notPaid = '订单支付失败，稍后将有旅行顾问为您提供帮助~'
const scarce = '可能库存紧张，稍后旅行顾问将与您联系确定~'
const won = '亲，恭喜您秒杀成功，请在30分钟内完成支付~'

/**
 * Two statuses mean paid, and both must show the same entry; spread this into a table instead of
 * naming one of them.
 */
const whenPaid = (paid: StatusEntry): Table => ({ [PaymentSucceeded]: paid, [Paid]: paid })

export const reserved = entry('success', '预约成功！', '恭喜您，您的订单预约成功！')

const general: Table = {
  [AwaitingPayment]: entry('warning', '待付款', pleasePay),
  [PaymentFailed]: entry('fail', '支付失败', notPaid),
  [SeatFailed]: entry('fail', '预订失败', scarce),
  [Waitlisted]: entry('warning', '预订待确认', '库存情况随时变化，稍后旅行顾问将与您联系帮您预订~'),
  [SeatConfirmed]: entry('success', '预订已确认', pleasePay),
  ...whenPaid(entry('success', '支付成功', `感谢您选择Quillop${adviser}`)),
}

/**
 * The general table is spread first so that the two entries below replace its own; put last, it
 * would undo them.
 */
const flashSale: Table = {
  ...general,
  [AwaitingPayment]: entry('fail', '待付款', won),
  [SeatConfirmed]: entry('success', '预订已确认', won),
}

/**
 * Both comparisons are strict: at 2026-05-01 00:00:00, the very start of the period, the subtitle
 * still names the dates, and a moment later it invites to book. Statuses other than awaiting
 * payment and the two paid ones get the order's own name.
 */
function presale({ Timestamp, Orders }: Trade): Table {
  const { StartDate, EndDate } = Orders[0]?.Travel?.Details?.[0] ?? {}
  const now = momentOf(Timestamp)
  const period = `${formatTime(StartDate, 'YYYY年M月D日')}-${formatTime(EndDate, 'M月D日')}`
  const subtitle =
    momentOf(StartDate) < now && now < momentOf(EndDate)
      ? '预约已经开始了，请点击下方按钮进行预约使用~'
      : StartDate && `温馨提示：预约使用时间为${period}${adviser}`
  return { [AwaitingPayment]: general[AwaitingPayment], ...whenPaid(entry('success', '支付成功', subtitle)) }
}

function groupBuy({ BookerID, BookingOrder }: Trade, members: readonly BookingTeamBuy[]): Table {
  // An empty member list makes nobody the head, so the words are those for joining a group.
  const isHead = members.some((member) => member.IsTeamHeadUser && member.BookerID === BookerID)
  const part = isHead ? '开团' : '参团'
  // Only members other than the head read that the group is full: with a TeamBuyPersonQty of 3 and
  // three members the head still sees 开团成功, the others 拼团成功.
  const isComplete = !isHead && members.length === BookingOrder?.TeamBuyPersonQty
  const confirmed = entry('success', `${part}预定已确认`, `您已成功提交${part}订单，请您及时完成支付~`)
  return {
    [Submitted]: entry('success', `${part}订单提交成功`),
    [AwaitingPayment]: confirmed,
    [SeatConfirmed]: confirmed,
    [PaymentFailed]: entry('warning', '支付失败', notPaid),
    [SeatFailed]: entry('fail', `${part}预订失败`, scarce),
    [Waitlisted]: entry('warning', part + scarce, '预订待确认'),
    ...whenPaid(
      isComplete
        ? entry('success', '拼团成功', `已成团${adviser}`)
        : entry('success', `${part}成功`, `您已成功${part}${adviser}`),
    ),
  }
}

/** What the result page says of an order; `members` are those of its group. */
export function statusEntry(trade: Trade, members: readonly BookingTeamBuy[]): StatusEntry {
  // Without any order the status is 0 and the name is empty, so the lookups below still work.
  const { OrderType, StatusID = 0, StatusName = '' } = trade.Orders[0] ?? {}
  const named = entry('warning', StatusName)
  // Group buys are settled before the category is looked at, so their words hold for any
  // OrderType.
  if (trade.SaleModeID === SaleMode.GroupBuy) return groupBuy(trade, members)[StatusID] ?? named
  if (OrderType !== ProductCategory.Tour) return named
  // Status 0 must be caught before the table is asked, as the presale table has no words for a
  // reservation.
  if (trade.SaleModeID === SaleMode.Presale) return StatusID ? (presale(trade)[StatusID] ?? named) : reserved
  return (trade.SaleModeID === SaleMode.FlashSale ? flashSale : general)[StatusID] ?? named
}
