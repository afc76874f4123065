import type { NavigateOptions, PageUrl } from '~/platform/navigation'
import type { TrainBuyWay } from '~/services/codes/trainSeats'
import { HandOff } from '~/services/core/navigation/HandOff'
import type { Day } from '~/services/core/values/dates'
import type { EmployeeProof } from '~/services/methods/account'
import type { EmployeeRecord, PassengerType, ProductConfiguration, ServiceFeeConfig } from '~/services/methods/company'
import type { WithLists } from '~/services/methods/List'
import type { Reason, TrainPolicyRules } from '~/services/methods/policy'
import type { TrainData, TrainLeftTicket, TrainSeatReply } from '~/services/methods/trains'
import type { passengerEditEnums } from '~/services/trains/passengers/passengers'
import { globalData } from './globalData'
import type { TrainChangeOrder } from './userStore'

/** Somebody who travels by train. The passengers of a ticket change have no `PersonCode`, but the last two fields. */
export interface TrainTraveller extends Partial<EmployeeRecord> {
  Type: (typeof passengerEditEnums)[keyof typeof passengerEditEnums]
  PersonName: string
  Proofs: EmployeeProof[]
  PassengerTypeCode?: PassengerType
  PassengerCode?: string
}

/** Whether a seat class breaks the policy, and which rule. */
export interface TrainPolicyVerdict {
  contentStatus: boolean
  contentPolicy?: string
}

/** A seat class as it is offered. */
export interface TrainSeatFare extends TrainPolicyVerdict {
  preSaleDateTime: string
  /** The name of the class. */
  type: string
  /** Tickets left, 21 for plenty. */
  num?: number
  price: number
  /** "1" when the train is on sale. */
  canBook: string
  code: string
  fqKey: string
  downPrice: number
  midPrice: number
  upPrice: number
  /** 1: one can queue for it. */
  canHb: 0 | 1
}

type TicketType = (typeof globalData.ticketTypesEnums)[keyof typeof globalData.ticketTypesEnums]

export interface ChosenSeat extends TrainSeatFare {
  flag: TicketType
}

/** The classes of a journey with a transfer; `price` is that of both. */
interface ChosenPair extends TrainPolicyVerdict, Partial<Pick<TrainSeatFare, 'type' | 'code' | 'canHb'>> {
  price: number
  seat1: TrainSeatFare
  seat2: TrainSeatFare
  flag: TicketType
}

/** One train of a journey with a transfer. */
export interface TransferTrain extends WithLists<TrainData> {
  travel_time: Day
  queryKey?: string
  trainDatas: TrainSeatFare[]
}

/** The transfer between two trains; durations in minutes. */
export interface TransferChange {
  /** Days between departure and arrival. */
  day: number
  cost_time: number
  change_time: number
  mid_start_time: string
  mid_end_time: string
}

export interface TransferDatas {
  mid: TransferChange
  datas: (TransferTrain & { seat: TrainSeatFare })[]
}

/** The fee for each ticket that a way of buying costs. */
export type TrainServiceFee = ServiceFeeConfig & { BuyWay: number }

/** A reason to choose; the one with `ID` 0 takes what the user types as `Content`. */
export interface ReasonEntry extends Reason {
  Content?: string
}

export interface TrainCostCenter {
  CostID?: number
  CostName?: string
  CompanyCode: string
}

/** What is settled on the search page. */
interface TrainSearch {
  from_station: string
  arrive_station: string
  /** The cities of the two stations; the misspellings are part of the names. */
  form_city: string
  arrivel_city: string
  travel_time: Day
  isPrivate: boolean
  employees: TrainTraveller[]
  /** One of these two alone limits the list to its kind of train. */
  ordinaryTrain: boolean
  advancedTrain: boolean
  /** An issued ticket of `changeOrder` is changed. The two fields after that name its train, and who supplied it. */
  isChange: boolean
  changeOrder?: TrainChangeOrder
  changeTrainNumber: string
  gdsCode: string
  /**
   * The application's number and its journey, joined by a dot; the fields down to `end` come from there. A change takes
   * purpose and cost centre from its order.
   */
  recordID: string
  payCompanyCode: string
  customerOrderNr?: string
  isAccompanyingLeader: boolean
  businessPurpose?: string
  costs: TrainCostCenter | null
  minDate: string | null
  maxDate: string | null
  start?: string | null
  end?: string | null
  myChecked: boolean
}

/** What a booking gets when a seat is chosen: either `datas` or `transferDatas`. */
export interface TrainChoice {
  items: ChosenSeat | ChosenPair
  datas?: TrainSeatReply
  transferDatas?: TransferDatas
  /** No ticket can be had now: the order queues for one, or waits for the sale to open. */
  preData?: boolean
  preSaleDateTime?: string
  serviceFeeV2: TrainServiceFee[]
  subProductCategoryID: TrainBuyWay
  /** The rules by which the chosen class was judged, and by which alternate ones are. */
  userPolicy?: TrainPolicyRules
}

/** The wishes for seats or berths on one train. */
export interface BunkSelectionEntry {
  key: string | number
  index: number
  trainCode: string
  seatCode: string
  seatType: string
  mode: 'hardSleeper' | 'softSleeper' | 'business' | 'first' | 'second' | 'seat'
  /** "1A", "2F"; for berths "2上铺" and the like. */
  seats: string[]
  bunks: { lower: number; middle?: number; upper: number } | null
}

/** What else would do for an order that waits for tickets. The booked day, train and class are not among it. */
export interface ReservationAlternateData {
  selectedTravelTime: Day[]
  selectedTrainList: TrainLeftTicket[]
  selectedSeats: { seatName: string; price: number; seatCnt?: number | string; canHb?: number | string }[]
  /** How many minutes before departure the waiting ends. */
  deadlineMinute: number
}

/** What a booking gets on its form. */
interface TrainForm {
  contactPerson: string
  contactMobile: string
  contactEmail: string
  remark: string
  /** Why the user travels, and why they break the policy. */
  business: ReasonEntry
  policy: ReasonEntry
  cost: TrainCostCenter
  bunkSelections: BunkSelectionEntry[]
  reservationAlternateData: ReservationAlternateData
  configures: ProductConfiguration[]
}

/** A train booking as it grows from page to page. */
export type TrainSearchFilter = TrainSearch & Partial<TrainChoice> & Partial<TrainForm>

export const trainHandOff = new HandOff<TrainSearchFilter>(globalData.SEARCHPARAMRS)

/** Opens an address of `routeConfig` with the booking as it stands. */
export const openTrainPage = (
  url: PageUrl,
  booking: TrainSearchFilter,
  navigate?: (options: NavigateOptions) => void,
): Promise<boolean> => trainHandOff.open(url, booking, {}, navigate)
