/*
 * Shows the list components with long, paged, loading, failed and empty data. Three buttons set
 * `open`, which decides what stands below them: a list in the page, the same list in a sheet, the
 * paged orders, or, while it is undefined, the small samples of each state. The orders come from a
 * simulated backend that lives as long as the component is mounted.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Tag } from '~/components/kit/display/Tag'
import { ListView } from '~/components/kit/lists/ListView'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { PullToRefresh } from '~/components/kit/lists/PullToRefresh'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { PagedList } from '~/services/core/async/PagedList'
import { unreachable } from '~/services/core/backend/reply'
import { Row, Sample } from './frame/Sample'

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time))
/**
 * The note is repeated one to four times in turn, so that rows can wrap to different heights.
 */
const people = Array.from({ length: 3000 }, (_, index) => ({
  name: `员工${index + 1}`,
  note: '华东销售中心 '.repeat((index % 4) + 1),
}))
const person = ({ name, note }: { name: string; note: string }) => (
  <div style={{ padding: '0.4rem', borderBottom: '1px solid var(--line)', background: 'var(--surface)' }}>
    <b>{name}</b>
    <p style={{ color: 'var(--text-3)' }}>{note}</p>
  </div>
)

/** 35 orders in pages of ten; the third page fails once. */
function someOrders() {
  // Kept in the closure, so each list made by this function fails once. The flag is cleared before
  // the failure is returned, which lets the next read of page 3 succeed, also after a reload.
  let isBroken = true
  return new PagedList<number>({
    read: async (page) => {
      await wait(600)
      if (page === 3 && isBroken) {
        isBroken = false
        return unreachable
      }
      // Page 1 gives 1 to 10, since 1 * 10 - 9 is 1. Page 4 is the short last one with 31 to 35,
      // which agrees with the rowCount of 35.
      const value = Array.from({ length: page > 3 ? 5 : 10 }, (_, index) => page * 10 - 9 + index)
      return { ok: true, value, rowCount: 35, message: '' }
    },
    // The numbers do not repeat across pages, so a row can be its own key.
    keyOf: (row) => row,
  })
}

export default function Lists() {
  // The function itself is passed, not its result, so React calls it once and the loaded pages
  // survive later renders.
  const [orders] = useState(someOrders)
  // Only closing the sheet sets this back to undefined. After the long list or the paged orders,
  // the small samples return when the section is mounted anew.
  const [open, setOpen] = useState<'long' | 'sheet' | 'paged'>()
  return (
    <>
      <Sample name="ListView with 3,000 rows, in the page and in a sheet; PagedListView">
        <Row>
          <Button kind="row" onClick={() => setOpen('long')}>
            三千行
          </Button>
          <Button kind="row" onClick={() => setOpen('sheet')}>
            弹层三千行
          </Button>
          <Button kind="row" onClick={() => setOpen('paged')}>
            分页订单
          </Button>
        </Row>
      </Sample>
      {open === 'long' && <ListView data={people} renderRow={person} />}
      {open === 'sheet' && (
        <FloatLayout halfPopup title="选择员工" onClose={() => setOpen(undefined)}>
          <ListView data={people} renderRow={person} />
        </FloatLayout>
      )}
      {open === 'paged' && (
        <PullToRefresh onRefresh={orders.reload}>
          <PagedListView
            cards
            list={orders}
            renderRow={(number) => (
              <Card title={`订单 ${number}`} rightContent={<Tag tone="green">已出票</Tag>}>
                <Price value={number * 110} />
              </Card>
            )}
          />
        </PullToRefresh>
      )}
      {!open && (
        <>
          <Sample name="ListView: loading, failed, empty">
            <ListView data={[]} isLoading renderRow={person} />
            <ListView data={[]} failure="网络异常，请稍后重试" onRetry={() => {}} renderRow={person} />
            <ListView data={[]} renderRow={person} />
          </Sample>
          <Sample name="ListView: more on the way, more failed">
            <ListView data={people.slice(0, 2)} isLoading renderRow={person} />
            <ListView data={people.slice(0, 2)} failure="网络异常，请稍后重试" onRetry={() => {}} renderRow={person} />
          </Sample>
        </>
      )}
    </>
  )
}
