import { useEffect, useState } from 'react'
import { BusinessInfo } from '~/components/applications/BusinessInfo'
import { Navbar } from '~/components/chrome/Navbar'
import { Cards, Page } from '~/components/chrome/Page'
import { Card } from '~/components/display/Card'
import { EmptyState } from '~/components/lists/EmptyState'
import { FailedState } from '~/components/lists/FailedState'
import { Skeleton } from '~/components/lists/Skeleton'
import { withExpenseSession } from '~/components/session/withExpenseSession'
import { currentPage } from '~/platform/navigation'
import { expenseApi } from '~/services/expense/expenseApi'
import type { RequestNote } from '~/services/methods/applications'
import { QlpTrack } from '~/services/QlpTrack'
import { type Reply, refused } from '~/services/reply'

/** An application as the expense system has it. */
export default withExpenseSession(function BusinessTrip() {
  const [id] = useState(() => currentPage().query.id)
  const [reply, setReply] = useState<Reply<{ detail: RequestNote }>>()

  async function load(): Promise<void> {
    setReply(undefined)
    if (!id) return
    const answer = await expenseApi.requestNote.get({ id })
    setReply(answer.ok && !answer.value?.detail ? refused('申请单详情获取失败') : answer)
  }
  useEffect(() => {
    QlpTrack('费控-编辑出差申请trip')
    void load()
  }, [])

  return (
    <Page>
      <Navbar>{id ? '编辑' : '新建'}出差申请</Navbar>
      {!id && <EmptyState />}
      {id && !reply && (
        <Cards>
          <Card>
            <Skeleton rows={6} action={false} />
          </Card>
        </Cards>
      )}
      {reply?.ok && <BusinessInfo note={reply.value.detail} />}
      {reply && !reply.ok && <FailedState text={reply.message} onRetry={load} />}
    </Page>
  )
})
