import dayjs from 'dayjs'
import type { IconSource } from '~/components/kit/icons/Iconfont'
import { OrderKind, SaleMode } from '~/services/codes/orderKinds'
import { PaymentMethod } from '~/services/codes/payments'
import { ProductCategory } from '~/services/codes/productCategory'
import { daysBetween, toDay } from '~/services/core/values/dates'
import { idOf } from '~/services/core/values/ids'
import { NO_AMOUNT, subtract, sum } from '~/services/core/values/money'
import { getWeek } from '~/services/core/values/weekdays'
import type { PassengerType } from '~/services/methods/company'
import type { ProductOrderSummary } from '~/services/methods/orders'

interface Product {
  name: string
  icon: IconSource
  color: string
  /** The lines that describe one product of this kind; without it a card says nothing of its single products. */
  describe?: (order: ProductOrderSummary, position: number, saleMode?: number) => string[]
}

const moment = ({ FirstDepartureDate }: ProductOrderSummary) => {
  const time = dayjs(FirstDepartureDate ?? '')
  return time.isValid() ? `${time.format('MM-DD')} ${getWeek(time.day())} ${time.format('HH:mm')}` : ''
}

const flight: Product = {
  name: '机票',
  icon: 'flight',
  color: 'var(--flight)',
  describe: (order, position) => [`航段${position} ${order.Intro}`, moment(order)],
}
const rail = (name: string): Product => ({
  name,
  icon: 'train',
  color: 'var(--train)',
  describe: (order, position) => [`车段${position} ${order.Intro}`, moment(order)],
})

/** The products of an order by their `ProductCategoryID`, as an approver sees them. */
const products: Partial<Record<number, Product>> = {
  [ProductCategory.DomesticFlight]: flight,
  [ProductCategory.InternationalFlight]: flight,
  [ProductCategory.Hotel]: {
    name: '酒店',
    icon: 'lodging',
    color: 'var(--hotel)',
    describe: ({ Intro, FirstDepartureDate: from, LastArrivalDate: until }) => {
      const length = from && until ? `（${daysBetween(from, until)}天）` : ''
      return [`入住酒店：${Intro}`, `入住时间：${toDay(from)}至${toDay(until)}${length}`]
    },
  },
  [ProductCategory.Train]: rail('火车'),
  [ProductCategory.EuropeRail]: rail('欧铁'),
  [ProductCategory.EuropeRailPass]: rail('欧铁通票'),
  [ProductCategory.Ride]: {
    name: '用车',
    icon: 'car',
    color: 'var(--car)',
    describe: (order) => [order.Intro, moment(order)],
  },
  [ProductCategory.Tour]: {
    name: '旅游',
    icon: 'travel-product',
    color: 'var(--papers)',
    describe: ({ Intro, FirstDepartureDate, LastArrivalDate }, _, saleMode) => {
      const [first, last] = [FirstDepartureDate && toDay(FirstDepartureDate), LastArrivalDate && toDay(LastArrivalDate)]
      // The day of a presale is chosen later, within these. Elsewhere the last is that on which the product is offered.
      if (saleMode === SaleMode.Presale && first && last && first !== last)
        return [Intro, `预约日期：${first} - ${last}`]
      return [Intro, first ? `使用日期：${first}` : '']
    },
  },
  [ProductCategory.Visa]: { name: '签证', icon: 'visa', color: 'var(--papers)', describe: ({ Intro }) => [Intro] },
  [ProductCategory.Insurance]: { name: '保险', icon: 'insurance-order', color: 'var(--papers)' },
}

const payments: Partial<Record<number, string>> = {
  [PaymentMethod.Now]: '现付',
  [PaymentMethod.Monthly]: '月结',
}
const passengers: Record<PassengerType, string> = { ADT: '成人', CHD: '儿童', INF: '婴儿' }

export function approvalTitle([first]: readonly ProductOrderSummary[]): string {
  if (first?.ContrReason) return '违背差旅政策审批单'
  return `订单${payments[first?.PaymentMethodID ?? 0] ?? ''}审批`
}

/** The product that all rows of a card belong to. */
export const productOf = ([first]: readonly ProductOrderSummary[]): Product | undefined =>
  products[first?.ProductCategoryID ?? 0]

/** An approver is shown no sum of which a part is missing. */
function sumText(amounts: readonly (number | null | undefined)[]): string {
  const known = amounts.flatMap((amount) => amount ?? [])
  return known.length < amounts.length ? NO_AMOUNT : String(sum(known))
}

/**
 * The fee: what fare and taxes leave of the amount. A line for several people names the fare of one, so their fee is not
 * known; neither is one of which an amount is missing.
 */
function feeText(name: string, orders: readonly ProductOrderSummary[]): string {
  const amounts = orders.map(({ TotalAmount, TicketPrice, Tax, PSOPassengers }) =>
    PSOPassengers?.length === 1 ? [TotalAmount, TicketPrice, Tax].flatMap((amount) => amount ?? []) : [],
  )
  const fee = amounts.every(({ length }) => length === 3) ? sum(amounts.map(subtract)) : 0
  return fee > 0 ? `+${name}￥${fee}` : ''
}

const isChange = ({ PSOTypeID }: ProductOrderSummary) => PSOTypeID === OrderKind.Change

/** What a flight costs for each kind of passenger. */
export function fareLines(orders: readonly ProductOrderSummary[]): string[] {
  if (productOf(orders) !== flight) return []
  const typeOf = ({ PSOPassengers }: ProductOrderSummary) => PSOPassengers?.[0]?.PassengerTypeCode
  const types = [...new Set(orders.flatMap((order) => typeOf(order) ?? []))]
  return types.map((type) => {
    const ofType = orders.filter((order) => typeOf(order) === type)
    const price = sumText(ofType.map(({ TicketPrice }) => TicketPrice))
    const tax = sumText(ofType.map(({ Tax }) => Tax))
    const tickets = ofType.filter((order) => !isChange(order))
    const fees = feeText('服务费', tickets) + feeText('改签手续费', ofType.filter(isChange))
    return `${passengers[type] ?? passengers.CHD}￥${price}+基建燃油￥${tax}${fees}`
  })
}

/**
 * What a decision is about: the order, or the change that waits for it; nothing when the signed-in user has none to take.
 */
export function awaitedOrder(
  SOShortNr: string,
  orders: readonly ProductOrderSummary[],
): { SOShortNr: string } | { PSOShortNr: string } | undefined {
  const awaited = orders.find(({ IsAllowCustomerApprove }) => IsAllowCustomerApprove)
  if (!awaited) return undefined
  return idOf(awaited.PSOShortNr).includes('.') ? { PSOShortNr: awaited.PSOShortNr } : { SOShortNr }
}
