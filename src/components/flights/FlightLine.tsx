import { classes } from '~/components/kit/classes'
import { settings } from '~/platform/settings'
import type { FlightSelection } from '~/services/flights/flightSelection'
import styles from './FlightLine.module.css'

export const airlineLogo = (airline: string): string => `${settings.airlineLogoHost}${airline}.png`

interface FlightLineProps {
  data: Pick<FlightSelection, 'MarketingAirline' | 'MarketingAirlineName' | 'FlightNumber'>
  /** Texts behind the flight, such as the aircraft and how long it takes. Empty ones are left out. */
  facts?: readonly (string | undefined)[]
  className?: string
}

/** Who flies, and what else is known of the flight, on one grey line. */
export const FlightLine = ({ data, facts = [], className }: FlightLineProps) => (
  <div className={classes(styles.line, className)}>
    <img className={styles.logo} loading="lazy" src={airlineLogo(data.MarketingAirline)} alt="" />
    <span className={styles.flight}>
      {data.MarketingAirlineName}
      {data.MarketingAirline}
      {data.FlightNumber}
    </span>
    {facts.map(
      (fact) =>
        fact && (
          <span key={fact} className={styles.fact}>
            {fact}
          </span>
        ),
    )}
  </div>
)
