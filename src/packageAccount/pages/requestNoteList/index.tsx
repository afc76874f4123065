/*
 * Shows the user's travel applications under status tabs, with a swipe action that removes one.
 * The store holds the tab and the list; this page hands taps to it and redraws from it.
 * PagedListView receives the list object itself, so a new tab means a new list and not a changed
 * one.
 */
import { RequestNotes } from '~/components/approvals/RequestNotes'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { AtSwipeAction } from '~/components/kit/lists/AtSwipeAction'
import { NoData } from '~/components/kit/lists/NoData'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { noteTabs, RequestNoteListStore } from './RequestNoteListStore'

export default HOC()(function RequestNoteList() {
  // The first tab comes from the address. Without a `tabIndex`, `Number(undefined)` is NaN, which
  // the store turns into tab 0. Later taps change only the store and not the address.
  const store = useModel(() => new RequestNoteListStore(Number(currentPage().query.tabIndex)))
  return (
    <Page>
      <Navbar>出差申请单列表</Navbar>
      <ButtonBar plain sticky tabs={noteTabs} activeTab={store.activeTab} onTabClick={store.selectTab} />
      <PagedListView
        cards
        list={store.list}
        renderEmpty={<NoData text="暂无任何数据" />}
        renderRow={(note) => (
          <AtSwipeAction
            key={note.ID}
            card
            optionContent={[
              { text: '移除', icon: 'delete', color: 'var(--coral-strong)', onClick: () => void store.remove(note) },
            ]}
          >
            <RequestNotes item={note} />
          </AtSwipeAction>
        )}
      />
    </Page>
  )
})
