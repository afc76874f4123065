import { type FunctionComponent, useEffect, useState } from 'react'
import { Button } from '~/components/buttons/Button'
import { HOC } from '~/components/chrome/HOC'
import { Navbar } from '~/components/chrome/Navbar'
import { Page } from '~/components/chrome/Page'
import { EmptyState } from '~/components/lists/EmptyState'
import { ListView } from '~/components/lists/ListView'
import { redirectTo } from '~/platform/navigation'
import { type FlightBookingHandoff, readFlightBooking } from '~/services/flightHandOff'
import { QlpTrack } from '~/services/QlpTrack'

/** A page of a flight booking, which needs the record that the page before has left. Without one the search begins anew. */
export const withFlightBooking = (title: string, Content: FunctionComponent<{ booking: FlightBookingHandoff }>) =>
  HOC()(function FlightBookingPage() {
    const [booking, setBooking] = useState<FlightBookingHandoff | 'gone'>()
    useEffect(() => {
      void readFlightBooking().then((record) => setBooking(record ?? 'gone'))
      QlpTrack(title)
    }, [])
    if (booking && booking !== 'gone') return <Content booking={booking} />
    return (
      <Page>
        <Navbar>{title}</Navbar>
        <ListView
          cards
          data={[]}
          renderRow={() => null}
          isLoading={!booking}
          renderEmpty={
            <EmptyState text="行程信息已失效，请重新查询">
              <Button kind="row-second" onClick={() => redirectTo({ url: '/pages/flights/index/index' })}>
                重新查询
              </Button>
            </EmptyState>
          }
        />
      </Page>
    )
  })
