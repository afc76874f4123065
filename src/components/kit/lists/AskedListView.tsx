import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { AskedRows } from '~/services/core/async/AskedRows'
import type { RowsProps } from './ListRow'
import { ListView } from './ListView'

interface AskedListViewProps<T> extends Omit<RowsProps<T>, 'data'> {
  list: AskedRows<T>
  /** The rows that are shown, where these are not all. */
  data?: readonly T[]
  renderEmpty?: ReactNode
  skeleton?: ReactNode
}

/** Draws `AskedRows`, whose owner asks for them: on their way, failed with a retry, none, or there. */
export const AskedListView = observer(<T,>({ list, data = list.rows, ...view }: AskedListViewProps<T>) => (
  <ListView
    {...view}
    data={data}
    isLoading={list.state === 'loading' || list.state === 'idle'}
    failure={list.state === 'failed' ? list.message : undefined}
    onRetry={list.retry}
  />
))
