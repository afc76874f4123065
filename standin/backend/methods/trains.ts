/*
 * Answers the searches for trains: direct ones, journeys with a change, a single train and its
 * stops. The offers are worked out from the stations, the day and the world's present, and the
 * views shape them; nothing is stored here. An empty search is answered with code 001, a found one
 * with 000.
 */
import type { StationStop } from '~/services/methods/trains'
import { findTrain, type Stop } from '../offers/timetable'
import { trainNamed, trainsBetween, transfersBetween } from '../offers/trains'
import { chinaTime } from '../values/clock'
import { rideKey, toItinerary, toLeftTicket, toTrainDetail } from '../views/train'
import { answer } from './answer'

answer('QelApi.Train.QueryLeftTicket', ({ from_station, arrive_station, travel_time }, { world, ok }) => {
  const trains = trainsBetween(from_station, arrive_station, travel_time, world.now)
  if (trains.length === 0) return ok({ return_code: '001' })
  return ok({ return_code: '000', train_data: trains.map((train) => toLeftTicket(train, world.now)) })
})

const TRANSFERS_A_PAGE = 15

answer('QelApi.Train.QueryLeftConnectingTicket', (request, { world, ok }) => {
  const { from_station, arrive_station, travel_time, page_index } = request
  const transfers = transfersBetween(from_station, arrive_station, travel_time, world.now)
  // `page_index` counts from 0: page 1 starts at 15 and ends before 30. With 31 transfers it still
  // announces a next page, with 30 it does not.
  const start = Number(page_index) * TRANSFERS_A_PAGE
  const page = transfers.slice(start, start + TRANSFERS_A_PAGE)
  // Covers both a search without transfers and a page past the last one.
  if (page.length === 0) return ok({ return_code: '001', has_next_page: false })
  return ok({
    return_code: '000',
    has_next_page: transfers.length > start + TRANSFERS_A_PAGE,
    train_data: page.map(toItinerary),
  })
})

// Looks up one train between two stations and hands out `queryKey`, by which a change of ticket
// names the train later. The service time is given even when the train is not found.
answer('QelApi.Train.QueryLeftTicketByTrainCode', (request, { world, ok }) => {
  const { train_code, from_station, arrive_station, travel_time } = request
  const train = trainNamed(train_code, from_station, arrive_station, travel_time, world.now)
  const serviceTime = chinaTime(world.now)
  if (!train) return ok({ return_code: '001', serviceTime })
  return ok({
    return_code: '000',
    queryKey: rideKey(train),
    serviceTime,
    train_data: toTrainDetail(train, world.now),
  })
})

/**
 * Minutes may run past midnight, so whole days are cut off: 1510 becomes 70, shown as 01:10. The
 * minutes need no such step, as a day is a whole number of hours.
 */
const clock = (minutes: number) =>
  `${String(Math.floor((minutes % 1440) / 60)).padStart(2, '0')}:${String(minutes % 60).padStart(2, '0')}`

/**
 * A train does not arrive at its first stop or leave its last, so these times and the stay there
 * are dashes. In between, the stay is departure less arrival.
 */
function toStop({ station, arrives, leaves }: Stop, place: number, stops: Stop[]): StationStop {
  const [isFirst, isLast] = [place === 0, place === stops.length - 1]
  return {
    name: station,
    arrtime: isFirst ? '----' : clock(arrives),
    starttime: isLast ? '----' : clock(leaves),
    interval: isFirst || isLast ? '----' : `${leaves - arrives}分钟`,
  }
}

// The stops of the whole run are given, whichever stations were asked for. An unknown train is
// refused here and not answered with a code.
answer('QelApi.Train.QueryStopStation', ({ train_code }, { ok, refuse }) => {
  const train = findTrain(train_code)
  if (!train) return refuse('暂无该车次的时刻信息')
  return ok({ return_code: '000', train_stationinfo: train.stops.map(toStop) })
})
