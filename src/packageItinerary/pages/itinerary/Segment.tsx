/*
 * Shows one flight as a card: day and route, the two ends, then cabin, facts and travellers. The
 * caller passes the flight together with the one after it, because the city of arrival is read
 * from the flight itself only when showPassengerInfo is set, and otherwise from where the next
 * flight departs. Dates stay strings throughout and are cut or formatted just before they are
 * shown.
 */
import { Fragment } from 'react'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import type { TicketedFlight } from '~/services/afterSales/order/flightView'
import { getCabinClassName } from '~/services/codes/cabins'
import { timeOfDay } from '~/services/core/values/dates'
import { weekdayOf } from '~/services/core/values/weekdays'
import styles from './itinerary.module.css'

/**
 * Cuts the date from the first ten characters: '2026-05-06 12:00:00' with a space as `between`
 * becomes '2026-05-06 ' followed by the weekday. An empty time is returned as it is, so weekdayOf
 * is not asked about it.
 */
const dayOf = (time: string, between: string) => time && time.slice(0, 10) + between + weekdayOf(time)

const End = ({ airport, time }: { airport: string; time: string }) => (
  <p>
    {airport}
    <b>{timeOfDay(time)}</b>
    <small>{dayOf(time, ' ')}</small>
  </p>
)

interface SegmentProps {
  /**
   * Without its showPassengerInfo, `next` has to be passed, or the route ends after the two
   * dashes.
   */
  leg: TicketedFlight
  /** The next flight of the same journey. */
  next?: TicketedFlight
}

/** One flight with its travellers. */
export function Segment({ leg, next }: SegmentProps) {
  // The first flight of a connection names the city where the second ends.
  const arrivalCity = leg.showPassengerInfo ? leg.ArrivalCityName : next?.DepartureCityName
  // A duration such as '2小时5分' is shortened to '2h5m'. PassengerInfoID is the key of a traveller,
  // so it has to be unique within the flight.
  return (
    <Card
      showLine={false}
      title={
        <>
          <Iconfont icon="plane" color="var(--flight)" /> {dayOf(leg.TakeOffDate, '')}
        </>
      }
    >
      <h3 className={styles.route}>
        {leg.DepartureCityName}--{arrivalCity}
        <span>
          {leg.CarrierAirline}
          {leg.FlightNr}
        </span>
      </h3>
      <div className={styles.ends}>
        <End airport={leg.DepartureAirportName} time={leg.TakeOffDate} />
        <Iconfont icon="plane-route" size={24} color="var(--text-3)" />
        <End airport={leg.ArrivalAirportName} time={leg.ArrivalDate} />
      </div>
      <p className={styles.summary}>
        {leg.ElapsedTime && <span>历时 {leg.ElapsedTime.replace('小时', 'h').replace('分', 'm')}</span>}
        <span>
          {getCabinClassName(leg.CabinClass)}
          {leg.CabinCode}
        </span>
        {/* On the second flight of a connection the airport is where the traveller has changed. */}
        <span>{leg.canShowTrip && leg.TransitAirportName ? '经停' : '直飞'}</span>
      </p>
      <Facts
        facts={[
          ['起飞：', [timeOfDay(leg.TakeOffDate), leg.DepartureAirportName].join(' ')],
          [
            '到达：',
            [
              timeOfDay(leg.ArrivalDate),
              leg.ArrivalAirportName,
              leg.ArrivalTerminal && `候机楼:${leg.ArrivalTerminal}`,
            ].join(' '),
          ],
          ['机型：', leg.AirEquipmentType || undefined],
        ]}
      />
      <section className={styles.passengers}>
        <h3>旅客信息</h3>
        {leg.Passenger.map(({ PassengerInfoID, PassengerName, TicketNrDisplay }) => (
          <Fragment key={PassengerInfoID}>
            <p>姓名：{PassengerName}</p>
            <p>票号：{TicketNrDisplay}</p>
          </Fragment>
        ))}
      </section>
    </Card>
  )
}
