/*
 * Draws the list of flights for one leg of a trip, below the legs already chosen. A
 * `DomesticFlight` made from the booking holds the state, and its `results` feed both the list and
 * the bar that sorts it. A tap on a row goes to `choose`; while `against` is set, a popup offers
 * other flights and hands the answer back to the same object.
 */
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect } from 'react'
import { AgainstPopup } from '~/components/flights/AgainstPopup'
import { FlightItem } from '~/components/flights/FlightItem'
import { PolicyBanner } from '~/components/flights/PolicyBanner'
import { FlightBar } from '~/components/flights/results/FlightBar'
import { FlightList } from '~/components/flights/results/FlightList'
import { priceTab, timeTab } from '~/components/flights/results/sortTabs'
import { SelectedFlight } from '~/components/flights/SelectedFlight'
import { withFlightBooking } from '~/components/flights/withFlightBooking'
import { CalendarFilter } from '~/components/kit/calendar/CalendarFilter'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { StatePicture } from '~/components/kit/lists/StatePicture'
import { useModel } from '~/components/kit/useModel'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import type { FlightSelection } from '~/services/flights/flightSelection'
import { DomesticFlight } from './DomesticFlight'
import styles from './domestic.module.css'

const FlightDomestic = observer(({ booking }: { booking: FlightBookingHandoff }) => {
  const page = useModel(
    () => new DomesticFlight(booking),
    (made) => made.results.searchFlight(),
  )
  // Both are read while drawing, inside the observer, so the popup appears and goes as `against`
  // is set and cleared.
  const { results, against } = page
  // Keeps the same function from one drawing to the next while `page` stays the same, so
  // `FlightList` is not given a new `renderRow` whenever something else on the page changes.
  const row = useCallback((flight: FlightSelection) => <FlightItem data={flight} onItemClick={page.choose} />, [page])
  // The effect does nothing at the start: it only hands React `stop` as its cleanup, to run when
  // the page is left or `results` is replaced. React calls it without its object, so `stop` has to
  // work detached from `results.search`.
  useEffect(() => results.search.stop, [results])
  return (
    <Page>
      <Navbar>{page.title}</Navbar>
      <CalendarFilter date={page.date} {...page.limits} onChange={page.setDepartureDate} />
      {page.hasBanner && <PolicyBanner travellers={booking.employee} />}
      {page.earlier.map(({ leg, flight }) => (
        <Card key={leg} className={styles.earlier}>
          <SelectedFlight data={flight} leg={leg} />
        </Card>
      ))}
      {page.hasOnlyConnections && (
        <div className={styles.connections}>
          <StatePicture picture="search" />
          <p>暂无直飞航班，以下为中转航班</p>
        </div>
      )}
      <FlightList results={results} renderRow={row} />
      <FlightBar results={results} tabs={() => [timeTab(results), priceTab(results)]} />
      {against && (
        <AgainstPopup
          data={against.flights}
          breachPolicy={against.rules}
          onConfirm={page.answerAgainst}
          onClose={page.closeAgainst}
        />
      )}
    </Page>
  )
})

export default withFlightBooking('国内机票列表', FlightDomestic)
