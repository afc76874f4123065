/*
 * Shows a short summary of the booked trip and, on request, its flights in a popup. Everything
 * shown is read from the booking; the only state held here is whether the popup is open. The popup
 * is mounted while that flag is set, and closing it clears the flag.
 */
import { useState } from 'react'
import type { Booking } from '~/components/flights/booking/Booking'
import { Button } from '~/components/kit/buttons/Button'
import { Card } from '~/components/kit/display/Card'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { lazyContent } from '~/components/kit/popups/lazyContent'
import { weekdayOf } from '~/services/core/values/weekdays'
import styles from './RouteBox.module.css'

/**
 * The import gives a named export, so it is wrapped as a default one for lazyContent.
 */
const Airline = lazyContent(async () => ({ default: (await import('~/components/flights/Airline')).Airline }))

/**
 * Looked up by the number of flights less one: one flight gives 单程, two give 双程. Three or more
 * fall outside the list and become 多程.
 */
const kinds = ['单程', '双程']
const SHOWN = 2

/**
 * Cuts the time off, so "2027-03-18 08:00:00" starts as "2027-03-18", followed by its weekday in
 * brackets.
 */
const dayText = (date: string) => `${date.slice(0, 10)} (${weekdayOf(date)})`

/** The cities and days of the trip; a tap shows its flights. */
export function RouteBox({ booking }: { booking: Booking }) {
  const [isOpen, setOpen] = useState(false)
  const { flightList: flights, isDomestic, tripType } = booking
  return (
    <Card>
      <div className={styles.box}>
        <div className={styles.trip}>
          <Tag>{kinds[flights.length - 1] ?? '多程'}</Tag>
          {flights.slice(0, SHOWN).map(({ Departure, Arrival }, leg) => (
            <p key={leg} className={styles.route}>
              <b>{Departure.cityNameCn}</b>
              <Iconfont icon="route-arrow" className={styles.arrow} />
              <b>{Arrival.cityNameCn}</b>
            </p>
          ))}
          <p className={styles.dates}>
            {flights
              .slice(0, SHOWN)
              .map(({ DepartureDate }) => dayText(DepartureDate))
              .join(' | ')}
            {flights.length > SHOWN && ' …'}
          </p>
        </div>
        <Button kind="link" onClick={() => setOpen(true)}>
          详情
          <Iconfont icon="more-right" />
        </Button>
      </div>
      {isOpen && (
        <FloatLayout defaultPopup title="航班详情" onClose={() => setOpen(false)}>
          <Airline
            flightList={flights}
            flightType={isDomestic ? 'domestic' : 'intl'}
            tripType={tripType}
            className={styles.flight}
          />
        </FloatLayout>
      )}
    </Card>
  )
}
