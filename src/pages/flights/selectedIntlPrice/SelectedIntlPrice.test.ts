import { expect, test } from 'vitest'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import type { FareOffer } from '~/services/flights/fareOffers'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import type { CabinFare, FlightSelection } from '~/services/flights/flightSelection'
import type { VerifiedFare } from '~/services/flights/verifyFare'
import { SelectedIntlPrice } from './SelectedIntlPrice'

const flight = (...letters: string[]) =>
  ({
    Segment: { SegmentCode: letters.join(), ClassAvail: letters.map((FlightCOS) => ({ Flight: { FlightCOS } })) },
    BerthList: ['LH', '1E'].map((Agency) => ({
      Agency,
      FQKey: `key ${Agency}`,
      Cabin: 'Q',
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
  selectedFlights: [flight('K', 'L'), flight('M')],
  jobID: 'J1',
} as FlightBookingHandoff

function fares(
  more: Partial<FlightBookingHandoff> = {},
  check?: Reply<VerifiedFare>,
  listed: Reply<FareOffer[]> = answered([]),
) {
  const opened: FlightBookingHandoff[] = []
  const said: string[] = []
  let asked = 0
  const page = new SelectedIntlPrice(
    { ...booking, ...more },
    {
      readFares: async () => listed,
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

test('a change takes the fares that came with its flights; what a silent agency charges is asked once', async () => {
  const { page, opened, asked } = fares({ toChange: true, jobID: undefined })
  await page.fares.reload()
  const find = (agency: string) => page.fares.rows.find(({ fare }) => fare.Agency === agency) as FareOffer
  expect(page.fares.rows.map((offer) => [offer.fare.FlightCOS, page.isSilent(offer)])).toEqual([
    ['K+L+Q', true],
    ['K+L+Q', false],
  ])
  await page.askPrice(find('LH'))
  expect([find('LH').fare.ReissueAmt, page.isSilent(find('LH'))]).toEqual([700, false])
  await page.book(find('LH'))
  await page.book(find('1E'))
  expect(asked()).toBe(1)
  expect(opened.map(({ selectedFlights }) => selectedFlights?.at(-1)?.selectedCabin)).toMatchObject([
    { ReissueAmt: 700, ReissueFee: 200, Rule: '改期规定' },
    { ReissueAmt: 500, Rule: '改期规定' },
  ])
})

test('they are listed too when the backend refuses to name fares without a search', async () => {
  const { page } = fares({ toChange: true, jobID: undefined }, undefined, refused('JobId不能为空'))
  await page.fares.reload()
  expect(page.fares.rows).toHaveLength(2)
})

const verified = (fullFlights: number) =>
  answered({ flights: booking.selectedFlights, fullFlights, RawData: 'asked' } as unknown as VerifiedFare)

test.each([
  ['all seats', verified(0), [], 1],
  ['a flight without seats', verified(1), ['航班部分无位,请重新选择航班'], 0],
  ['no seat on any flight', verified(3), ['航班无可订座位,请重新选择航班'], 0],
  ['a refusal', refused(''), ['抱歉,验价失败,请重新选择航班'], 0],
])('after verification with %s', async (_, check, expected, booked) => {
  const { page, opened, said } = fares({}, check)
  await page.book({ fare: { TicketPricings: [] as unknown } as CabinFare, flights: page.flights })
  expect([said, opened.length]).toEqual([expected, booked])
  for (const record of opened) expect(record).toMatchObject({ RawData: 'asked', sequence: 3 })
})
