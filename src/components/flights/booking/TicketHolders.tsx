import { Card } from '~/components/kit/display/Card'
import type { FlightTraveller } from '~/services/flights/flightHandOff'
import styles from './TicketHolders.module.css'

/** Whose tickets are changed. */
export const TicketHolders = ({ travellers }: { travellers: readonly FlightTraveller[] }) => (
  <Card title="乘机人" rows>
    {travellers.map(({ Name, TicketNr }, place) => (
      <div key={place} className={styles.holder}>
        <span className={styles.name}>{Name}</span>
        <span className={styles.ticket}>票号：{TicketNr}</span>
      </div>
    ))}
  </Card>
)
