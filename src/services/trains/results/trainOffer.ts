import { explained, mapReply, type Reply, readRows } from '~/services/core/backend/reply'
import { momentOf } from '~/services/core/values/dates'
import type { RequestOf, ResultOf } from '~/services/methods/index'
import type { TrainPolicyRules } from '~/services/methods/policy'
import type { TrainSeatOffer, TrainSeatReply } from '~/services/methods/trains'
import type { TrainPolicyVerdict, TrainSearchFilter, TrainSeatFare } from '~/services/trains/trainBooking'
import { getLocaleNewPolicy, getSeatCodeMapping, readBookingRules } from '~/services/trains/trainPolicy'
import { countOf, readNumber } from './seatCounts'

type Method = 'QelApi.Train.QueryLeftTicketByTrainCode'
export type TrainCodeQuery = RequestOf<Method>

/** One train on one day. */
export interface TrainOffer {
  billing: TrainSeatReply
  /** By how many milliseconds the backend's clock is ahead of the phone's. */
  clockOffset: number
}

/** Takes in the answer for the train that was `asked` for; null when it does not run, or has no classes. */
export function readOffer(reply: Reply<ResultOf<Method>>, asked: TrainCodeQuery): Reply<TrainOffer | null> {
  if (!reply.ok) return explained(reply, '车次查询失败，请重试')
  return mapReply(reply, ({ train_data: train, return_code = '', ...answer }) => {
    const trainSeatDetails = readRows(
      train?.trainSeatDetails,
      (seat): TrainSeatOffer => ({
        ...seat,
        SeatName: seat.SeatName.trim(),
        SeatCnt: countOf(seat.SeatCnt),
        Price: readNumber(seat.Price),
        CanHb: Number(seat.CanHb) === 1 ? 1 : 0,
      }),
    )
    if (return_code !== '000' || !train || trainSeatDetails.length === 0) return null
    const train_data = {
      ...train,
      train_code: train.train_code || asked.train_code,
      from_station: train.from_station || asked.from_station,
      arrive_station: train.arrive_station || asked.arrive_station,
      from_date: train.from_date || asked.travel_time,
      canBook: String(train.canBook),
      trainSeatDetails,
    }
    return {
      billing: { ...answer, return_code, train_data },
      clockOffset: momentOf(answer.serviceTime ?? answer.ServiceTime) - Date.now() || 0,
    }
  })
}

/** The present time by the backend's clock, which goes on while the page is open. */
export const nowOf = ({ clockOffset }: TrainOffer): number => Date.now() + clockOffset

/** The whole minutes until the train leaves; a departure that cannot be read counts as now. */
export function getMinutesToDeparture(offer: TrainOffer): number {
  const { from_date, from_time } = offer.billing.train_data
  return Math.floor((momentOf(`${from_date} ${from_time}`) - nowOf(offer)) / 60_000) || 0
}

/** The terms on which the travellers of a booking buy, whatever the train. */
export interface TrainTerms {
  userPolicy?: TrainPolicyRules
}

/** The classes of a train that have a price, each judged by the policy. */
export function faresOf(
  { billing: { train_data: train } }: TrainOffer,
  { userPolicy }: TrainTerms,
  { isAccompanyingLeader }: TrainSearchFilter,
): TrainSeatFare[] {
  return train.trainSeatDetails
    .filter(({ Price }) => Price >= 0)
    .map((seat) => ({
      preSaleDateTime: train.preSaleDateTime,
      type: seat.SeatName,
      num: seat.SeatCnt,
      price: seat.Price,
      canBook: train.canBook,
      code: getSeatCodeMapping(seat.SeatName).code,
      fqKey: seat.FQKey,
      downPrice: seat.DownPrice,
      midPrice: seat.MidPrice,
      upPrice: seat.UpPrice,
      canHb: seat.CanHb,
      ...getLocaleNewPolicy(userPolicy, seat.SeatName, train.trainSeatDetails, isAccompanyingLeader),
    }))
}

/** Whether a class is shown: some policies hide the classes that break them. */
export const isShownFare = (
  { contentStatus }: TrainPolicyVerdict,
  { userPolicy }: Pick<TrainTerms, 'userPolicy'>,
): boolean => !contentStatus || Number(userPolicy?.NOShowOverCabin) !== 1

/** Reads the terms of a booking. It fails while the policy is not known: nothing may be bought then. */
export async function readTerms(booking: TrainSearchFilter): Promise<Reply<TrainTerms>> {
  const reply = await readBookingRules(booking)
  if (!reply.ok) return explained(reply, '差旅政策获取失败，请重试')
  return mapReply(reply, (userPolicy) => ({ userPolicy }))
}
