/*
 * Draws the state of a FlightResults as one list and turns what the user does there, such as
 * scrolling to the end, trying again or clearing the filters, into calls on it or its search. As a
 * MobX observer it is drawn again when a field it has read changes. The component keeps no state
 * of its own.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect } from 'react'
import { FlightNoData } from '~/components/flights/FlightNoData'
import { Button } from '~/components/kit/buttons/Button'
import { ListView } from '~/components/kit/lists/ListView'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { onShow } from '~/platform/visibility'
import type { FlightSelection } from '~/services/flights/flightSelection'
import styles from './FlightList.module.css'
import type { FlightResults } from './FlightResults'

interface FlightListProps {
  results: FlightResults
  /** Draws a flight. The owner gives the same function every time: with a new one hundreds of rows are drawn anew. */
  renderRow: (flight: FlightSelection) => ReactNode
}

const codeOf = (flight: FlightSelection | undefined) => flight?.Segment.SegmentCode

/** The flights of a search, or why there are none. */
export const FlightList = observer(({ results, renderRow }: FlightListProps) => {
  const { flights, isStale, isFiltered } = results
  const { state, message, retry } = results.search
  // The new order is read from its beginning.
  useEffect(() => {
    // Scrolls only when isStale turns true, which needs flights on the screen: a first search
    // leaves the page where it is, and so does a second sort before the first is answered.
    if (isStale) scrollTo(0, 0)
  }, [isStale])
  // What onShow returns becomes the cleanup of the effect. The method can be passed bare because
  // FlightResults binds its methods.
  useEffect(() => onShow(results.refresh), [results])
  return (
    <>
      {results.isSearching && <div className={styles.searching} role="progressbar" aria-label="正在查询航班" />}
      <ListView
        cards
        grows
        screen={8}
        data={flights}
        renderRow={renderRow}
        keyOf={codeOf}
        isStale={isStale}
        isLoading={state === 'loading'}
        failure={state === 'failed' ? message : undefined}
        onRetry={retry}
        onScrollToLower={state === 'ready' ? results.loadMore : undefined}
        skeleton={Array.from({ length: 6 }, (_, row) => <Skeleton key={row} avatar={false} lines={3} />)}
        renderEmpty={
          isFiltered ? (
            <NoData text="没有符合筛选条件的航班">
              <Button kind="row-second" onClick={() => results.execSifteData({})}>
                清除筛选
              </Button>
            </NoData>
          ) : (
            <FlightNoData isDefault={false} />
          )
        }
      />
    </>
  )
})
