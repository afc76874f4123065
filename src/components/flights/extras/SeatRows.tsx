/*
 * Lists the flights of one traveller with the seat chosen on each, and opens the seat map of a
 * flight on demand. The seats are not kept here: the rows read them from the services object
 * through `seatOf`, and a confirmed choice goes back to it through `chooseSeat`. The only local
 * state is the flight whose map is open.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { amountText } from '~/services/core/values/money'
import type { FlightServices, SeatMapLeg, ServicePassenger } from './FlightServices'
import { RouteName } from './RouteName'
import styles from './SeatRows.module.css'
import { SelectSeat } from './SelectSeat'
import { seatName } from './seatMap'

interface SeatRowsProps {
  services: FlightServices
  passenger: ServicePassenger
}

/** The seats of one traveller, a row for each flight. */
export const SeatRows = observer(({ services, passenger }: SeatRowsProps) => {
  // Holds the leg itself and not a flag, so one state says both that the map is open and for which
  // flight.
  const [open, setOpen] = useState<SeatMapLeg>()
  return (
    <div className={styles.seats}>
      <p className={styles.hint}>选择服务，提前选座，舒适出行</p>
      {services.legs.map((leg) => {
        const seat = services.seatOf(passenger, leg)
        return (
          <div key={leg.FlightIndex} className={styles.leg}>
            <div>
              <RouteName leg={leg} />
              {seat && (
                <div className={styles.seat}>
                  已选:{seatName(seat)} <span>¥{amountText(seat.TotalAmount)}</span>
                </div>
              )}
            </div>
            <Button kind={seat ? 'row-second' : 'row'} onClick={() => setOpen(leg)}>
              {seat ? '修改' : '去选座'}
            </Button>
          </div>
        )
      })}
      {open && (
        <SelectSeat
          leg={open}
          seat={services.seatOf(passenger, open)}
          taken={services.seatsBeside(passenger, open)}
          onBack={() => setOpen(undefined)}
          onConfirm={(seat) => {
            // `seat` is undefined when the traveller has deselected theirs, and is passed on like
            // that, so confirming can also mean no seat.
            services.chooseSeat(passenger, open, seat)
            setOpen(undefined)
          }}
        />
      )}
    </div>
  )
})
