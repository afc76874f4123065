/*
 * Checks how extras travel from the airline's answers through FlightServices into a booking, and
 * how BookedExtras drops them again. A fake airline replaces the service calls, and an observable
 * booking lets the reaction of follow run. The first test is one long path from choosing to
 * confirming to a changed traveller, so its steps depend on their order. The others cover answers
 * that fail or never come, and what a store made from an earlier one asks for again.
 */
import { observable } from 'mobx'
import { expect, test, vi } from 'vitest'
import type { ExtrasTraveller, SeatLine, ServiceLine } from '~/components/travellers/extras'
import { answered, unreachable } from '~/services/core/backend/reply'
import type { AskedPassenger, FlightExtra, SeatMapSeat } from '~/services/methods/flights'
import { BookedExtras } from './BookedExtras'
import { FlightServices } from './FlightServices'

/**
 * Both offers share one Name and so fall into one group; LegID joins each to its flight.
 */
const luggage = (LegID: string, TotalAmount: number) =>
  ({
    Name: '20公斤',
    TypeName: '额外行李',
    TypeCode: 'BG',
    LegID,
    TotalAmount,
    ServiceKey: `key ${LegID}`,
  }) as FlightExtra
const seat = (ColumnCode: string) =>
  ({
    ColumnCode,
    RowNumber: 31,
    TotalAmount: 60.1,
    PassengerSeatKeys: [{ SeatKey: `seat ${ColumnCode}` }],
  }) as SeatMapSeat
/**
 * It has no LegID because the seat answer is matched to the flights by position alone.
 */
const leg = { DepartureName: '上海', ArrivalName: '巴黎' }

const airline = {
  getServiceListServing: async ({ Passengers }: { Passengers: AskedPassenger[] }) =>
    answered({
      // The airline names its second flight first, and knows one traveller only.
      Passengers: Passengers.slice(0, 1).map((each) => ({
        ...each,
        ServiceList: [luggage('L2', 300), luggage('L1', 260)],
      })),
      Segments: [{ Legs: [{ ...leg, LegID: 'L1' }] }, { Legs: [{ ...leg, LegID: 'L2' }] }],
    }),
  getSeatMapsServing: async () =>
    answered({
      Segments: [
        {
          Legs: [
            {
              ...leg,
              SeatMap: {
                CabinCompartments: [
                  { FirstRowNumber: 31, LastRowNumber: 31, ColumnCodes: ['A', 'C'], Seats: [seat('A'), seat('C')] },
                ],
              },
            },
          ],
        },
      ],
    }),
}

/**
 * The two use different field names for their names, so both spellings get read.
 */
const travellers = (): ExtrasTraveller[] => [
  { PersonCode: 'P1', PersonLastNameEN: 'CHEN', PersonFirstNameEN: 'SIYUAN' },
  { LastNameEn: 'WANG', FirstNameEn: 'XIAOYU', BirthDay: '2024-12-01' },
]

function bookingOf([employee, child]: ExtrasTraveller[]) {
  const entries = {
    employeeList: employee ? [employee] : [],
    passengers: child ? [child] : [],
    serviceItems: [] as (ServiceLine | SeatLine)[],
  }
  // The reaction tracks this observable copy, not the plain entries above, so changes must go
  // through it.
  return observable({
    flightList: [],
    entries,
    change(values: Partial<typeof entries>) {
      Object.assign(this.entries, values)
    },
  })
}

/**
 * With an earlier store nothing is asked, as the constructor takes over its answers. Otherwise
 * getServiceList also waits for the seats, so both are there on return.
 */
async function chosenServices(earlier?: FlightServices) {
  const services = new FlightServices(earlier, airline)
  if (!earlier) await services.getServiceList([], travellers())
  return services
}

test('the booking gets the lines of all travellers, and each traveller their own', async () => {
  const services = await chosenServices()
  const [first, second] = services.servicePassengers
  const [flight] = services.legs
  const [group] = first?.ServiceList ?? []
  if (!first || !second || !flight || !group) throw new Error('Extras and seats are expected')
  // A traveller missing from the answer still has a record, which keeps the places of all others
  // right.
  expect(second.ServiceList).toEqual([])
  services.choose(group.services, true)
  services.chooseSeat(first, flight, flight.cabins[0]?.rows[0]?.[1])
  // The extras make 260 + 300 = 560; the seat's 60.1 brings the total to 620.1.
  expect([services.amountOf(first), services.amount]).toEqual([560, 620.1])
  expect(services.seatsBeside(second, flight)).toHaveLength(1)

  const booking = bookingOf(travellers())
  const showToast = vi.fn()
  const extras = new BookedExtras(booking, { showToast })
  const stop = extras.follow()
  extras.confirm(services)
  expect(extras.amount).toBe(620.1)
  // A traveller's seats come before their extras, and L1 precedes L2 because the groups are sorted
  // by flight.
  expect(booking.entries.serviceItems).toMatchObject([
    { SeatKey: 'seat C', SeatRowNumber: 31, SeatColumnCode: 'C', FlightIndex: 0, Remark: 'C31' },
    { ServiceKey: 'key L1', FlightIndex: 0, ServiceTypeCode: 'BG', Remark: '额外行李', Amount: 260 },
    { ServiceKey: 'key L2', FlightIndex: 1, PassengerIndex: 0, Action: 0, CurrencyID: 4 },
  ])
  expect(booking.entries.employeeList[0]?.ServiceItem?.ServiceList).toHaveLength(2)
  expect(booking.entries.passengers[0]?.ServiceItem).toMatchObject({ FamilyName: 'WANG', ServiceList: [], Seats: [] })

  // Looking again and going back changes nothing.
  const again = await chosenServices(extras.services)
  // This works on the same service objects, since a later store shares the lists, but it replaces
  // only its own set.
  again.choose(group.services, false)
  expect(extras.services?.chosenOf(group.services)).toHaveLength(2)

  // Kept before the removal, to show that a traveller who has left the booking loses the extras
  // too.
  const [removed] = booking.entries.passengers
  booking.change({ passengers: [] })
  expect([booking.entries.serviceItems, extras.services]).toEqual([[], undefined])
  expect([removed?.ServiceItem, booking.entries.employeeList[0]?.ServiceItem]).toEqual([undefined, undefined])
  expect(showToast.mock.calls).toMatchObject([[{ title: '旅客已变更，请重新选择附加服务' }]])
  stop()
})

// Each row swaps one answer of the airline. Without seats the extras remain on offer; without
// extras the seats are not even asked for.
test.each([
  ['no seat map', { getSeatMapsServing: async () => unreachable }, 'loaded', 2, 0],
  [
    'a flight without a cabin',
    { getSeatMapsServing: async () => answered({ Segments: [{ Legs: [leg] }] }) },
    'loaded',
    2,
    0,
  ],
  ['no answer', { getServiceListServing: async () => unreachable }, 'failed', 0, 0],
])('extras without everything: %s', async (_, broken, state, passengers, legs) => {
  const services = new FlightServices(undefined, { ...airline, ...broken })
  await services.getServiceList([], travellers())
  expect([services.state, services.servicePassengers.length, services.legs.length]).toEqual([state, passengers, legs])
})

test('a seat map that failed, or had not come yet, is asked for again when the extras are opened again', async () => {
  // This promise never settles, so load is not awaited and the state stays at "seats".
  const services = new FlightServices(undefined, { ...airline, getSeatMapsServing: () => new Promise(() => {}) })
  void services.load([], travellers())
  await vi.waitFor(() => expect(services.state).toBe('seats'))
  // A store made from another starts as loaded, here without a seat map, so load asks for the
  // seats alone.
  const failing = new FlightServices(services, { ...airline, getSeatMapsServing: async () => unreachable })
  await failing.load([], travellers())
  expect([failing.state, failing.hasSeatMap, failing.legs.length]).toEqual(['loaded', false, 0])
  // The question for extras would fail here, so the two passengers prove that it was not asked
  // again.
  const again = new FlightServices(failing, { ...airline, getServiceListServing: async () => unreachable })
  await again.load([], travellers())
  expect([again.hasSeatMap, again.legs.length, again.servicePassengers.length]).toEqual([true, 1, 2])
})
