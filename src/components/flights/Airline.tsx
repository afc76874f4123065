/*
 * Shows each chosen selection on a card of its own, with the flights it consists of, the stops
 * between them and, where due, the fare. The selection is first split into its flights; these are
 * drawn in order, each looking back at the one before it to tell a connection from a start. The
 * fare block below takes its amounts from the card's selection but hands the whole list to the
 * rules popup.
 */
import { Fragment } from 'react'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Stopover } from '~/components/kit/display/Stopover'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { TripType } from '~/services/codes/flightTrips'
import { amountText, roundToCent } from '~/services/core/values/money'
import { type FlightSelection, flightsOf } from '~/services/flights/flightSelection'
import styles from './Airline.module.css'
import type { FlightType } from './FlightVoyage'
import { RulePopup } from './fares/RulePopup'
import { stayBetween } from './flightTimes'
import { legLabel, SelectedFlight } from './SelectedFlight'

interface AirlineProps {
  flightList?: readonly FlightSelection[]
  /**
   * Decides the wording of the tax, whether the fare is shown once for all cards, and the default
   * of showDescribe, which is why it is destructured before that one.
   */
  flightType?: FlightType
  /**
   * Used only to name a leg by its position, when no label is given.
   */
  tripType?: number
  /** A label in place of the leg's name, such as "新" and "旧" when tickets are changed. */
  leg?: string
  /** The rules are one text, as they always are abroad. */
  showDescribe?: boolean
  /**
   * Goes on every card, as there is no element around them.
   */
  className?: string
}

/** The chosen flights of a booking, each with its fare and what it costs. */
export function Airline({
  flightList = [],
  flightType = 'domestic',
  tripType = TripType.MultiCity,
  leg,
  showDescribe = flightType === 'intl',
  className,
}: AirlineProps) {
  const flights = flightList.map((selection, position) => {
    const parts = flightsOf(selection)
    // What the total holds beyond price and tax: 1130 less 1000 and 100 leaves 30, and a total of
    // 1100 leaves 0, which hides the service fee. Without the rounding, a tiny remainder of the
    // floating-point subtraction could show up as a fee.
    const fee = roundToCent(selection.TotalPrice - selection.Price - selection.Tax)
    // Two selections from abroad show the fare on the second card only, with that selection's own
    // amounts and not a sum. Two domestic ones that are not preferential show it on both.
    return (
      <Card key={position} className={className}>
        {parts.map((flight, place) => {
          // Undefined for the first flight, which therefore gets the leg's label and no stopover.
          // Later flights are preceded by the airport where the former one landed and the time
          // between that landing and their departure.
          const before = parts[place - 1]
          return (
            <Fragment key={flight.DepartureDate}>
              {before && (
                <Stopover>
                  <span>中转地{before.Arrival.airportNameCn}</span>
                  <span>停留：{stayBetween(before.ArrivalDate, flight.DepartureDate)}</span>
                </Stopover>
              )}
              <SelectedFlight
                data={flight}
                flightType={flightType}
                leg={before ? undefined : (leg ?? legLabel(position, tripType))}
              />
            </Fragment>
          )
        })}
        {/* What one fare pays for shows it once, at the end. */}
        {(position === flightList.length - 1 || !(selection.IsPreferential || flightType === 'intl')) && (
          <div className={styles.fare}>
            <div className={styles.rule}>
              {selection.selectedCabin?.CabinName}
              <RulePopup
                data={flightList}
                showDescribe={showDescribe}
                renderContent={
                  <>
                    退改签
                    <Iconfont icon="more-right" />
                  </>
                }
              />
            </div>
            <Price value={selection.TotalPrice} size="medium" />
            <dl className={styles.parts}>
              <dt>票价</dt>
              <dd>¥ {amountText(selection.Price)}</dd>
              <dt>{flightType === 'intl' ? '税费' : '机建+燃油费'}</dt>
              <dd>¥ {amountText(selection.Tax)}</dd>
              {fee > 0 && (
                <>
                  <dt>服务费</dt>
                  <dd>¥ {fee}</dd>
                </>
              )}
            </dl>
          </div>
        )}
      </Card>
    )
  })
  // An empty list draws nothing at all.
  return <>{flights}</>
}
