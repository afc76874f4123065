/*
 * Checks with a table of cases how `blocksOf` turns one element into blocks. A case holds its
 * title, a day and time in May 2026, the contents, and the expected blocks with their parts joined
 * by bars.
 */
import { expect, test } from 'vitest'
import { blocksOf, type Intro } from './itinerary'

/**
 * The stay covers two dates, so the same hotel can be tested as a check-in on the 10th and a
 * check-out on the 12th.
 */
const HotelInfo = { HotelCName: '湖畔酒店', CheckInDate: '2026-05-10 14:00:00', CheckOutDate: '2026-05-12 12:00:00' }
const cities = { DepartureCityName: '上海', ArrivalCityName: '杭州' }
const ride = { ...cities, DepartureDate: '2026-05-10 08:00:00', ArrivalDate: '2026-05-10 09:05:00' }
/**
 * The 30 seconds are deliberate: an element at 09:00 must still match this pick-up.
 */
const car = { DisplayName: '轿车', PickUpDate: '2026-05-10 09:00:30', PickUpCityName: '杭州', PickUpLocation: '东站' }

test.each<[string, string, Intro, string[]]>([
  ['a hotel on its first day', '10 09:00', { HotelInfo }, ['酒店|湖畔酒店|14:00 办理入住|约30m']],
  [
    'a train, then the hotel that is left',
    '12 09:00',
    { HotelInfo, TrainInfo: { ...cities, TakeOffDate: ride.DepartureDate, ArrivalDate: ride.ArrivalDate } },
    ['火车|上海->杭州|08:00-09:05', '酒店|湖畔酒店|12:00 办理退房|约30m'],
  ],
  ['a car that is fetched', '10 09:00', { CarRentalInfo: car }, ['租车|轿车|取车地址：杭州 东站|约30m']],
  ['a car on the way', '11 09:00', { CarRentalInfo: car }, ['租车|轿车|约30m']],
  [
    'a ride by rail',
    '10 08:00',
    { TrafficInfo: { ...ride, SubProductCategoryID: 94 } },
    ['火车|上海->杭州|08:00-09:05'],
  ],
  [
    'a ride of no kind',
    '10 08:00',
    { TrafficInfo: { ...ride, SubProductCategoryID: 0 } },
    ['交通|上海->杭州|08:00 - 09:05'],
  ],
  ['a ride of an unknown kind', '10 08:00', { TrafficInfo: { ...ride, SubProductCategoryID: 7 } }, []],
])('%s', (_, time, Intro, shown) => {
  // The category is the same in each case but shows only where a block takes its label from it:
  // the train and the ride with ID 94.
  const blocks = blocksOf({ Date: `2026-05-${time}`, ElementContent: { ProductCategoryCName: '火车', Intro } })
  expect(blocks.map((block) => block.join('|'))).toEqual(shown)
})
