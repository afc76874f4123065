/*
 * Draws the flights chosen so far and the fares of the last one, and passes a tapped fare on to
 * the booking flow. A single `SelectedPrice` holds the state: the observer redraws from its
 * getters, and its bound methods go straight to the list, the tabs and the popup as callbacks.
 * Fares are read when the model is made and again on retry. Once `book` finds flights to take
 * instead, `against` is filled and the popup opens over the page, until an answer or a close
 * empties it.
 */
import { observer } from 'mobx-react-lite'
import { Fragment, useEffect } from 'react'
import { AgainstPopup } from '~/components/flights/AgainstPopup'
import { CabinItem } from '~/components/flights/fares/CabinItem'
import { CabinList } from '~/components/flights/fares/CabinList'
import { stayBetween } from '~/components/flights/flightTimes'
import { SelectedFlight } from '~/components/flights/SelectedFlight'
import { withFlightBooking } from '~/components/flights/withFlightBooking'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Tag } from '~/components/kit/display/Tag'
import { useModel } from '~/components/kit/useModel'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import { type FlightSelection, flightsOf } from '~/services/flights/flightSelection'
import { SelectedPrice } from './SelectedPrice'
import styles from './selectedPrice.module.css'

/**
 * Looked up by trip type, then by leg: type 1 and leg 1 give 回程. Outside the table the label is
 * the leg's number counted from one, so leg 2 is shown as "3".
 */
const legLabels = [['单程'], ['去程', '回程']]

/** A chosen flight; a connection with what lies between its parts. */
function ChosenFlight({ flight, leg }: { flight: FlightSelection; leg: string }) {
  const parts = flightsOf(flight)
  return (
    <Card>
      {parts.map((part, place) => {
        // Missing for the first part, which therefore carries the leg label and no transfer line.
        // Each later part has it the other way round: the stay runs from the arrival of the part
        // before to its own departure.
        const before = parts[place - 1]
        return (
          <Fragment key={part.DepartureDate}>
            {before && (
              <p className={styles.transfer}>
                <Tag tone="amber">转</Tag>
                中转{before.Arrival.cityNameCn} 停留{stayBetween(before.ArrivalDate, part.DepartureDate)}
              </p>
            )}
            <SelectedFlight data={part} shortDate leg={before ? undefined : leg} />
          </Fragment>
        )
      })}
    </Card>
  )
}

const DomesticFares = observer(({ booking }: { booking: FlightBookingHandoff }) => {
  const page = useModel(
    () => new SelectedPrice(booking),
    (made) => made.load(),
  )
  const { against } = page
  // The cleanup ends the polling, which would otherwise go on reading pages every 500 ms after the
  // user has left. `stop` can be returned as it is because the model binds its methods.
  useEffect(() => page.stop, [page])
  return (
    <Page>
      <Navbar>{page.title}</Navbar>
      <Cards>
        {page.flights.map((flight, leg) => (
          <ChosenFlight key={leg} flight={flight} leg={legLabels[booking.param.tripType]?.[leg] ?? String(leg + 1)} />
        ))}
        <CabinList
          fares={page.fares}
          shown={page.shown}
          isLoading={page.isLoading}
          renderRow={(offer) => (
            <CabinItem offer={offer} toChange={booking.toChange} onBook={() => void page.book(offer)} />
          )}
          onRetry={page.load}
          moreText={page.moreText}
          onMore={page.showMore}
        >
          {!page.isLoading && page.tabs.length > 1 && (
            <ButtonBar showText tabs={page.tabs} activeTab={page.activeTab} onTabClick={page.onTabClick} />
          )}
        </CabinList>
      </Cards>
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

export default withFlightBooking('选择舱位', DomesticFares)
