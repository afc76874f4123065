import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useState } from 'react'
import { CalendarFilter } from '~/components/calendar/CalendarFilter'
import { Navbar } from '~/components/chrome/Navbar'
import { Page } from '~/components/chrome/Page'
import { Card } from '~/components/display/Card'
import { FlightBar } from '~/components/flightSearch/FlightBar'
import { FlightList } from '~/components/flightSearch/FlightList'
import { priceTab, timeTab } from '~/components/flightSearch/sortTabs'
import { AgainstPopup } from '~/components/flights/AgainstPopup'
import { FlightItem } from '~/components/flights/FlightItem'
import { PolicyBanner } from '~/components/flights/PolicyBanner'
import { SelectedFlight } from '~/components/flights/SelectedFlight'
import { withFlightBooking } from '~/components/flights/withFlightBooking'
import type { FlightBookingHandoff } from '~/services/flightHandOff'
import type { FlightSelection } from '~/services/flightSelection'
import { DomesticFlight } from './DomesticFlight'
import styles from './domestic.module.css'

const FlightDomestic = observer(({ booking }: { booking: FlightBookingHandoff }) => {
  const [page] = useState(() => new DomesticFlight(booking))
  const { results, against } = page
  const row = useCallback((flight: FlightSelection) => <FlightItem data={flight} onItemClick={page.choose} />, [page])
  useEffect(() => {
    void results.search()
    return results.stop
  }, [results])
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
      {page.hasOnlyConnections && <p className={styles.connections}>暂无直飞航班，以下为中转航班</p>}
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
