import type { ReactNode } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { classes } from '~/components/kit/classes'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { FailedState } from './FailedState'
import type { RowsProps } from './ListRow'
import styles from './ListView.module.css'
import { Loading } from './Loading'
import { NoData } from './NoData'
import { Rows } from './Rows'
import { Skeleton } from './Skeleton'
import { useFirstScreen } from './useFirstScreen'
import { useListEnd } from './useListEnd'
import { useSettling } from './useSettling'
import { useTopRow } from './useTopRow'

interface ListViewProps<T> extends RowsProps<T> {
  /** For rows that change their places by themselves: a tap right after that does nothing. The same function every time. */
  keyOf?: (row: T | undefined) => unknown
  /** The rows belong to the question before; the new ones are on their way. */
  isStale?: boolean
  /** Rows are on their way: grey bars stand for the first, a line under the list for more. */
  isLoading?: boolean
  /** Why rows did not come. */
  failure?: string
  onRetry?: () => void
  /** The end comes near: time for the next rows. */
  onScrollToLower?: () => void
  /** There are more rows, which "点击加载更多" under the list asks for. */
  onLoadMore?: () => void
  /** Says under the last row that no more will come. */
  endText?: string
  /** The user has stopped scrolling, and this row stands at the top. */
  onTopRow?: (index: number) => void
  /** When there are no rows and none are coming. */
  renderEmpty?: ReactNode
  /** The rows to come, when they have another shape. */
  skeleton?: ReactNode
}

const ComingCards = () => (
  <>
    {[1, 2, 3].map((card) => (
      <Skeleton key={card} lines={5} avatar={false} action={false} />
    ))}
  </>
)

/**
 * A list that may be thousands of rows long. It scrolls with what stands around it, the page or a sheet: what belongs
 * above and below the rows is simply drawn before and after it. For a `PagedList` there is `PagedListView`.
 */
export function ListView<T>({
  data,
  renderRow,
  keyOf,
  cards,
  grows,
  screen = 12,
  reveal,
  isStale,
  isLoading,
  failure,
  onRetry,
  onScrollToLower,
  onLoadMore,
  endText,
  onTopRow,
  renderEmpty,
  skeleton,
}: ListViewProps<T>) {
  const shown = useFirstScreen(data, screen, reveal !== undefined)
  const isWhole = shown.length === data.length
  const end = useListEnd(shown, isLoading || failure || !isWhole ? undefined : onScrollToLower)
  const list = useTopRow(data.length > 0 ? onTopRow : undefined, reveal)
  const isSettling = useSettling(data, keyOf)
  if (data.length === 0) {
    if (failure) return <FailedState text={failure} onRetry={onRetry} />
    if (!isLoading) return renderEmpty ?? <NoData />
    return (
      <div className={classes(styles.skeleton, cards && styles.cards)}>
        {skeleton ?? (cards ? <ComingCards /> : <Skeleton rows={6} avatar={false} />)}
      </div>
    )
  }
  return (
    <div
      ref={list}
      className={classes(styles.list, isStale && styles.stale)}
      aria-busy={isStale}
      onClickCapture={(tap) => isSettling(tap) && tap.stopPropagation()}
    >
      <Rows data={shown} renderRow={renderRow} cards={cards} grows={grows} reveal={reveal} />
      <div ref={end} className={styles.end} />
      {isWhole && (
        <>
          {isLoading && <Loading />}
          {onLoadMore && !isLoading && !failure && (
            <button type="button" className={classes(styles.foot, styles.more)} onClick={() => onLoadMore()}>
              点击加载更多
              <Iconfont icon="arrow-down" size={12} />
            </button>
          )}
          {endText && <p className={styles.foot}>{endText}</p>}
          {failure && (
            <p className={styles.foot} role="alert">
              {failure}
              {onRetry && (
                <Button kind="link" onClick={onRetry}>
                  重试
                </Button>
              )}
            </p>
          )}
        </>
      )}
    </div>
  )
}
