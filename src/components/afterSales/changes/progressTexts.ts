/*
 * Turns the record of a change or refund into the texts and price rows of its progress popup.
 * progressTexts settles wording and state, takes the total from amountOf and the rows from
 * feeRows, which tries refundRows first when a refund comes with what was paid. A train's TrainFee
 * steps in where the record itself lacks a figure, and what stays unknown shows as dashes in the
 * total.
 */
import { type AmountRow, timesPersons } from '~/components/afterSales/AmountRows'
import { isFollowUpNumber, isOneOf, namesOf, totalOf } from '~/services/afterSales/orderRecord'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { AfterSalesKind, OrderKind } from '~/services/codes/orderKinds'
import { hasFailed } from '~/services/codes/orderStates'
import { formatTime } from '~/services/core/values/dates'
import { divide, roundToCent } from '~/services/core/values/money'
import type { TrainFee } from '~/services/methods/orderSections'

type Amounts = Partial<Pick<TrainFee, 'TotalAmount' | 'TicketPrice' | 'Tax' | 'TicketChangeFee' | 'RefundTicketFee'>>

export type Paid = Pick<Amounts, 'TicketPrice' | 'Tax'> & { OtherFee?: number }

/** A change or a refund: a flight, or a train with its fare. */
export interface RebookRecord extends Amounts {
  PSOTypeID: number
  CustomerDocStatusID: number
  CustomerDocStatusCName?: string
  PaymentMethodID?: number
  PassengerQty?: number
  ParentID?: string
  SegmentNr?: number
  Passenger?: readonly { PSOID: string; PSOShortNr: string; PassengerName?: string }[]
  DepartureCityName?: string
  DepartureCity?: string
  ArrivalCityName?: string
  ArrivalCity?: string
  TakeOffDate?: string
  DepartureDate?: string
  TrainFee?: Amounts
}

const UNKNOWN = '----'
/**
 * Zero is a real amount and passes; a missing or negative one becomes undefined, so that the `??`
 * fallbacks below take over.
 */
const given = (amount: number | undefined) => (typeof amount === 'number' && amount >= 0 ? amount : undefined)

function amountOf({ TotalAmount, TrainFee: fee }: RebookRecord, isRefund: boolean) {
  // The record's own total wins, and without TrainFee there is nothing to fall back on: the result
  // may then be undefined.
  if (!fee || given(TotalAmount) !== undefined) return given(TotalAmount)
  // For a train refund with price 553, fee 27.5 and no tax this gives 553 - 27.5 + 0 = 525.5.
  return isRefund ? totalOf(fee.TicketPrice, -(fee.RefundTicketFee ?? 0), fee.Tax ?? 0) : (fee.TotalAmount ?? 0)
}

/** What a flight had cost, and what is kept of that: the record of its refund names only what is left. */
function refundRows({ TicketPrice, Tax, RefundTicketFee }: RebookRecord, paid: Paid): AmountRow[] | undefined {
  const left = totalOf(paid.TicketPrice, paid.Tax, -(RefundTicketFee ?? 0))
  // The split is shown only if it adds up: paid 1000 + 50 less a fee of 200 leaves 850, so the
  // record's price and tax must also total 850. Otherwise undefined sends feeRows to its general
  // rows.
  if (left === undefined || left !== totalOf(TicketPrice, Tax)) return undefined
  const each = (amount: number | undefined) => timesPersons(amount, 1)
  const rows: AmountRow[] = [
    ['成人票价', each(paid.TicketPrice)],
    ['税费', each(paid.Tax)],
    ['退票手续费', each(-(RefundTicketFee ?? 0)), 'red'],
  ]
  return paid.OtherFee ? [...rows, ['服务费（不退）', each(paid.OtherFee)]] : rows
}

function feeRows(info: RebookRecord, isRefund: boolean, paid?: Paid): AmountRow[] {
  const ownRows = isRefund && paid && refundRows(info, paid)
  if (ownRows) return ownRows
  const { TrainFee: fee, PassengerQty } = info
  const each = (amount: number | undefined) => timesPersons(amount ?? UNKNOWN, 1)
  // The record's own price decides whether a figure or dashes appear; with a TrainFee, the figure
  // itself is taken from there.
  const price = each(given(info.TicketPrice) === undefined ? undefined : (fee ?? info).TicketPrice)
  if (isRefund)
    return [
      ['成人票价', price],
      ['税费', each(given(info.Tax) ?? (fee && (fee.Tax ?? 0)))],
      ['退票手续费', each(-(given(info.RefundTicketFee) ?? fee?.RefundTicketFee ?? 0)), 'red'],
    ]
  // The train's change fee covers the whole order, so it is split per traveller: 100 for 3 gives
  // 33.33. `|| 1` keeps a missing or zero count from dividing by zero.
  const shared = fee?.TicketChangeFee ? roundToCent(divide(fee.TicketChangeFee, PassengerQty || 1)) : 0
  return [
    ['成人改签票差价', price],
    ['改签手续费', each(given(info.TicketChangeFee) ?? shared), 'red'],
  ]
}

/**
 * What the progress popup says of a change or a refund. `isChange`: no money has come back yet; `paid`: what each
 * traveller had paid for the flight.
 */
export function progressTexts(info: RebookRecord, sta: number, isChange = false, paid?: Paid) {
  const isRefund = sta === AfterSalesKind.Refund
  // The word follows the record's own type, while the amount label and the rows follow `sta`.
  const word = info.PSOTypeID === OrderKind.Change ? '改签' : '退票'
  const { CustomerDocStatusID: status, CustomerDocStatusCName } = info
  // What has ended without a new ticket is not under way either.
  const isOpen = isChange && !hasFailed(status) && status !== OrderStatus.Refunded
  // A ticketed or changed status overrides this text below, even while `isChange` is set.
  const state = isOpen ? `${word}中，请稍后查看` : CustomerDocStatusCName
  return {
    word,
    names: namesOf(info.Passenger?.filter(({ PSOShortNr }) => isFollowUpNumber(PSOShortNr)) ?? [], ';'),
    from: info.DepartureCityName || info.DepartureCity,
    to: info.ArrivalCityName || info.ArrivalCity,
    time: formatTime(info.TakeOffDate || info.DepartureDate, 'YYYY-MM-DD HH:mm'),
    amountLabel: isRefund ? '应退金额' : '改签费用',
    amount: amountOf(info, isRefund) ?? UNKNOWN,
    state: isOneOf(status, OrderStatus.Ticketed, OrderStatus.Changed) ? `${word}完成` : state,
    fees: feeRows(info, isRefund, paid),
  }
}
