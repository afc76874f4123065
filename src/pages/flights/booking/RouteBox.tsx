import { useState } from 'react'
import { Button } from '~/components/buttons/Button'
import { Card } from '~/components/display/Card'
import { Tag } from '~/components/display/Tag'
import type { Booking } from '~/components/flightBooking/Booking'
import { Icon } from '~/components/icons/Icon'
import { FloatLayout } from '~/components/popups/FloatLayout'
import { lazyContent } from '~/components/popups/lazyContent'
import { weekdayOf } from '~/services/weekdays'
import styles from './RouteBox.module.css'

const Airline = lazyContent(async () => ({ default: (await import('~/components/flights/Airline')).Airline }))

const kinds = ['单程', '双程']
const SHOWN = 2

const dayText = (date: string) => `${date.slice(0, 10)} (${weekdayOf(date)})`

/** From where to where, and when; a tap shows the flights. */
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
              <Icon icon="route-arrow" className={styles.arrow} />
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
          <Icon icon="more-right" />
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
