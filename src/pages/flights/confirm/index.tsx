/*
 * Draws the confirmation page from a booking that it creates itself, without any request for data.
 * The same empty booking feeds the booking details and the toolbar, so both show one state. The
 * payment ways are fixed rows, and opening the page is logged once it is on the screen.
 */
import { useEffect, useState } from 'react'
import { BookToolbar } from '~/components/booking/BookToolbar'
import { Airline } from '~/components/flights/Airline'
import { BookInfo } from '~/components/flights/booking/BookInfo'
import { Booking } from '~/components/flights/booking/Booking'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { Form } from '~/components/kit/forms/Form'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { TicketType, TripType } from '~/services/codes/flightTrips'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import styles from './confirm.module.css'

/**
 * The amounts are fixed text and not read from an account. Each icon also serves as the React key
 * of its row, so no two rows may share one.
 */
const payments = [
  { icon: '0xe779', text: '现付' },
  { icon: '0xe77b', text: '月结', subtext: '（ 企业额度剩余: ￥78851.29 ）' },
  { icon: '0xe77a', text: '现金账户', subtext: '（ 账户余额: ￥2188.11)' },
] as const

/** A booking without flights and travellers. */
const emptyBooking = () =>
  new Booking({
    sequence: 0,
    param: {
      tripType: TripType.OneWay,
      ticketType: TicketType.Domestic,
      adultQty: 0,
      childQty: 0,
      isPrivate: false,
      berthType: 'ALL',
      departures: [],
      arrivals: [],
      departureDates: [],
      officeIds: [],
    },
    employee: [],
    toChange: false,
  })

/** Shows what the confirmation of a booking looks like; nothing can be chosen or sent here. */
export default function Confirm() {
  // The function itself is passed, so React calls it for the first render only; calling it here
  // would build a new Booking on every render.
  const [store] = useState(emptyBooking)
  // Wrapped in an arrow because a class cannot be called without new.
  const [form] = useState(() => new Form())
  // The empty dependency list keeps later renders from logging the visit again.
  useEffect(() => {
    QlpTrack('确认资料页')
  }, [])
  // The first payment is drawn as checked by its place alone, so reordering the list changes which
  // one that is.
  return (
    <Page>
      <Navbar>确认资料</Navbar>
      <Cards>
        <Card title="支付方式" rows>
          {payments.map(({ icon, text, ...more }, place) => (
            <CheckItem key={icon} position="right" transparent checked={place === 0}>
              <Iconfont icon={icon} className={styles.icon} />
              {text}
              {'subtext' in more && <small className={styles.subtext}>{more.subtext}</small>}
            </CheckItem>
          ))}
        </Card>
        <Airline />
        <BookInfo store={store} form={form} isEditing={false} />
      </Cards>
      <BookToolbar store={store} />
    </Page>
  )
}
