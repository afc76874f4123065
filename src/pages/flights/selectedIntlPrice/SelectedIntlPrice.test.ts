import { expect, test } from 'vitest'
import { answered, type Reply, refused, unreachable } from '~/services/core/backend/reply'
import type { FareOffer } from '~/services/flights/fareOffers'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import type { CabinFare, FlightSelection } from '~/services/flights/flightSelection'
import type { VerifiedFare } from '~/services/flights/verifyFare'
import { SelectedIntlPrice } from './SelectedIntlPrice'

/**
 * One class letter for each part of the flight, and two fares, Q and Y, whose change costs 500
 * until an agency says otherwise.
 */
const flight = (AgencyCode: string, ...letters: string[]) =>
  ({
    AgencyCode,
    Segment: { SegmentCode: letters.join(), ClassAvail: letters.map((FlightCOS) => ({ Flight: { FlightCOS } })) },
    BerthList: ['Q', 'Y'].map((Cabin) => ({
      FQKey: `key ${Cabin}`,
      Cabin,
      BasePrice: 3000,
      Tax: 400,
      ReissueAmt: 500,
      TicketPricings: [] as unknown,
    })),
  }) as FlightSelection

const booking = {
  sequence: 2,
  param: { departureDates: ['2026-05-20', '2026-05-27'], isPrivate: false, ticketType: 1 },
  toChange: false,
  selectedFlights: [flight('1E', 'K', 'L'), flight('QLA', 'M')],
  jobID: 'J1',
} as FlightBookingHandoff

/**
 * The dialogs push their text first and then answer: a notice with true, a modal with false, so
 * the page never goes back in these tests.
 */
function fares(more: Partial<FlightBookingHandoff> = {}, check?: Reply<VerifiedFare>) {
  const opened: FlightBookingHandoff[] = []
  const said: string[] = []
  let asked = 0
  const page = new SelectedIntlPrice(
    { ...booking, ...more },
    {
      readFares: async () => unreachable,
      allowsBreach: async () => true,
      checkFare: async () => check,
      acceptsPrice: async () => true,
      verifyAirReshopServing: async ({ ChangeFQKey }) => {
        asked++
        return answered({ ChangeFQKey, Details: [{ ReissueAmt: 700, ReissueFee: 200, DifferFare: 500 }] })
      },
      rulesOfFare: async () => ({ Rule: '改期规定' }),
      openFlightPage: async (_, record) => opened.push(record) > 0,
      showNotice: async (content) => said.push(content) > 0,
      showModal: async ({ content }) => said.push(content) < 0,
      navigateBack: () => {},
    },
  )
  return { page, opened, said, asked: () => asked }
}

test.each([
  ['LH', true, [700, 500], 1],
  ['1E', false, [500, 500], 0],
])(
  'a change takes the fares that came with its flights; %s says only when asked what it charges: %s',
  async (agency, isSilent, charges, questions) => {
    const selectedFlights = [flight('QLA', 'K', 'L'), flight(agency, 'M')]
    const { page, opened, asked } = fares({ toChange: true, jobID: undefined, selectedFlights })
    await page.fares.reload()
    const row = (place: number) => page.fares.rows[place] as FareOffer
    // The first flight has the classes K and L, and the last one is sold in Q or Y, so each fare
    // names the classes of all parts.
    expect(page.fares.rows.map(({ fare }) => fare.FlightCOS)).toEqual(['K+L+Q', 'K+L+Y'])
    expect(page.isSilent(row(0))).toBe(isSilent)
    // LH is asked and raises the first fare from 500 to 700, while the second keeps 500. 1E is not
    // asked, so both stay.
    await page.askPrice(row(0))
    expect(page.fares.rows.map(({ fare }) => fare.ReissueAmt)).toEqual(charges)
    await page.book(row(0))
    // Booking goes through the same question again, yet the count stays at 1, because the revised
    // row already carries its cost.
    expect(asked()).toBe(questions)
    // The trip is ordered where its last flight is sold.
    expect(opened[0]?.selectedFlights).toMatchObject([{ AgencyCode: agency }, { AgencyCode: agency }])
    expect(opened[0]?.selectedFlights?.at(-1)?.selectedCabin).toMatchObject({
      ReissueAmt: charges[0],
      Rule: '改期规定',
    })
  },
)

const verified = (fullFlights: number) =>
  answered({ flights: booking.selectedFlights, fullFlights, RawData: 'asked' } as unknown as VerifiedFare)

// The two flights have 2 + 1 = 3 parts. One full part gives the text for some flights, three give
// the text for all.
test.each([
  ['all seats', verified(0), [], 1],
  ['a flight without seats', verified(1), ['航班部分无位,请重新选择航班'], 0],
  ['no seat on any flight', verified(3), ['航班无可订座位,请重新选择航班'], 0],
  ['a refusal', refused(''), ['抱歉,验价失败,请重新选择航班'], 0],
])('after verification with %s', async (_, check, expected, booked) => {
  const { page, opened, said } = fares({}, check)
  await page.book({ fare: { TicketPricings: [] as unknown } as CabinFare, flights: page.flights })
  expect([said, opened.length]).toEqual([expected, booked])
  // The sequence goes up from 2 to 3, and the raw data of the verification travels with the
  // record.
  for (const record of opened) expect(record).toMatchObject({ RawData: 'asked', sequence: 3 })
})
