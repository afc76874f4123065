/*
 * Checks the order, numbering and filtering of journey rows over one mixed set of journeys. Titles
 * alone are compared, since they show both the number and the kind.
 */
import { expect, test } from 'vitest'
import type { CarTrip, JourneyContent, RequestNoteJourney, RouteTrip, StayTrip } from '~/services/methods/applications'
import { journeyRows } from './journeyRows'

const route = (DepartureName: string, ArrivalName: string) => ({ DepartureName, ArrivalName }) as RouteTrip
const car = (Type: string, DepartureName: string) => ({ Type, DepartureName }) as CarTrip

/**
 * Cars move last, so the order becomes the two flights, the hotel, then the three 'Other'
 * journeys. The one with only a ship takes number 5 but has no row, which is why 4 is followed by
 * 6.
 */
const contents: JourneyContent[] = [
  { Type: 'Other', Other: { Trips: [car('Ship', '大连'), car('Car', '深圳'), car('Car', '广州')] } },
  { Type: 'Air', Air: { Trips: [route('深圳', '北京'), route('北京', '上海'), route('上海', '深圳')] } },
  { Type: 'Hotel', Hotel: { Trips: [{ DistrictName: '北京', RegionName: '朝阳' } as StayTrip] } },
  { Type: 'Other', Other: { Trips: [car('Ship', '大连')] } },
  { Type: 'Air', Air: { Trips: [route('深圳', '西安')] } },
  { Type: 'Other', Other: { Trips: [car('Car', '西安')] } },
]
const journeys = contents.map((JourneyContent, ID): RequestNoteJourney => ({ ID, JourneyContent }))

// The kind is filtered before numbering: cars alone count 1 to 3, and the ship's journey leaves
// out 2.
test.each([
  [
    'by kind, cars last; what is not shown keeps its number',
    undefined,
    true,
    ['行程1：深圳-北京(多程)', '行程2：深圳-西安(单程)', '行程3：酒店', '行程4：用车', '行程6：用车'],
  ],
  [
    'without cars for who may not use them',
    undefined,
    false,
    ['行程1：深圳-北京(多程)', '行程2：深圳-西安(单程)', '行程3：酒店'],
  ],
  ['of one kind', 'Car' as const, true, ['行程1：用车', '行程3：用车']],
  ['of a kind that is not allowed', 'Car' as const, false, []],
])('journeys stand %s', (_, type, canUseCars, titles) => {
  // A deep copy, because comparing the journeys with themselves would hide a change.
  const before = structuredClone(journeys)
  expect(journeyRows(journeys, { type, canUseCars }).map(({ title }) => title)).toEqual(titles)
  // The journeys stay unchanged: a later write sends them as they were read.
  expect(journeys).toEqual(before)
})
