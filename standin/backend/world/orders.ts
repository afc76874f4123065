import type { PassengerType } from '~/services/methods/company'
import type { ProductSalesOrder, PSOCarRental, PSOTravelProduct } from '~/services/methods/salesOrderRequest'
import type { OrderKind } from '../../../src/services/codes/orderKinds'
import type { Time } from '../values/clock'
import type { Fen } from '../values/money'

export interface Order {
  id: number
  /** Without a ".". */
  number: string
  /** User code. */
  booker: string
  company: string
  payingCompany: string
  /** The number of the application it was booked under, or empty. */
  application: string
  made: Time
  contact: { name: string; mobile: string; email: string }
  remark: string
  travellers: Traveller[]
  /** First ones in the order of booking, then those that followed. */
  lines: Line[]
  coupons: { code: string; amount: Fen }[]
  costShares: { centre: string; amount: Fen; percentage: number }[]
  /** As posted, one of `ApproveStatus`. */
  approvalStatus: number
  levels: ApprovalStep[]
  messages: { type: number; text: string; note: string }[]
  /** One of `SaleMode`. */
  saleMode: number
  groupNumber: string
  /** The adviser who looks after it. */
  adviser: string
}

/** One level of an approval; each of its approvers can pass it. */
export interface ApprovalStep {
  order: number
  role: number
  roleName: string
  approvers: string[]
  decision: { by: string; isPass: boolean; remark: string; time: Time } | null
}

export interface Traveller {
  /** The traveller's place in the order, from 0. */
  index: number
  guid: string
  /** Of an employee or an outside traveller; empty for somebody who was typed in. */
  code: string
  /** As booked: by the document. */
  name: string
  type: PassengerType
  isFemale: boolean
  birthday: string
  nationality: string
  documentType: string
  documentNumber: string
  documentUntil: string
  phone: string
}

/** A product order: what is booked, paid, issued, changed and refunded on its own. */
export interface Line {
  id: number
  guid: string
  /** A follow-up's is its first line's with "." and a number. */
  number: string
  /** One of `OrderKind`. */
  kind: (typeof OrderKind)[keyof typeof OrderKind]
  /** One of `ProductCategory`. */
  category: number
  channel: number
  /** `BusinessMode`, for a train ticket that the system keeps trying for. */
  mode: number
  /** The GUID of the line that it changes, refunds or insures. */
  follows: string
  made: Time
  status: number
  history: { status: number; time: Time }[]
  /** What happens next by itself. */
  due: { status: number; time: Time } | null
  /** Indexes of its travellers. */
  travellers: number[]
  payment: { method: number; settlement: number }
  fares: Fare[]
  /** What it costs, coupons taken off; negative for a refund. */
  amount: Fen
  companyShare: Fen
  /** What the traveller has paid. */
  paid: Fen
  breach: { reason: string; content: string } | null
  bookReason: string
  purpose: string
  isPublic: boolean
  costCentre: { id: number | null; name: string }
  policy: number | null
  payUntil: Time | null
  issueUntil: Time | null
  /** The levels of a change; those of first lines stand on the order. */
  levels: ApprovalStep[]
  locator: string
  agency: string
  /** The number of the invoice that was asked for. */
  invoice: string
  flight?: { segments: Segment[]; rule: string; tickets: Ticket[] }
  train?: { legs: TrainLeg[]; seats: Seat[]; grabbing: string }
  hotel?: Stay
  car?: { offers: PSOCarRental[]; ride: string; pickUp: Time }
  insurance?: { product: string; plan: string; company: string; from: Time; until: Time; price: Fen }
  travel?: { units: PSOTravelProduct[]; from: Time; until: Time; fee: Fen }
  /** The posted record, for values that only the client interprets. */
  posted: ProductSalesOrder
}

/** The price of one traveller of a kind; negative in a refund. */
export interface Fare {
  type: PassengerType
  quantity: number
  ticket: Fen
  tax: Fen
  service: Fen
  changeFee: Fen
  refundFee: Fen
  /** For all of them. */
  total: Fen
}

export interface Segment {
  /** The flight's place in the journey and its own place in the flight, from 1. */
  direction: number
  place: number
  airline: string
  number: string
  carrier: string
  from: string
  fromTerminal: string
  to: string
  toTerminal: string
  off: Time
  on: Time
  aircraft: string
  cabinClass: string
  cabinCode: string
  stops: string[]
}

export interface Ticket {
  traveller: number
  number: string
}

export interface TrainLeg {
  number: string
  seatClass: string
  from: string
  fromCode: string
  fromCity: string
  to: string
  toCode: string
  toCity: string
  off: Time
  on: Time
  price: Fen
}

export interface Seat {
  traveller: number
  leg: number
  coach: string
  seat: string
}

export interface Stay {
  code: string
  name: string
  address: string
  phone: string
  city: string
  cityName: string
  in: Time
  out: Time
  arrival: Time | null
  rooms: {
    type: string
    breakfasts: number
    window: string
    adults: number
    children: number
    guests: number[]
    nights: { day: string; price: Fen; service: Fen }[]
  }[]
}

export interface Message {
  id: string
  to: string
  /** 1 orders, 3 applications. */
  channel: 1 | 3
  title: string
  text: string
  /** The order's number or the application's id. */
  subject: string
  booker: string
  sent: Time
  read: Time | null
}
