/*
 * Draws the page for choosing a round trip, with the flights there and back in two columns. A
 * `DomesticList` made from the booking holds the state; taps, new dates and answers to the policy
 * popup go to its methods, and the observer redraws from what they change. The button stays
 * disabled until the total is above zero, which needs a flight chosen in both columns.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { AgainstPopup } from '~/components/flights/AgainstPopup'
import { PolicyBanner } from '~/components/flights/PolicyBanner'
import { withFlightBooking } from '~/components/flights/withFlightBooking'
import { CalendarItem } from '~/components/kit/calendar/CalendarItem'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { Price } from '~/components/kit/display/Price'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { lazyPart } from '~/components/kit/popups/lazyPart'
import { useModel } from '~/components/kit/useModel'
import type { FlightBookingHandoff } from '~/services/flights/flightHandOff'
import { getSituation } from '~/services/places/getSituation'
import { DomesticItem } from './DomesticItem'
import { DomesticList } from './DomesticList'
import styles from './domesticList.module.css'
import { Equipment } from './Equipment'

// The notice is loaded after the page is drawn: it brings a library that cleans markup from outside.
const Notice = lazyPart(async () => ({ default: (await import('~/components/kit/popups/Notice')).Notice }))

const RoundTrip = observer(({ booking }: { booking: FlightBookingHandoff }) => {
  const page = useModel(
    () => new DomesticList(booking),
    (made) => made.search(),
  )
  const { param, against, getTotalAmount } = page
  const [from, to] = [param.departures[0], param.arrivals[0]]
  // A missing date becomes an empty string, so the calendar is handed two strings in either case.
  const [outbound = '', back = ''] = param.departureDates
  const [situation, setSituation] = useState<string>()
  // `void` keeps the promise from being returned, since React takes an effect's result for its
  // cleanup. New dates copy `param` but keep its `arrivals`, so `to` stays the same object and the
  // text is not asked for again.
  useEffect(() => void getSituation(to?.cityCode).then(setSituation), [to])
  // Returns `stop` itself as the cleanup, so both columns stop searching when the page is left.
  // React calls it without its object, which works because `DomesticList` is made with `autoBind`.
  useEffect(() => page.stop, [page])
  return (
    <Page className={styles.page}>
      <Navbar>
        {from?.cityName} <Iconfont icon="route-arrow" /> {to?.cityName}
      </Navbar>
      <CalendarItem dates={[outbound, back]} onChange={page.setRTDepartureDate} />
      {situation && <Notice content={situation} />}
      {!param.isPrivate && <PolicyBanner travellers={booking.employee} />}
      <Equipment page={page} />
      <div className={styles.columns}>
        <DomesticItem page={page} side="go" />
        <DomesticItem page={page} side="back" />
      </div>
      <Toolbar
        renderContent={
          <>
            <Price value={getTotalAmount} /> 往返含税总价
          </>
        }
        buttonList={[{ text: '下一步', primary: true, disabled: !getTotalAmount, onClick: () => void page.next() }]}
      />
      {against && (
        <AgainstPopup
          data={against.flights}
          breachPolicy={[against.rule]}
          onConfirm={page.answerAgainst}
          onClose={page.closeAgainst}
        />
      )}
    </Page>
  )
})

export default withFlightBooking('国内机票列表', RoundTrip)
