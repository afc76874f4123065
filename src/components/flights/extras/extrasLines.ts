/*
 * Turns a chosen extra or seat into the line by which a traveller's extras are described. The
 * caller supplies the indexes of traveller and flight, since they are not read from the service or
 * seat.
 */
import type { SeatLine, ServiceLine } from '~/components/travellers/extras'
import type { FlightExtra, SeatMapSeat } from '~/services/methods/flights'
import { seatName } from './seatMap'

export const serviceLine = (service: FlightExtra, PassengerIndex: number, FlightIndex: number): ServiceLine => ({
  PassengerIndex,
  ServiceKey: service.ServiceKey,
  Action: 0,
  FlightIndex,
  CurrencyID: 4,
  ServiceTypeName: service.TypeName,
  ServiceTypeCode: service.TypeCode,
  ServiceName: service.Name,
  Remark: service.TypeName,
  Amount: service.TotalAmount,
})

/**
 * Of several seat keys the first is taken. The seat's name goes into the remark, and its row and
 * letter are given separately as well.
 */
export const seatLine = (seat: SeatMapSeat, PassengerIndex: number, FlightIndex: number): SeatLine => ({
  PassengerIndex,
  SeatKey: seat.PassengerSeatKeys?.[0]?.SeatKey ?? '',
  Action: 0,
  FlightIndex,
  CurrencyID: 4,
  Remark: seatName(seat),
  Amount: seat.TotalAmount,
  SeatRowNumber: seat.RowNumber,
  SeatColumnCode: seat.ColumnCode,
})
