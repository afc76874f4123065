/*
 * Shows flight rows, details and summaries on flights searched for when the page opens. Found does
 * the searching: it takes a route and a function that draws a flight, and calls that function for
 * each result. Samples therefore differ only in route and drawing. Tapping a row in the first
 * sample puts its flight into state held by the page, which opens the policy popup.
 */
import dayjs from 'dayjs'
import { type ReactNode, useEffect, useState } from 'react'
import { AgainstPopup } from '~/components/flights/AgainstPopup'
import { Airline } from '~/components/flights/Airline'
import { FlightItem } from '~/components/flights/FlightItem'
import { FlightNoData } from '~/components/flights/FlightNoData'
import { IntlDetail } from '~/components/flights/IntlDetail'
import { SelectedFlight } from '~/components/flights/SelectedFlight'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { showToast } from '~/platform/overlay'
import { type FoundFlight, foundFlights } from './frame/foundFlights'
import { Sample } from './frame/Sample'

/**
 * Fixed when the module loads, so all the searches on the page ask for the same day.
 */
const day = dayjs().add(30, 'day').format('YYYY-MM-DD')

/** The cheapest flight between two cities, as the backend sells it. */
function Found({ to, kind, children }: { to: string; kind: 'B' | 'A'; children: (flight: FoundFlight) => ReactNode }) {
  // Starts empty, so the hint to sign in shows while the search runs as well as when it finds
  // nothing.
  const [flights, setFlights] = useState<FoundFlight[]>([])
  // children is left out of the dependencies because callers pass a new inline function at each
  // render. Only a new route or kind starts another search, while a fresh children function is
  // used at the next render anyway.
  useEffect(() => void foundFlights('SHA', to, day, kind).then(setFlights), [to, kind])
  return <Cards>{flights.length > 0 ? flights.map(children) : '先在手机上登录'}</Cards>
}

/**
 * The 60 stands as text in Value and again inside Name. Neither is derived from the other here, so
 * change both together.
 */
const rule = { Id: 1, SysKey: 'TimeLowTicket', Value: '60', Name: '航班价格前后60分钟内是最低价' }

export default function Flights() {
  // The tapped flight doubles as the open flag: the popup is mounted while it is set, and both
  // confirming and closing clear it. Both routes of the first sample write to it, so one popup
  // serves them. It receives the same flight twice, which gives its list two entries from a single
  // tap.
  const [against, setAgainst] = useState<FoundFlight>()
  return (
    <>
      <Sample name="FlightItem; a tap opens AgainstPopup" bare>
        <Found to="BJS" kind="B">
          {(flight) => <FlightItem key="item" data={flight} onItemClick={() => setAgainst(flight)} />}
        </Found>
        <Found to="JIQ" kind="B">
          {(flight) => <FlightItem key="item" data={flight} onItemClick={() => setAgainst(flight)} />}
        </Found>
      </Sample>
      <Sample name="FlightItem and IntlDetail" bare>
        <Found to="NYC" kind="A">
          {(flight) => (
            <Card key="item">
              <FlightItem data={flight} flightType="intl" includingTax />
              <IntlDetail data={flight} showArrow onItemClick={() => showToast({ title: flight.FlightNumber })} />
            </Card>
          )}
        </Found>
      </Sample>
      <Sample name="SelectedFlight, Airline" bare>
        <Found to="BJS" kind="B">
          {(flight) => (
            <>
              <SelectedFlight data={flight} leg="去程" showBorder />
              <Airline flightList={[flight]} tripType={0} />
            </>
          )}
        </Found>
        <Found to="JIQ" kind="B">
          {(flight) => <Airline key="airline" flightList={[flight]} leg="新" />}
        </Found>
      </Sample>
      <Sample name="FlightNoData: as the lists show it, isDefault" bare>
        <FlightNoData isDefault={false} />
        <FlightNoData />
      </Sample>
      {against && (
        <AgainstPopup
          data={[against, against]}
          breachPolicy={[rule]}
          onConfirm={() => setAgainst(undefined)}
          onClose={() => setAgainst(undefined)}
        />
      )}
    </>
  )
}
