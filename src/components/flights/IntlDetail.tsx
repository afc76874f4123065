/*
 * Lists the flights of a selection one below the other, with a stopover between neighbours. The
 * selection is first split into single flights; each is drawn with its own times, airports and
 * carrier, and the gap to the one before gives the waiting time. The same content then goes into a
 * button or a plain block, depending on whether a tap handler was given.
 */
import { Fragment } from 'react'
import { classes } from '~/components/kit/classes'
import { Stopover } from '~/components/kit/display/Stopover'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { dayOffset, timeOfDay } from '~/services/core/values/dates'
import { joined } from '~/services/core/values/wording'
import { type FlightSelection, flightsOf, type SingleFlight } from '~/services/flights/flightSelection'
import { airlineLogo } from './FlightLine'
import { stayBetween } from './flightTimes'
import styles from './IntlDetail.module.css'

interface IntlDetailProps {
  data: FlightSelection
  /** Called by a tap; makes the whole detail a button. */
  onItemClick?: () => void
  /** A text at the end says that a tap chooses the flight. */
  showArrow?: boolean
  className?: string
}

/** Who really flies, which is not always who sells the seat. */
function carrierOf(flight: SingleFlight) {
  const { OperatingAirline, OperatingAirlineCode, OperatingAirlineName } = flight
  // An empty code falls through just like a missing one, because of || instead of ??. The selling
  // airline stands in last. The name below falls back separately, so code and name need not come
  // from the same field group.
  const code = OperatingAirline || OperatingAirlineCode || flight.MarketingAirline
  return joined('', OperatingAirlineName || flight.MarketingAirlineName, code, flight.FlightNumber)
}

/**
 * The start is the departure of the whole trip, not of this flight, so the day beside a later
 * flight counts from the first departure.
 */
function Flight({ flight, start }: { flight: SingleFlight; start: string }) {
  return (
    <div className={styles.flight}>
      <b className={styles.time}>
        {timeOfDay(flight.DepartureDate)}
        <small>{dayOffset(start, flight.DepartureDate)}</small>
      </b>
      <span className={styles.airport}>
        {flight.Departure.airportNameCn}
        {flight.DepartureTerminal}
      </span>
      <span className={styles.duration}>{flight.TotalFlightTime}</span>
      <dl className={styles.facts}>
        <dt>
          <img className={styles.logo} src={airlineLogo(flight.MarketingAirline)} alt="" />
          实际承运方
        </dt>
        <dd>{carrierOf(flight)}</dd>
        <dt>机型</dt>
        <dd>{flight.Equipment}</dd>
      </dl>
      <b className={styles.time}>{timeOfDay(flight.ArrivalDate)}</b>
      <span className={styles.airport}>
        {flight.Arrival.airportNameCn}
        {flight.ArrivalTerminal}
      </span>
    </div>
  )
}

/** Every flight of a trip abroad, and where travellers change planes. */
export function IntlDetail({ data, onItemClick, showArrow, className }: IntlDetailProps) {
  const flights = flightsOf(data)
  const content = (
    <>
      <div>
        {flights.map((flight, place) => {
          // Undefined for the first flight, where the index is -1, so no stopover stands above it.
          // The wait runs from the earlier arrival to this departure, which needs the flights in
          // travel order.
          const before = flights[place - 1]
          return (
            <Fragment key={flight.DepartureDate}>
              {before && (
                <Stopover>
                  <span>中转{flight.Departure.airportNameCn}</span>
                  <span>中间停留{stayBetween(before.ArrivalDate, flight.DepartureDate)}</span>
                </Stopover>
              )}
              <Flight flight={flight} start={data.DepartureDate} />
            </Fragment>
          )
        })}
      </div>
      {showArrow && (
        <span className={styles.choose}>
          选择
          <Iconfont icon="arrow-right" />
        </span>
      )}
    </>
  )
  if (!onItemClick) return <div className={classes(styles.detail, className)}>{content}</div>
  // The explicit type keeps a tap from submitting a form around it.
  return (
    <button type="button" className={classes(styles.detail, className)} onClick={onItemClick}>
      {content}
    </button>
  )
}
