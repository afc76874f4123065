import { useEffect, useState } from 'react'
import { ApproveToolbar } from '~/components/applications/ApproveActionBar'
import { BusinessInfo } from '~/components/applications/BusinessInfo'
import { Button } from '~/components/buttons/Button'
import { HOC } from '~/components/chrome/HOC'
import { Navbar } from '~/components/chrome/Navbar'
import { Cards, Page } from '~/components/chrome/Page'
import { Card } from '~/components/display/Card'
import { EmptyState } from '~/components/lists/EmptyState'
import { FailedState } from '~/components/lists/FailedState'
import { Skeleton } from '~/components/lists/Skeleton'
import { currentPage } from '~/platform/navigation'
import { onShow } from '~/platform/visibility'
import { QlpTrack } from '~/services/QlpTrack'
import { ApproveBookbar } from './ApproveBookbar'
import { RequestNoteDetailStore } from './RequestNoteDetailStore'

export default HOC()(function BusinessDetail() {
  const [{ id = '', type }] = useState(() => currentPage().query)
  const [store] = useState(() => new RequestNoteDetailStore(id))
  useEffect(() => {
    QlpTrack('费控-查看出差申请')
    if (!id) return undefined
    void store.load()
    // Meanwhile something may have been booked, or decided.
    return onShow(store.load)
  }, [id, store])
  const { detail, message, flows, expenditure, canCancel, canDecide, canBook } = store

  function content() {
    if (!id) return <EmptyState text="申请单不存在" />
    if (!detail && store.isBarred) return <EmptyState text={message} />
    if (!detail && message) return <FailedState text={message} onRetry={store.load} />
    if (!detail)
      return (
        <Cards>
          <Card>
            <Skeleton rows={6} action={false} />
          </Card>
        </Cards>
      )
    return (
      <BusinessInfo
        note={detail}
        expenditure={expenditure}
        flows={flows}
        onCancel={canCancel ? () => void store.cancel() : undefined}
      >
        {!flows && (
          <Card
            title="审批记录"
            rightContent={
              <Button kind="link" onClick={() => void store.load()}>
                重试
              </Button>
            }
          >
            审批记录加载失败
          </Card>
        )}
      </BusinessInfo>
    )
  }
  return (
    <Page>
      <Navbar>查看出差申请</Navbar>
      {content()}
      {detail && canDecide && <ApproveToolbar detail={detail} onSubmit={store.readChanged} />}
      {detail && canBook && <ApproveBookbar detail={detail} tripOrders={store.tripOrders} type={type} />}
    </Page>
  )
})
