import { useEffect, useState } from 'react'
import { BusinessInfo } from '~/components/applications/BusinessInfo'
import { withExpenseSession } from '~/components/expense/withExpenseSession'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { FailedState } from '~/components/kit/lists/FailedState'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { currentPage } from '~/platform/navigation'
import { type Reply, refused } from '~/services/core/backend/reply'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { expenseApi } from '~/services/expense/expense'
import type { RequestNote } from '~/services/methods/applications'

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
      {!id && <NoData />}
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
