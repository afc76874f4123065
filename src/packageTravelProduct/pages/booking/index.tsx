/*
 * Shows the booking form and its confirmation as one page. Booking builds a TravelProductBooking
 * and lets its isEditing flag pick the title, the way back, the toolbar's action and whether Terms
 * appears. Terms reads the ledgers and approval roles from the store, and keeps a placeholder with
 * a retry in place of whichever card is not ready.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { useUser } from '~/components/account/useUser'
import { BookToolbar } from '~/components/booking/BookToolbar'
import { ApprovalCard } from '~/components/booking/form/ApprovalCard'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { PaymentCard } from '~/components/payments/PaymentCard'
import { withRecord } from '~/components/shell/withRecord'
import { isDoubleTap, keepBackKey } from '~/platform/layers'
import { redirectTo } from '~/platform/navigation'
import { type TravelProductBookingItem, travelProduct } from '~/services/tours/travelProduct'
import { BookInfo } from './BookInfo'
import type { TravelBookingStore } from './TravelBookingStore'
import { TravelProductBooking } from './TravelProductBooking'

/** A card whose content is being loaded, or could not be. */
const Awaited = ({ title, fault, onRetry }: { title: string; fault?: string; onRetry: () => void }) => (
  <Card title={title}>
    {fault ? <FailedState text={fault} onRetry={onRetry} /> : <Skeleton rows={1} avatar={false} action={false} />}
  </Card>
)

/** How the order is paid, and who has to agree. */
const Terms = observer(({ store }: { store: TravelBookingStore }) => {
  // The two cards wait separately: a failed approval rule leaves the payment card usable, and the
  // other way round. While the ledgers are loading, paymentFault is held back so that the skeleton
  // shows instead of an error.
  const { ledgers, roles, paymentMethod, approval } = store
  // The limit is stripped from each option, so the card gets only what is left. Before the ledgers
  // have a value the list is empty.
  const options = ledgers.value?.map(({ limit: _, ...option }) => option) ?? []
  return (
    <>
      {paymentMethod ? (
        <PaymentCard options={options} value={paymentMethod} onChange={store.choosePayment} />
      ) : (
        <Awaited
          title="支付方式"
          fault={ledgers.state === 'loading' ? undefined : store.paymentFault}
          onRetry={ledgers.load}
        />
      )}
      {approval ? (
        <ApprovalCard approval={approval} />
      ) : (
        <Awaited
          title="审批流程"
          fault={roles.state === 'failed' ? '审批流程加载失败' : undefined}
          onRetry={roles.load}
        />
      )}
    </>
  )
})

const Booking = observer(({ booking }: { booking: TravelProductBookingItem }) => {
  const user = useUser()
  const page = useModel(
    () => new TravelProductBooking(booking, user),
    (made) => made.open(),
  )
  const { store, isEditing } = page
  // Runs again on each change of view: the page returns to the top, and while confirming, the back
  // key leads to the form. What keepBackKey returns serves as the effect's cleanup, run when the
  // view changes or the page unmounts.
  useEffect(() => {
    scrollTo(0, 0)
    return isEditing ? undefined : keepBackKey(page.edit)
  }, [page, isEditing])
  return (
    <Page>
      <Navbar onBack={isEditing ? undefined : page.edit}>{isEditing ? '填写资料页' : '确认资料页'}</Navbar>
      <Cards>
        <BookInfo store={store} isEditing={isEditing} />
        {!isEditing && <Terms store={store} />}
      </Cards>
      <BookToolbar
        store={{ getTotalPrice: store.payable, getDetailData: store.priceLines }}
        text={page.saleText}
        isEditing={isEditing}
        // "提交" takes the place of "下一步": the second half of a double tap must not order unseen.
        onSubmit={isEditing ? page.next : () => isDoubleTap() || void page.submit()}
      />
    </Page>
  )
})

export default withRecord(
  '填写资料页',
  {
    // A function, so that the booking is read when the page asks for it and not once when the
    // module loads.
    read: () => travelProduct.read(),
    track: false,
    gone: {
      text: '预订信息已失效，请重新选择产品',
      action: '查看更多产品',
      leave: () => redirectTo({ url: '/packageTravelProduct/pages/index/index' }),
    },
  },
  Booking,
)
