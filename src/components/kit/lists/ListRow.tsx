import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Optional } from '~/components/kit/Optional'

export interface RowsProps<T> {
  data: readonly T[]
  renderRow: (row: T, index: number) => ReactNode
  /** Rows are cards on the page, with the distances of the design. */
  cards?: boolean
  /** The rows come page by page: what has been drawn stays, which scrolls best. */
  grows?: boolean
  /** How many rows fill the tallest screen: these are drawn first, and the others right after them. */
  screen?: number
  /** Brings a row to the top; each new object does so once. */
  reveal?: { index: number }
}

interface RowProps {
  row: never
  index: number
  renderRow: (row: never, index: number) => ReactNode
}

/** Drawn anew only for another row, or when an observable changes that `renderRow` has read. */
const Drawn = observer(({ row, index, renderRow }: RowProps) => <>{renderRow(row, index)}</>)

export const ListRow = (props: RowProps) => (
  <Optional of={props.row}>
    <Drawn {...props} />
  </Optional>
)
