/*
 * Lists the trains of an order, and under each its travellers with coach, seat, class and price.
 * Ride turns a trip's times into what TrainNumber displays, while seatsOn matches travellers to
 * the supplier's tickets. A traveller without a ticket is still listed, with the seat and price
 * left blank.
 */
import { Card } from '~/components/kit/display/Card'
import { Tag } from '~/components/kit/display/Tag'
import { TrainNumber } from '~/components/trains/TrainNumber'
import type { Order } from '~/services/afterSales/orderRecord'
import { momentOf, timeOfDay, toDay } from '~/services/core/values/dates'
import { yuan } from '~/services/core/values/money'
import type { TrainTrip } from '~/services/methods/orderSections'
import { type SupplierOrder, seatsOn } from './seats'
import styles from './ticketIssue.module.css'

function Ride({ trip }: { trip: TrainTrip }) {
  // Rounded down to whole minutes: 08:00:00 to 10:15:40 gives 135.
  const minutes = Math.floor((momentOf(trip.ArrivalDate) - momentOf(trip.DepartureDate)) / 60_000)
  // Station names and clock times go in ready to display, but cost_time stays a plain number of
  // minutes.
  const train_data = {
    train_code: trip.TrainNr,
    from_station: trip.DepartureTrainStationName,
    arrive_station: trip.ArrivalTrainStationName,
    from_time: timeOfDay(trip.DepartureDate),
    arrive_time: timeOfDay(trip.ArrivalDate),
    cost_time: minutes,
  }
  // 135 minutes read as 2时15分. The comparison is false for NaN as well as for a negative span, so
  // times that give no usable length leave the duration empty instead of printing NaN.
  return (
    <TrainNumber
      showWeekday
      trainDate={toDay(trip.DepartureDate ?? '')}
      billing={{ train_data }}
      duration={minutes >= 0 ? `${Math.floor(minutes / 60)}时${minutes % 60}分` : ''}
    />
  )
}

/** The trains of an order, each with its travellers and their seats. */
export const OrderedTrains = ({ order, supplier }: { order: Order; supplier?: SupplierOrder }) => (
  <Card rows>
    <p className={styles.number}>订单号: {order.OrderRise.CustomerDocStatusPSOShortNr}</p>
    {order.TrainTrip.map((trip) => (
      <div key={`${trip.PSOID} ${trip.SegmentNr}`} className={styles.trip}>
        <Ride trip={trip} />
        <ul className={styles.travellers}>
          {seatsOn(trip, order, supplier).map(({ traveller, ticket }) => (
            <li key={traveller.ID}>
              <span className={styles.name}>
                {traveller.PassengerName} <Tag>{traveller.PassengerTypeCode === 'CHD' ? '儿童' : '成人'}</Tag>
              </span>
              <b>
                {ticket?.coach} {ticket?.seat}
              </b>
              <small>{traveller.CertNrMIText}</small>
              <small>{ticket && `${ticket.seatClass ?? ''} ${yuan(ticket.amount)}`}</small>
            </li>
          ))}
        </ul>
      </div>
    ))}
  </Card>
)
