import { AfterSalesKind } from '~/services/codes/orderKinds'
import { ProductCategory } from '~/services/codes/productCategory'

/** A traveller's ticket, as it is offered for a change, a refund or for keeping. */
export interface OfferedLine {
  PassengerInfoID: string
  PassengerName?: string
  TicketNrDisplay?: string
  /** The booking system. */
  GDSCode?: string
}

export interface Request {
  /** What is asked for: a value of `AfterSalesKind`. */
  sta: number
  /** The product category; without it the rules of flights abroad hold. */
  OrderType?: number
}

/** The one booking system that takes a single traveller out of a reservation. */
const SPLITS = '1E'

/** Who is ticked at first: all where all must go together, else the first. */
export function preselected<T extends OfferedLine>(lines: readonly T[], { sta, OrderType }: Request): readonly T[] {
  const isDomestic = OrderType === ProductCategory.DomesticFlight
  const isOneByOne =
    sta === AfterSalesKind.Change
      ? isDomestic || OrderType === ProductCategory.Train
      : sta === AfterSalesKind.Refund && isDomestic && lines[0]?.GDSCode === SPLITS
  return isOneByOne ? lines.slice(0, 1) : lines
}

/** Who is ticked after a tap on a line, or why the choice cannot be changed. */
export function afterTap<T extends OfferedLine>(
  line: T,
  chosen: readonly T[],
  { sta, OrderType }: Request,
): T[] | string {
  const toggled = chosen.includes(line) ? chosen.filter((each) => each !== line) : [...chosen, line]
  if (sta === AfterSalesKind.Keep || OrderType === ProductCategory.Train)
    return sta === AfterSalesKind.Refund ? toggled : [line]
  if (OrderType !== ProductCategory.DomesticFlight) return '国际机票同一产品单下旅客只能同时进行退改！'
  if (line.GDSCode !== SPLITS && sta !== AfterSalesKind.Change)
    return '非1E票需整单退票，若无需整单退票请联系营业员进行人工退票！'
  return toggled.filter(({ PassengerInfoID }) => PassengerInfoID === line.PassengerInfoID)
}

export function wordOf(sta: number): string {
  if (sta === AfterSalesKind.Change) return '改签'
  return sta === AfterSalesKind.Refund ? '退票' : '申请留用票'
}
