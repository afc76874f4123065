/*
 * Lists the questions the user has asked before, newest data being read when the page opens. The
 * rows come through readQuestions into an AskedRows model, which the list view draws along with
 * its loading and failure states. A tap on a row opens the detail page.
 */
import { useEffect } from 'react'
import { NoteRow } from '~/components/account/NoteRow'
import { useUser } from '~/components/account/useUser'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { AskedListView } from '~/components/kit/lists/AskedListView'
import { NoData } from '~/components/kit/lists/NoData'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { askedQuestions } from '~/services/account/help'
import { AskedRows } from '~/services/core/async/AskedRows'
import { explained } from '~/services/core/backend/reply'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { formatTime } from '~/services/core/values/dates'
import type { QuestionRecord } from '~/services/methods/help'

/**
 * Only a refusal by the backend is given this page's own sentence. Other failures pass through
 * unchanged, so their own reason is kept.
 */
async function readQuestions(account: string) {
  const reply = await askedQuestions(account)
  return !reply.ok && reply.failure === 'refused' ? explained(reply, '暂无您的历史提问，请稍后重试！') : reply
}

/**
 * The whole record travels to the detail page as JSON in the address, so a field added to the
 * record also lengthens that address. The function uses nothing from the component and therefore
 * stays the same between renders.
 */
const renderRow = (question: QuestionRecord) => (
  <Card rows>
    <NoteRow
      title={question.QuestionTitle}
      note={formatTime(question.AskedByDateTime, 'YYYY-MM-DD HH:mm')}
      onClick={() =>
        navigateTo({
          url: pageUrl('/packageAccount/pages/questionDetail/index', { question: JSON.stringify(question) }),
        })
      }
    />
  </Card>
)

export default HOC()(function HistoryQuestion() {
  const { Account } = useUser()
  const questions = useModel(
    () => new AskedRows<QuestionRecord>(),
    (made) => made.ask(() => readQuestions(Account)),
  )
  useEffect(() => QlpTrack('历史问题'), [])
  return (
    <Page>
      <Navbar>历史问题</Navbar>
      <AskedListView cards list={questions} renderRow={renderRow} renderEmpty={<NoData text="暂无任何数据" />} />
    </Page>
  )
})
