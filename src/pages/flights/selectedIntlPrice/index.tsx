/*
 * Draws the chosen flights of a trip abroad and, below them, the fares for all of them together.
 * The model is made from the booking and reads its first fares at once; the list follows its
 * state, and each row hands its offer back to be booked or priced. Both the retry and the wish for
 * more fares lead to the same loading method.
 */
import { observer } from 'mobx-react-lite'
import { FlightVoyage } from '~/components/flights/FlightVoyage'
import { CabinItem } from '~/components/flights/fares/CabinItem'
import { CabinList } from '~/components/flights/fares/CabinList'
import { IntlDetail } from '~/components/flights/IntlDetail'
import { legLabel } from '~/components/flights/SelectedFlight'
import { withFlightBooking } from '~/components/flights/withFlightBooking'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Accordion } from '~/components/kit/display/Accordion'
import { Card } from '~/components/kit/display/Card'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { useModel } from '~/components/kit/useModel'
import { weekdayOf } from '~/services/core/values/weekdays'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import type { FlightSelection } from '~/services/flights/flightSelection'
import { SelectedIntlPrice } from './SelectedIntlPrice'
import styles from './selectedIntlPrice.module.css'

/** A chosen flight. Its parts and transfers are folded away, so that the fares stay in sight. */
function ChosenFlight({ flight, leg }: { flight: FlightSelection; leg: string }) {
  // The first ten characters are the date, as in 2026-05-20; the time is cut off before the
  // weekday is worked out.
  const day = flight.DepartureDate.slice(0, 10)
  return (
    <Card>
      <Accordion
        showArrow
        showBorder={false}
        renderHeader={
          <>
            <h2 className={styles.route}>
              <Tag>{leg}</Tag>
              {flight.Departure.cityNameCn}
              <Iconfont icon="arrow-right" />
              {flight.Arrival.cityNameCn}
            </h2>
            <p className={styles.day}>
              {day} {weekdayOf(day)}
              <span>总时长{flight.TotalFlightTime}</span>
            </p>
            <FlightVoyage data={flight} flightType="intl" className={styles.voyage} />
          </>
        }
      >
        <IntlDetail data={flight} className={styles.detail} />
      </Accordion>
    </Card>
  )
}

/**
 * The page of fares. A row can ask for its price only while the agency still has to name the cost
 * of the change; afterwards the handler is gone, and booking goes on with the known cost.
 */
const IntlFares = observer(({ booking }: { booking: FlightBookingHandoff }) => {
  const page = useModel(
    () => new SelectedIntlPrice(booking),
    (made) => made.fares.reload(),
  )
  const { fares } = page
  // The idle state counts as loading too, so the list does not look empty before the first read
  // has begun. More fares are offered only in the ready state.
  return (
    <Page>
      <Navbar>选择舱位</Navbar>
      <Cards>
        {page.flights.map((flight, leg) => (
          <ChosenFlight key={leg} flight={flight} leg={legLabel(leg, booking.param.tripType)} />
        ))}
        <CabinList
          fares={fares}
          shown={fares.rows}
          isLoading={fares.state === 'idle' || fares.state === 'loading'}
          renderRow={(offer) => (
            <CabinItem
              offer={offer}
              isAbroad
              toChange={booking.toChange}
              onBook={() => void page.book(offer)}
              onAskPrice={page.isSilent(offer) ? () => void page.askPrice(offer) : undefined}
            />
          )}
          onRetry={fares.loadMore}
          moreText={fares.state === 'ready' ? '更多舱位' : undefined}
          onMore={fares.loadMore}
        />
      </Cards>
    </Page>
  )
})

export default withFlightBooking('选择舱位', IntlFares)
