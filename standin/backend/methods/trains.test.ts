/*
 * Searches trains by request and checks that the answers agree with each other: the list with the
 * detail and the stops of a train, the state of sale with the day, and transfers with their own
 * times. The days asked for are fixed dates, so the results depend on the present of the visited
 * world.
 */
import { beforeEach, expect, test } from 'vitest'
import { readTime } from '../values/clock'
import { visit } from '../visit'

/**
 * The first visit gives `ask` its type; `beforeEach` replaces it, so that each test starts from a
 * new visit.
 */
let { ask } = visit()

beforeEach(() => {
  ;({ ask } = visit())
})

/**
 * An answer without trains has no `train_data`, which becomes an empty list here.
 */
const search = (from_station: string, arrive_station: string, travel_time: string) =>
  ask('QelApi.Train.QueryLeftTicket', { from_station, arrive_station, travel_time }).train_data ?? []

test('a train of the list has the same fares, seats and stops wherever it is asked for', () => {
  const trains = search('北京', '上海', '2026-05-12')
  expect(trains.length).toBeGreaterThan(20)
  for (const train of trains.slice(0, 12)) {
    const { train_data, queryKey } = ask('QelApi.Train.QueryLeftTicketByTrainCode', {
      train_code: train.train_code,
      from_station: train.from_station,
      arrive_station: train.arrive_station,
      travel_time: '2026-05-12',
    })
    expect(queryKey).toContain(train.train_code)
    expect(train_data?.from_time).toBe(train.from_time)
    // The count is turned into text on the side of the detail only, because the list already gives
    // it as text.
    expect(
      train_data?.trainSeatDetails.map(({ SeatName, Price, SeatCnt }) => [SeatName, Price, String(SeatCnt)]),
    ).toEqual(train.trainSeatDetails.map(({ SeatName, Price, SeatCnt }) => [SeatName, Price, SeatCnt]))
    const { train_stationinfo } = ask('QelApi.Train.QueryStopStation', {
      train_code: train.train_code,
      fromStation: train.from_station,
      toStation: train.arrive_station,
    })
    // The stops cover the train's run, so the two stations of the search are picked out by name:
    // departure is compared at the first, arrival at the second.
    expect(train_stationinfo.find(({ name }) => name === train.from_station)?.starttime).toBe(train.from_time)
    expect(train_stationinfo.find(({ name }) => name === train.arrive_station)?.arrtime).toBe(train.arrive_time)
  }
  // Some class is sold out and some can be waited for, so that both can be seen.
  const seats = trains.flatMap(({ trainSeatDetails }) => trainSeatDetails)
  expect(seats.some(({ SeatCnt, CanHb }) => SeatCnt === '0' && CanHb === '1')).toBe(true)
  expect(seats.some(({ SeatCnt }) => SeatCnt === '21')).toBe(true)
})

test.each([
  ['on sale', '2026-05-20', '1', true],
  ['before the sale', '2026-06-20', '0', false],
])('tickets %s', (_, day, canBook, hasCount) => {
  const [train] = search('杭州', '南京', day)
  expect(train?.canBook).toBe(canBook)
  // Before the sale the seat classes are still listed, but without a count.
  expect(train?.trainSeatDetails[0]?.SeatCnt !== undefined).toBe(hasCount)
})

test('where no train goes through one changes, and has the time for it', () => {
  expect(search('哈尔滨', '昆明', '2026-05-12')).toEqual([])
  // Pages count from 0. Four of them reach the end here, and a page past the end has no
  // `train_data`.
  const pages = [0, 1, 2, 3].map((page_index) =>
    ask('QelApi.Train.QueryLeftConnectingTicket', {
      from_station: '哈尔滨',
      arrive_station: '广州',
      travel_time: '2026-05-12',
      page_index,
    }),
  )
  const journeys = pages.flatMap(({ train_data }) => train_data ?? [])
  expect(journeys.length).toBeGreaterThan(3)
  expect(pages.at(-1)?.has_next_page).toBe(false)
  for (const { change_time, mid_start_time, mid_end_time, legs, cost_time } of journeys) {
    // The change is in minutes and the times are in milliseconds: 25 minutes must be 1500000
    // between arrival and the next departure.
    expect(readTime(mid_end_time) - readTime(mid_start_time)).toBe(change_time * 60_000)
    expect(change_time).toBeGreaterThanOrEqual(15)
    expect(cost_time).toBeGreaterThan(change_time)
    expect(legs).toHaveLength(2)
  }
})
