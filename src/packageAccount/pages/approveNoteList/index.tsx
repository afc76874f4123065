/*
 * Lists the trip applications that wait for the user and lets them agree or reject from the list.
 * A button on a card stores the task with the chosen decision in `asked`, and that state mounts
 * the dialog that sends it. Closing the dialog only clears the state, a saved decision also starts
 * the list again, and a failed one reloads the list while the dialog stays open.
 */
import { useState } from 'react'
import styles from '~/components/approvals/RequestNotes.module.css'
import { withExpenseSession } from '~/components/expense/withExpenseSession'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { NoData } from '~/components/kit/lists/NoData'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { applicationOf, applicationTasks } from '~/services/approvals/applicationTasks'
import type { DecisionResult } from '~/services/approvals/decisions'
import { TaskStatus } from '~/services/codes/approvals'
import { formatTime } from '~/services/core/values/dates'
import { amountText } from '~/services/core/values/money'
import type { PendingApproveItem } from '~/services/methods/applications'
import { ShenpiModal } from './ShenpiModal'

/**
 * The card only reports a decision and never sends it. Its link uses applicationOf(task), the same
 * id the dialog sends, so the page opened and the decision made concern one application.
 */
const Task = ({ task, onDecide }: { task: PendingApproveItem; onDecide: (agree: DecisionResult) => void }) => (
  <Card
    whole
    title={task.BusinessPurpose || '出差申请单'}
    text={task.ResponsibleStaffName || task.UserName}
    onClick={() => navigateTo({ url: pageUrl('/packageA/pages/business/trip/trip', { id: applicationOf(task) }) })}
  >
    <Facts
      facts={[
        ['金额：', `${task.CurrencyCode ?? ''}${amountText(task.TotalAmount)}`],
        ['申请单：', task.NoteNr],
        ['申请时间：', formatTime(task.CreateDate, 'YYYY-MM-DD')],
      ]}
    />
    <div className={styles.decision}>
      <Button kind="row-second" onClick={() => onDecide('Reject')}>
        驳回
      </Button>
      <Button kind="row" onClick={() => onDecide('Agree')}>
        通过
      </Button>
    </div>
  </Card>
)

export default withExpenseSession(function ApproveNoteList() {
  // Built in the state initialiser so that one list lives as long as the page; otherwise opening
  // the dialog would replace it.
  const [list] = useState(() => applicationTasks(TaskStatus.Waiting))
  // Task and decision are set together, so the dialog cannot pair one task with the decision meant
  // for another. Undefined means no dialog.
  const [asked, setAsked] = useState<{ currentNote: PendingApproveItem; agree: DecisionResult }>()
  return (
    <Page>
      <Navbar>出差申请待我审批单</Navbar>
      <PagedListView
        cards
        list={list}
        renderEmpty={<NoData text="暂无任何数据" />}
        renderRow={(task) => <Task task={task} onDecide={(agree) => setAsked({ currentNote: task, agree })} />}
      />
      {asked && (
        <ShenpiModal
          noteID={applicationOf(asked.currentNote)}
          result={asked.agree}
          subject={asked.currentNote.BusinessPurpose}
          onClose={() => setAsked(undefined)}
          onFail={list.reload}
          onChange={() => {
            // This runs two seconds after the save, when the toast has ended. Until then the
            // dialog stays mounted and its own saved flag stops a second sending.
            setAsked(undefined)
            void list.restart()
          }}
        />
      )}
    </Page>
  )
})
