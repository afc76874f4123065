import type { PassengerType } from './company'
import type { List, WithLists } from './List'

/** Tickets left and fares by the railway's codes of seat classes; a class that a train does not have is missing. */
type SeatCounts = Partial<
  Record<
    'rz2_num' | 'rz1_num' | 'tdz_num' | 'swz_num' | 'yz_num' | 'yw_num' | 'rw_num' | 'gw_num' | 'wz_num',
    number | string
  >
>
type SeatFares = Partial<
  Record<'rz2' | 'rz1' | 'tdz' | 'swz' | 'yz' | 'yw' | 'ywx' | 'rw' | 'rwx' | 'gw' | 'wz', number | string>
>

/** A seat class of a train. */
export interface TrainSeat {
  SeatName: string
  /** Tickets left, 21 for plenty; missing while the class is not on sale. */
  SeatCnt?: string
  Price: number
  /** "1" when one can queue for the class. */
  CanHb: string
}

/** A train between two stations on a day; times are "HH:mm". */
export interface TrainLeftTicket extends SeatCounts, SeatFares {
  train_code: string
  from_station: string
  arrive_station: string
  from_time: string
  arrive_time: string
  /** The ends of the ride may also stand in these fields, which pages then read first. */
  start_station: string
  start_time: string
  end_station: string
  end_time: string
  /** In minutes. */
  cost_time: number
  /** "1" when tickets are on sale. */
  canBook: string
  preSaleDateTime: string
  trainSeatDetails: List<TrainSeat>
}

export interface TransferLeg extends SeatCounts {
  /** From 1. */
  index: number
  train_code: string
  from_station: string
  arrive_station: string
  end_station: string
}

/** Two trains with a transfer; times are "YYYY-MM-DD HH:mm:ss". */
export interface TransferItinerary {
  from_time: string
  from_station: string
  arrive_time: string
  arrive_station: string
  mid_station: string
  /** Arrival at the change, and departure from there. */
  mid_start_time: string
  mid_end_time: string
  /** In minutes. */
  change_time: number
  cost_time: number
  /** Days between departure and arrival. */
  day: number
  is_same_station: boolean
  legs: List<TransferLeg>
}

/** A seat class with its key and the prices of berths. */
export interface TrainSeatOffer extends Omit<TrainSeat, 'CanHb' | 'SeatCnt'> {
  SeatCnt?: number
  FQKey: string
  DownPrice: number
  MidPrice: number
  UpPrice: number
  CanHb: 0 | 1
}

export interface TrainData {
  train_code: string
  from_station: string
  arrive_station: string
  /** The codes of the two stations. */
  train_pro1: string
  train_pro2: string
  from_date: string
  from_time: string
  arrive_time: string
  cost_time: number
  canBook: string
  preSaleDateTime: string
  trainSeatDetails: List<TrainSeatOffer>
}

/** The answer for one train with its seat classes, once its lists are in place. */
export interface TrainSeatReply {
  return_code: string
  /** The id of this question for prices, which is sent with the order. */
  queryKey?: string
  /** The present time by the backend's clock; some answers spell the field with a capital. */
  serviceTime?: string
  ServiceTime?: string
  train_data: WithLists<TrainData>
}

/** A stop of a train, in words. */
export interface StationStop {
  name: string
  arrtime: string
  starttime: string
  interval: string
}

/** The traveller for whom a ticket is changed or given back. */
interface TicketHolder {
  user_name: string
  user_ids: string
}

export interface TrainChangeRequest {
  /** The key of the new train. */
  queryKey: string
  chooseSeats?: string
  from_station_code: string
  to_station_code: string
  from_station_name: string
  to_station_name: string
  /** The railway's number of the ticket, and our number of its product order. */
  order_id: string
  merchant_order_id: string
  out_ticket_billno: string
  PaymentMethodID: number
  SettlementTypeID: number
  CustomerApproveStatusID: 0 | 13 | 25
  isChangeTo: '0'
  change_train_no: string
  before_change_train_no: string
  /** The first time is written "YYYY-MM-DDTHH:mm", the second "YYYY-MM-DD HH:mm". */
  change_from_time: string
  change_to_time: string
  seat_type: string
  change_seatName: string
  change_seat_type: string
  callbackurl: string
  ticketinfo: (TicketHolder & { old_ticket_no: string })[]
  /** The difference in price of one traveller; `FulltickePrice` is the backend's spelling. */
  ExpenseInfos: {
    PassengerTypeCode: PassengerType
    Qty: number
    TicketPrice: number
    FulltickePrice: number
    OtherFee: 0
    TotalAmount: number
    CurrencyID: 4
  }[]
  PSOPolicy?: object
}

export interface TrainRefundRequest {
  order_id: string | null
  merchant_order_id: string
  refundinfo: (TicketHolder & { bx: 'false'; ticket_type: 0 | 1; id_type: string })[]
  /** The reason why the ticket is given back. */
  comment: string
  TravelPurpose: string
  TravelNatureCode: string
  TrainDetails: { TrainNr: string; DepartureTrainStationName: string; ArrivalTrainStationName: string }[]
  ExpenseInfos: {
    PassengerTypeCode: PassengerType
    Qty: 1
    TicketPrice: number
    ExtraFee: number
    TotalAmount: number
  }[]
}

/** A seat as the railway's supplier holds it. */
export interface SupplierTicket {
  passengerName: string
  coachNo: string
  seatNo: string
  seatName: string
}

interface TrainQuery {
  /** Names of stations or cities. */
  from_station: string
  arrive_station: string
  travel_time: string
  CompanyCode?: string
}

/** Trains and the railway account. `return_code` is "000" when something was found, "001" when nothing was. */
export interface TrainMethods {
  'QelApi.Train.QueryLeftTicket': {
    request: TrainQuery
    result: { return_code?: string; train_data?: List<TrainLeftTicket> }
  }
  'QelApi.Train.QueryLeftConnectingTicket': {
    /** Pages from 0. */
    request: TrainQuery & { page_index: number }
    result: { return_code?: string; has_next_page?: boolean; train_data?: List<TransferItinerary> }
  }
  'QelApi.Train.QueryLeftTicketByTrainCode': {
    request: TrainQuery & { train_code: string }
    result: Partial<Omit<TrainSeatReply, 'train_data'>> & { train_data?: TrainData }
  }
  'QelApi.Train.QueryStopStation': {
    request: { train_code: string; fromStation?: string; toStation?: string }
    result: { return_code?: string; train_stationinfo: List<StationStop> }
  }

  /** Moves issued tickets to another train or class: a product order of its own. */
  'QelApi.Train.ToChange': {
    request: TrainChangeRequest
    result: { return_code: string; new_merchant_order_id: string; new_psoid: number }
  }
  'QelApi.Train.ConfirmChange': {
    request: {
      order_id: string
      new_merchant_order_id: string
      callbackurl: string
      ToChangeInfo?: unknown
      UseStatus: 1
    }
    result: null
  }
  'QelApi.Train.RefundTicketV2': {
    request: TrainRefundRequest
    /** `message` is meant for the user. */
    result: { return_code?: string; message?: string }
  }
  /** The supplier's view of an order, for tickets bought by an agent or through the user's own account; 3: seats held. */
  'QelApi.Train.LT.Agent.AgentQueryOrderDetail': {
    request: { orderId: string }
    result: { bookInfo: { status: number; trainInfos: List<{ trainNo: string; ticketInfos: List<SupplierTicket> }> } }
  }
  'QelApi.Train.LT.Self.LTQueryOrderDetail': {
    request: { orderId: string }
    result: { bookInfo: { status: number; ticketInfos: List<SupplierTicket> } }
  }
}
