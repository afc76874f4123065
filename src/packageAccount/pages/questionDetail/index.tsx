/*
 * Shows one question and its reply, taken wholly from the page address without a request of its
 * own. The page parses the record and hands it to Question, which passes each field through
 * `textOf` before drawing it.
 */
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { NoData } from '~/components/kit/lists/NoData'
import { RichText } from '~/components/kit/text/RichText'
import { currentPage } from '~/platform/navigation'
import { parseJson } from '~/platform/request'
import { formatTime } from '~/services/core/values/dates'
import type { QuestionRecord } from '~/services/methods/help'
import styles from './questionDetail.module.css'

// The record comes in the address, which anybody may write: only texts are drawn, and no link of theirs leads away.
const textOf = (value: unknown) => (typeof value === 'string' ? value : '')

function Question({ question }: { question: QuestionRecord }) {
  const text = textOf(question.QuestionContent)
  // A reply needs both a count of at least 1 and a text. The count may come as text, '1' becoming
  // 1; a missing one becomes NaN, fails the comparison and leads to the line for no reply.
  const answer = Number(question.AnswerCount) >= 1 && textOf(question.AnswerContent)
  return (
    <Cards>
      <Card
        title={textOf(question.QuestionTitle)}
        rightContent={formatTime(textOf(question.AskedByDateTime), 'YYYY-MM-DD HH:mm')}
      >
        {text && <p className={styles.question}>{text}</p>}
      </Card>
      <Card title="回复">
        {answer ? <RichText content={answer} links={false} /> : <p className={styles.unanswered}>此问题暂无回复</p>}
      </Card>
    </Cards>
  )
}

export default function QuestionDetail() {
  // The type argument checks nothing at run time, hence `textOf` on the fields. A null result
  // shows the empty state.
  const question = parseJson<QuestionRecord | null>(currentPage().query.question ?? '')
  return (
    <Page>
      <Navbar>详情</Navbar>
      {question ? <Question question={question} /> : <NoData text="暂无任何数据" />}
    </Page>
  )
}
