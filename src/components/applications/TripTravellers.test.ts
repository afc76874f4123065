/*
 * Checks for whom a trip is booked after a series of taps, and that separate views of a trip share
 * their ticks. The table's cases cover a single traveller, mixed policies and a trip that names
 * nobody.
 */
import { expect, test } from 'vitest'
import type { AccompanyingPerson, RouteTrip } from '~/services/methods/applications'
import { TripTravellers, tripTravellers } from './TripTravellers'

const person = (PersonCode: string, PolicyID?: number): AccompanyingPerson => ({
  PersonCode,
  FullName: PersonCode,
  PolicyID,
})
/**
 * A trip carries its people as JSON text, not as a list.
 */
const trip = (...people: AccompanyingPerson[]) => ({ AccompanyingPerson: JSON.stringify(people) }) as RouteTrip
const participant = (StaffCode: string, PolicyID: number) =>
  ({ StaffCode, UserName: StaffCode, UserCode: '', DisplayOrder: 1, Action: 0, PolicyID }) as const

test.each<[string, TripTravellers, string[], string]>([
  [
    'nobody of several without a tick',
    new TripTravellers(trip(person('A'), person('B')), { Participants: [] }),
    [],
    '',
  ],
  ['the only one without a tick', new TripTravellers(trip(person('A')), { Participants: [] }), [], 'A'],
  [
    'those under the first one’s policy, in their order',
    new TripTravellers(trip(person('A', 1), person('B', 2), person('C', 1)), { Participants: [] }),
    ['C', 'B', 'A'],
    'A,C',
  ],
  [
    'the participants where a trip names nobody',
    new TripTravellers({} as RouteTrip, { Participants: [participant('A', 1), participant('B', 2)] }),
    ['B', 'A'],
    'B',
  ],
])('a trip is booked for %s', (_, travellers, taps, booked) => {
  // Ticks are compared by object identity, so each tap looks up the person in `people`. For C, B,
  // A under policies 1, 2, 1, C is ticked, B is refused and A is added; the result reads 'A,C'
  // because `booked` follows the order of `people`.
  for (const tap of taps) {
    const tapped = travellers.people.find(({ PersonCode }) => PersonCode === tap)
    if (tapped) travellers.toggle(tapped)
  }
  expect(travellers.booked.map(({ PersonCode }) => PersonCode).join()).toBe(booked)
})

test('every view of a trip shares its ticks', () => {
  // Both calls need this same object: the shared ticks are found by the trip's identity, and an
  // equal copy would start without any.
  const shown = trip(person('A'), person('B'))
  const first = tripTravellers(shown, { Participants: [] })
  if (first.people[1]) first.toggle(first.people[1])
  expect(tripTravellers(shown, { Participants: [] }).booked).toHaveLength(1)
})
