/*
 * Shows one business-trip application, with a toolbar for deciding on it and a bar for booking
 * under it where the user may do so. The id comes from the page's query; the store made for it
 * reads the record and is read again when the page is shown anew. The record and its approval
 * steps load and fail separately, so the steps can be retried while the rest stays on screen.
 */
import { useEffect, useState } from 'react'
import { BusinessInfo, BusinessSkeleton } from '~/components/applications/BusinessInfo'
import { ApproveToolbar } from '~/components/approvals/ApproveActionBar'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { AskedView } from '~/components/kit/lists/AskedView'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { onShow } from '~/platform/visibility'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { ApproveBookbar } from './ApproveBookbar'
import { RequestNoteDetailStore } from './RequestNoteDetailStore'

export default HOC()(function BusinessDetail() {
  // Held in state so that the query is read once, on the first render, and a later navigation
  // cannot change the id under the store.
  const [{ id = '', type }] = useState(() => currentPage().query)
  // With an empty id nothing is loaded, and the page says that there is no such application.
  const store = useModel(
    () => new RequestNoteDetailStore(id),
    (made) => id && made.load(),
  )
  // What `onShow` returns becomes the effect's cleanup. `store.load` can be handed over bare
  // because the store binds its methods.
  useEffect(() => {
    QlpTrack('费控-查看出差申请')
    // When the user comes back, something may have been booked or decided.
    return id ? onShow(store.load) : undefined
  }, [id, store])
  const { detail, flows, canCancel, canDecide, canBook } = store

  // A barred answer is a successful one that has a reason but no application, hence the check on
  // `detail` and not on an error.
  function content({ barred, TotalAmount }: NonNullable<typeof store.record.value>) {
    if (!detail) return <NoData text={barred} />
    return (
      <BusinessInfo
        note={detail}
        expenditure={TotalAmount ?? 0}
        flows={flows.state === 'failed' ? undefined : flows.value}
        onCancel={canCancel ? () => void store.cancel() : undefined}
      >
        {flows.state === 'failed' ? (
          <Card
            title="审批记录"
            rightContent={
              <Button kind="link" onClick={() => void flows.load()}>
                重试
              </Button>
            }
          >
            审批记录加载失败
          </Card>
        ) : (
          !flows.value && (
            <Card title="审批记录">
              <Skeleton rows={2} action={false} />
            </Card>
          )
        )}
      </BusinessInfo>
    )
  }
  return (
    <Page>
      <Navbar>查看出差申请</Navbar>
      {id ? (
        <AskedView asked={store.record} onRetry={store.load} keepsValue placeholder={<BusinessSkeleton />}>
          {content}
        </AskedView>
      ) : (
        <NoData text="申请单不存在" />
      )}
      {detail && canDecide && <ApproveToolbar detail={detail} onSubmit={store.readChanged} onFail={store.load} />}
      {detail && canBook && <ApproveBookbar detail={detail} tripOrders={store.tripOrders} type={type} />}
    </Page>
  )
})
