import { Observer } from 'mobx-react-lite'
import { type ReactNode, useEffect } from 'react'
import type { PagedList } from '~/services/core/async/PagedList'
import { ListView } from './ListView'
import type { RowsProps } from './Row'

interface PagedListViewProps<T> extends Omit<RowsProps<T>, 'data'> {
  list: PagedList<T>
  renderEmpty?: ReactNode
  skeleton?: ReactNode
}

/** Draws a `PagedList`: it begins by itself, grows while the user scrolls, and offers a retry where a page failed. */
export function PagedListView<T>({ list, ...view }: PagedListViewProps<T>) {
  useEffect(() => {
    if (list.state === 'idle') void list.reload()
  }, [list])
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
          onScrollToLower={list.state === 'ready' ? list.loadMore : undefined}
        />
      )}
    </Observer>
  )
}
