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
  /** "1": one can queue for it. */
  CanHb: string
}

/** A train between two stations on a day; times are "HH:mm". */
export interface TrainLeftTicket extends SeatCounts, SeatFares {
  train_code: string
  from_station: string
  arrive_station: string
  from_time: string
  arrive_time: string
  /** Readers differ in which names they take for the ends of the ride. */
  start_station: string
  start_time: string
  end_station: string
  end_time: string
  /** In minutes. */
  cost_time: number
  /** "1" when tickets are on sale. */
  canBook: string
  preSaleDateTime: string
  trainSeatDetails: TrainSeat[]
}

export interface TransferLeg extends SeatCounts {
  /** From 1. */
  index: number
  train_code: string
  from_station: string
  arrive_station: string
  end_station: string
}

/** Two trains with a change; times are "YYYY-MM-DD HH:mm:ss". */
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
  legs: TransferLeg[]
}

/** A seat class with its key and the prices of berths. */
export interface TrainSeatOffer extends Omit<TrainSeat, 'CanHb' | 'SeatCnt'> {
  SeatCnt: number
  FQKey: string
  DownPrice: number
  MidPrice: number
  UpPrice: number
  CanHb: 0 | 1
}

export interface TrainDetail {
  train_code: string
  from_station: string
  arrive_station: string
  /** The stations where the train itself sets out and ends. */
  train_pro1: string
  train_pro2: string
  from_date: string
  from_time: string
  arrive_time: string
  cost_time: number
  canBook: string
  preSaleDateTime: string
  trainSeatDetails: TrainSeatOffer[]
}

/** A stop of a train, in words. */
export interface StationStop {
  name: string
  arrtime: string
  starttime: string
  interval: string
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
    result: { return_code: string; train_data?: TrainLeftTicket[] }
  }
  'QelApi.Train.QueryLeftConnectingTicket': {
    /** Pages from 0. */
    request: TrainQuery & { page_index: number }
    result: { return_code: string; has_next_page: boolean; train_data?: TransferItinerary[] }
  }
  'QelApi.Train.QueryLeftTicketByTrainCode': {
    request: TrainQuery & { train_code: string }
    result: { return_code: string; queryKey?: string; serviceTime: string; train_data?: TrainDetail }
  }
  'QelApi.Train.QueryStopStation': {
    request: { train_code: string; fromStation: string; toStation: string }
    result: { return_code: string; train_stationinfo: StationStop[] }
  }
}
