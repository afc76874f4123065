import { Observer } from 'mobx-react-lite'
import { type ReactNode, useEffect } from 'react'
import { useModel } from '~/components/kit/useModel'
import type { PagedList } from '~/services/core/async/PagedList'
import type { RowsProps } from './ListRow'
import { ListView } from './ListView'

interface PagedListViewProps<T> extends Omit<RowsProps<T>, 'data'> {
  list: PagedList<T>
  /** The next page waits for a tap on "点击加载更多". */
  byTap?: boolean
  /** Stands under the last row of the last page. */
  endText?: string
  renderEmpty?: ReactNode
  skeleton?: ReactNode
}

function begin<T>(list: PagedList<T>): void {
  if (list.state === 'idle') void list.reload()
}

/** Draws a `PagedList`: it begins by itself, grows while the user scrolls, and offers a retry where a page failed. */
export function PagedListView<T>({ list, byTap, endText, ...view }: PagedListViewProps<T>) {
  useModel(() => list, begin)
  // Another list has taken its place.
  useEffect(() => begin(list), [list])
  return (
    <Observer>
      {() => (
        <ListView
          {...view}
          data={list.rows}
          isStale={list.isReloading}
          isLoading={list.state === 'loading' || list.state === 'idle'}
          failure={list.state === 'failed' ? list.message : undefined}
          onRetry={list.loadMore}
          onScrollToLower={!byTap && list.state === 'ready' ? list.loadMore : undefined}
          onLoadMore={byTap && list.state === 'ready' ? list.loadMore : undefined}
          endText={list.state === 'finished' ? endText : undefined}
        />
      )}
    </Observer>
  )
}
