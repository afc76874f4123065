/*
 * Renders the flight parts of an order from sample data and reads the resulting text, so what is
 * checked is what the user sees and in which order. Each order is loaded into a store first.
 * Rendering happens inside act, so that Preact has finished its updates before the text is read.
 */
import { render } from 'preact'
import { act } from 'preact/test-utils'
import { expect, test } from 'vitest'
import { answered } from '~/services/core/backend/reply'
import type { TicketTrip } from '~/services/methods/orderSections'
import { loaded, sharedFlight, ticket, traveller, trip } from '~tests/orderSamples'
import { signedIn } from '~tests/session'
import { FlightBlock, LatestFollowUp } from './FlightBlock'

test('of two changes to one flight the approver reads whose he decides on, what it alone costs, and the new flight', async () => {
  // Only the change B.1 is routed to U2, who is the viewer; any other goes to U9. So one of the
  // two changes is the viewer's to decide.
  const routing = ({ PSOShortNr = '' }) => ({
    ApproveUserCode: PSOShortNr === 'B.1' ? 'U2' : 'U9',
    IsLatestApprove: true,
  })
  const PSOCustomerApproveRoutingPlanBySONr = (asked: object) => answered({ CusApproveRoutings: [routing(asked)] })
  // The colleague's change is decided, and the flight has its status.
  const [ticket, change] = sharedFlight.TicketTrip ?? []
  const TicketTrip = [
    ticket,
    { ...change, CustomerDocStatusID: 17, TakeOffDate: '2026-06-03 08:00:00' },
  ] as TicketTrip[]
  const { store } = await loaded(
    { ...sharedFlight, TicketTrip },
    { viewer: 'U2', answers: { PSOCustomerApproveRoutingPlanBySONr } },
  )
  const place = document.createElement('div')
  await act(() => render(<LatestFollowUp store={store} />, place))
  expect(place.textContent).toMatch(/^待我审批改签费用：￥830.*\sb改签单号：B\.1/)
  await act(() => render(<FlightBlock store={store} />, place))
  // The new TakeOffDate 2026-06-03 must appear as 06.03 with its weekday, directly followed by the
  // state.
  expect(place.textContent).toMatch(/06\.03 周三待我审批/)
})

test('a flight that got no seat is told of at once and first, though the order was issued', async () => {
  const lost = trip({ MergeNr: 2, PSOID: 'p2', CustomerDocStatusID: 15, CustomerDocStatusCName: '订位失败' })
  const { store } = await loaded({ TicketTrip: [trip(), lost] })
  const place = document.createElement('div')
  await act(() => render(<FlightBlock store={store} />, place))
  // This takes the first article only. The failed flight is second in the input, so it must have
  // been moved ahead.
  expect(place.querySelector('article')?.textContent).toContain('订位失败')
})

test('who travels with colleagues sees their own flight', async () => {
  const record = signedIn()
  // The second flight and the second ticket share these ids. That ties traveller b, who has the
  // signed-in user's code, to flight 1234.
  const other = { MergeNr: 2, PSOID: 'p2' }
  const { store } = await loaded({
    Passenger: [traveller('a'), traveller('b', { PassengerCode: record.EmpCode })],
    TicketTrip: [trip(), trip({ ...other, FlightNr: '1234' })],
    PassengerTicketNumber: [ticket(), ticket({ ...other, PassengerInfoID: 'b' })],
  })
  const place = document.createElement('div')
  await act(() => render(<FlightBlock store={store} />, place))
  // Two flights of which none is lost start folded, so only one is drawn, and it must be the
  // user's own.
  expect(place.textContent).toContain('1234')
})
