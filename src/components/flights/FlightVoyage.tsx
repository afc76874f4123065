/*
 * Draws where a flight leaves and lands with an arrow between the two, and works out what the
 * arrow says. The ends come from the selection as a whole, while a helper looks at its segments to
 * tell a change of planes from a stop or a direct flight. No state is kept, so the result follows
 * from the props alone.
 */
import { classes } from '~/components/kit/classes'
import { JourneyEnds } from '~/components/kit/display/JourneyEnds'
import { Transfer } from '~/components/kit/display/Transfer'
import { dayOffset, timeOfDay } from '~/services/core/values/dates'
import type { FlightSelection, SingleFlight } from '~/services/flights/flightSelection'
import styles from './FlightVoyage.module.css'
import { stayBetween } from './flightTimes'

export type FlightType = 'domestic' | 'intl'

interface FlightVoyageProps {
  /** What `flightsOf` gives also says how long it flies. */
  data: FlightSelection & Partial<Pick<SingleFlight, 'ElapsedTime'>>
  flightType?: FlightType
  /** How long a single flight takes stands under the arrow. */
  showDuration?: boolean
  className?: string
}

/** What lies on the arrow between the two times. */
function wayOf({ data, flightType, showDuration }: FlightVoyageProps) {
  const [first, second, ...others] = data.Segment.ClassAvail.map(({ Flight }) => Flight)
  // Abroad only the number of changes is told, one fewer than the flights: with three, others
  // holds one and the text is 转2次. A single flight has no second, so the text stays undefined.
  if (flightType === 'intl') return { text: second && `转${others.length + 1}次` }
  // Only the first change is described, even where more flights follow.
  if (first && second) {
    return {
      text: '转',
      upper: stayBetween(first.ArrivalDate, second.DepartureDate),
      lower: first.ArrivalInfo.cityNameCn,
    }
  }
  // Just one flight is left here, the only case in which showDuration counts.
  return {
    text: data.StopQuantity > 0 ? '停' : undefined,
    upper: data.StopAirportName,
    lower: showDuration ? data.ElapsedTime : undefined,
  }
}

/** From where to where, and when. */
export function FlightVoyage(props: FlightVoyageProps) {
  const { data, className } = props
  const airport = (name: string, terminal: string) => (
    <span className={styles.airport}>
      <span className={styles.name}>{name}</span>
      {terminal}
    </span>
  )
  return (
    <JourneyEnds
      className={classes(styles.voyage, className)}
      ends={[
        {
          time: timeOfDay(data.DepartureDate),
          place: airport(data.Departure.airportNameCn, data.DepartureTerminal),
        },
        {
          time: timeOfDay(data.ArrivalDate),
          offset: dayOffset(data.DepartureDate, data.ArrivalDate),
          place: airport(data.Arrival.airportNameCn, data.ArrivalTerminal),
        },
      ]}
    >
      <Transfer {...wayOf(props)} />
    </JourneyEnds>
  )
}
