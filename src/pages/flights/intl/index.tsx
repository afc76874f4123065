import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Navbar } from '~/components/chrome/Navbar'
import { Page } from '~/components/chrome/Page'
import { Accordion } from '~/components/display/Accordion'
import { Card } from '~/components/display/Card'
import { FliterTabBar } from '~/components/filters/FliterTabBar'
import { FlightList } from '~/components/flightSearch/FlightList'
import { filterGroups } from '~/components/flightSearch/flightFilters'
import { priceTab, timeTab } from '~/components/flightSearch/sortTabs'
import { AgainstPopup } from '~/components/flights/AgainstPopup'
import { FlightItem } from '~/components/flights/FlightItem'
import { IntlDetail } from '~/components/flights/IntlDetail'
import { PolicyBanner } from '~/components/flights/PolicyBanner'
import { legLabel, SelectedFlight } from '~/components/flights/SelectedFlight'
import { withFlightBooking } from '~/components/flights/withFlightBooking'
import type { FlightBookingHandoff } from '~/services/flightHandOff'
import type { FlightSelection } from '~/services/flightSelection'
import { IntlFlight } from './IntlFlight'
import styles from './intl.module.css'

const FlightIntl = observer(({ booking }: { booking: FlightBookingHandoff }) => {
  const [page] = useState(() => new IntlFlight(booking))
  // A row that leaves the screen forgets that it was open.
  const [opened] = useState(() => new Set<string>())
  const { results, against } = page
  const { param, employee, toChange } = booking
  useEffect(() => {
    void results.search()
    return results.stop
  }, [results])

  function row(flight: FlightSelection) {
    const { SegmentCode } = flight.Segment
    return (
      <Accordion
        key={SegmentCode}
        className={styles.flight}
        showBorder={false}
        accordion={opened.has(SegmentCode)}
        onChange={(isOpen) => (isOpen ? opened.add(SegmentCode) : opened.delete(SegmentCode))}
        renderHeader={
          <FlightItem data={flight} flightType="intl" hidePrice={toChange} includingTax={results.isTaxIncluded} />
        }
      >
        <IntlDetail data={flight} showArrow className={styles.detail} onItemClick={() => void page.choose(flight)} />
      </Accordion>
    )
  }

  return (
    <Page>
      <Navbar>{page.title}</Navbar>
      {!param.isPrivate && <PolicyBanner travellers={employee} flightType="intl" />}
      {page.earlier.map((flight, leg) => (
        <Card key={leg} className={styles.earlier}>
          <SelectedFlight data={flight} flightType="intl" leg={legLabel(leg, param.tripType)} />
        </Card>
      ))}
      <FlightList results={results} renderRow={row} />
      <FliterTabBar
        condition={filterGroups(results.found)}
        chosen={results.chosen}
        onChange={results.filter}
        tabs={[
          timeTab(results, page.sortBy),
          priceTab(results, page.sortBy),
          {
            title: '直飞优先',
            icon: 'direct-first',
            active: results.orderBy === 'TransferTimes',
            onClick: () => page.sortBy('TransferTimes'),
          },
          {
            title: results.isTaxIncluded ? '含税价' : '不含税价',
            icon: 'without-tax',
            active: page.isTaxMarked,
            onClick: page.toggleTax,
          },
        ]}
      />
      {against && (
        <AgainstPopup
          data={against.flights}
          breachPolicy={against.rules}
          flightType="intl"
          onConfirm={page.answerAgainst}
          onClose={page.closeAgainst}
        />
      )}
    </Page>
  )
})

export default withFlightBooking('国际机票列表', FlightIntl)
