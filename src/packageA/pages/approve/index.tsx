/*
 * Lists the business trip applications that wait for approval or have been decided, with one tab
 * for each status. The state is the list itself, not the tab: a tap puts a new list in place, and
 * the effect moves its listener to that one. A row that proves outdated reloads the same list.
 */
import { useEffect, useState } from 'react'
import { RequestNotes } from '~/components/approvals/RequestNotes'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { NoData } from '~/components/kit/lists/NoData'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { HOC } from '~/components/shell/HOC'
import { onShow } from '~/platform/visibility'
import { applicationTasks } from '~/services/approvals/applicationTasks'
import { TaskStatus } from '~/services/codes/approvals'

/**
 * The first entry is the one the page opens with. ButtonBar hands the tapped entry back, so its
 * status comes along.
 */
const tabs = [
  { title: '待审批', status: TaskStatus.Waiting },
  { title: '已审批', status: TaskStatus.Decided },
] as const

export default HOC()(function ApproveList() {
  // Each tap on a tab asks for its list anew.
  const [list, setList] = useState(() => applicationTasks(tabs[0].status))
  // The user may have decided on the page of an application.
  useEffect(() => onShow(() => void list.reload()), [list])
  return (
    <Page>
      <Navbar>出差申请审批列表</Navbar>
      <ButtonBar plain tabs={tabs} onTabClick={(_, { status }) => setList(applicationTasks(status))} />
      <PagedListView
        cards
        list={list}
        renderRow={(item) => <RequestNotes item={item} onOutdated={list.reload} />}
        renderEmpty={<NoData text="暂无任何数据" />}
      />
    </Page>
  )
})
