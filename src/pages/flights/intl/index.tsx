/*
 * Draws the list of flights for one leg of a trip abroad. An IntlFlight model is made from the
 * booking and told to search; the list, the sorting bar and the popup about the policy then read
 * from it and call its methods. A tap on the details of an unfolded row chooses the flight, and
 * the model either opens the next page or sets the alternatives that make the popup appear. Notes
 * on the destination are asked for only after drawing, so they do not hold up the flights.
 */
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect } from 'react'
import { AgainstPopup } from '~/components/flights/AgainstPopup'
import { FlightItem } from '~/components/flights/FlightItem'
import { IntlDetail } from '~/components/flights/IntlDetail'
import { PolicyBanner } from '~/components/flights/PolicyBanner'
import { FlightBar } from '~/components/flights/results/FlightBar'
import { FlightList } from '~/components/flights/results/FlightList'
import { priceTab, timeTab } from '~/components/flights/results/sortTabs'
import { legLabel, SelectedFlight } from '~/components/flights/SelectedFlight'
import { withFlightBooking } from '~/components/flights/withFlightBooking'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Accordion } from '~/components/kit/display/Accordion'
import { Card } from '~/components/kit/display/Card'
import type { FilterTab } from '~/components/kit/filters/FliterTabBar'
import { useModel } from '~/components/kit/useModel'
import { afterDrawing } from '~/platform/afterDrawing'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import type { FlightSelection } from '~/services/flights/flightSelection'
import { IntlFlight } from './IntlFlight'
import styles from './intl.module.css'

interface RowProps {
  page: IntlFlight
  flight: FlightSelection
}

/** A row of the list. A tap unfolds the flights of the trip; a tap on these chooses it. */
const Row = observer(({ page, flight }: RowProps) => (
  <Accordion
    className={styles.flight}
    showBorder={false}
    accordion={page.unfolded.has(flight.Segment.SegmentCode)}
    onChange={(isOpen) => page.unfolded[isOpen ? 'add' : 'delete'](flight.Segment.SegmentCode)}
    renderHeader={
      <FlightItem data={flight} flightType="intl" hidePrice={page.isChange} includingTax={page.results.isTaxIncluded} />
    }
  >
    <IntlDetail data={flight} showArrow className={styles.detail} onItemClick={() => void page.choose(flight)} />
  </Accordion>
))

/**
 * The tabs of the sorting bar, worked out from the present state of the model. Its methods can be
 * taken out of it here because the model binds them to itself.
 */
function tabsOf({ results, isChange, isTaxMarked, sortBy, orderByIncludingTax }: IntlFlight): FilterTab[] {
  const { orderBy, isTaxIncluded } = results
  // At the start the model asks for the order by transfers and also marks the tax tab, so a sort
  // and the tax tab can be active together. Sorting by any of these three takes the mark from the
  // tax tab.
  const sorts: FilterTab[] = [
    timeTab(results, sortBy),
    priceTab(results, sortBy),
    {
      title: '直飞优先',
      icon: 'direct-first',
      active: orderBy === 'TransferTimes',
      onClick: () => sortBy('TransferTimes'),
    },
  ]
  // Flights for a change are listed without prices.
  if (isChange) return sorts
  // The title of the tax tab names what the prices show now, not what a tap will bring; the tap
  // switches it over.
  return [
    ...sorts,
    {
      title: isTaxIncluded ? '含税价' : '不含税价',
      icon: 'without-tax',
      active: isTaxMarked,
      onClick: orderByIncludingTax,
    },
  ]
}

const FlightIntl = observer(({ booking }: { booking: FlightBookingHandoff }) => {
  // The search starts on the model that was just made, outside its constructor, so making a model
  // alone asks the backend for nothing.
  const page = useModel(
    () => new IntlFlight(booking),
    (made) => made.results.searchFlight(),
  )
  const { results, against } = page
  const { param, employee } = booking
  // The key keeps the unfolded details with their flight when the list changes its order.
  const row = useCallback(
    (flight: FlightSelection) => <Row key={flight.Segment.SegmentCode} page={page} flight={flight} />,
    [page],
  )
  // The stop function is handed back as the cleanup of the effect, so the search ends when the
  // user leaves the page or the results are replaced.
  useEffect(() => results.search.stop, [results])
  useEffect(() => afterDrawing(() => void page.getSituationList()), [page])

  return (
    <Page>
      <Navbar>{page.title}</Navbar>
      {/* The passengers of an order do not say which policy is theirs. */}
      {!param.isPrivate && !page.isChange && <PolicyBanner travellers={employee} flightType="intl" />}
      {page.earlier.map((flight, leg) => (
        <Card key={leg} className={styles.earlier}>
          <SelectedFlight data={flight} flightType="intl" leg={legLabel(leg, param.tripType)} />
        </Card>
      ))}
      {page.isPricedWhole && <p className={styles.whole}>以下为每位成人的全程价格</p>}
      <FlightList results={results} renderRow={row} />
      <FlightBar results={results} tabs={() => tabsOf(page)} />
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
