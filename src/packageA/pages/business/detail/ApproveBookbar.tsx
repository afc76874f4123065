/*
 * Puts a bar with the kinds of booking at the foot of an application, and a popup above it for the
 * kind in `opened`. `choose` either opens that popup or books straight away.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Bookbar, type BookbarTab, bookbarTabs } from '~/components/applications/Bookbar'
import { ItineraryDetails } from '~/components/applications/ItineraryDetails'
import { TripOrderList } from '~/components/applications/TripOrderList'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { NoData } from '~/components/kit/lists/NoData'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { bookingTripByDefault } from '~/services/applications/bookingTripByDefault'
import type { PagedList } from '~/services/core/async/PagedList'
import { hasRight } from '~/services/core/session/permissions'
import type { RequestNote } from '~/services/methods/applications'
import type { SalesOrder } from '~/services/methods/orders'
import styles from './detail.module.css'

interface ApproveBookbarProps {
  detail: RequestNote
  tripOrders?: PagedList<SalesOrder>
  /** The tab that is chosen as soon as the page opens. */
  type?: string
}

/**
 * Books the journeys of an approved application. Of each kind that is the user's first journey for all its travellers;
 * with the right to it, users choose journey and travellers.
 */
export const ApproveBookbar = observer(function ApproveBookbar({ detail, tripOrders, type }: ApproveBookbarProps) {
  const [opened, setOpened] = useState<BookbarTab>()

  // The orders open for everyone, since that tab only lists them. Without the right, another kind
  // books at once, with no popup and without waiting for the result.
  function choose(tab: BookbarTab): void {
    if (tab.type === 'Order' || hasRight('BusinessTripOrder_PersonAndTripRedirect')) setOpened(tab)
    else void bookingTripByDefault(detail, { type: tab.type })
  }
  // Runs once, after the first render, so a later change of `type` has no effect. A missing or
  // unknown type matches no tab and leaves the popup closed.
  useEffect(() => {
    const tab = bookbarTabs().find((each) => each.type === type)
    if (tab) choose(tab)
  }, [])

  // The key mounts ItineraryDetails afresh for each kind, so what it holds for one kind doesn't
  // carry over to the next.
  return (
    <BottomBar>
      <Bookbar onChange={choose} />
      {opened && (
        <FloatLayout
          halfPopup
          title={opened.title}
          onClose={() => setOpened(undefined)}
          renderFooter={
            <BottomBar>
              <Bookbar type={opened.type} onChange={setOpened} />
            </BottomBar>
          }
        >
          {opened.type !== 'Order' ? (
            <ItineraryDetails key={opened.type} detail={detail} type={opened.type} isReserved />
          ) : (
            <div className={styles.orders}>{tripOrders ? <TripOrderList list={tripOrders} /> : <NoData />}</div>
          )}
        </FloatLayout>
      )}
    </BottomBar>
  )
})
