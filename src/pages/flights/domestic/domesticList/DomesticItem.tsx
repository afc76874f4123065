/*
 * Draws one direction of a round trip as a column of flights with a bar for sorting and filtering
 * below. All state lives in the DomesticList page: the column reads its results from there, and a
 * tap hands the flight back to it. The way back depends on the way there and shows only a hint
 * until that is chosen. The components are observers, so a change in the page redraws them without
 * any props changing.
 */
import { observer } from 'mobx-react-lite'
import { useCallback } from 'react'
import { FlightVoyage } from '~/components/flights/FlightVoyage'
import { getFlightCondition } from '~/components/flights/results/flightFilters'
import { classes } from '~/components/kit/classes'
import { Price } from '~/components/kit/display/Price'
import { Tag } from '~/components/kit/display/Tag'
import { FliterItem } from '~/components/kit/filters/FliterItem'
import { ListView } from '~/components/kit/lists/ListView'
import { NoData } from '~/components/kit/lists/NoData'
import { DescribeModal } from '~/components/kit/popups/DescribeModal'
import { subtract } from '~/services/core/values/money'
import type { FlightSelection } from '~/services/flights/flightSelection'
import type { DomesticList, Side } from './DomesticList'
import styles from './domesticList.module.css'

interface ColumnProps {
  page: DomesticList
  /**
   * Picks the results of this column and is passed along with each choice, so that the page knows
   * which way a flight belongs to.
   */
  side: Side
}

/**
 * The bar reports a sort by its index here, so the order of the rows matters. The orderBy values
 * are compared with those of the results and must keep their spelling, DepatureTime included.
 */
const sorts = [
  { title: '价格高-低', icon: 'price', orderBy: 'Price', isDes: true },
  { title: '价格低-高', icon: 'price', orderBy: 'Price', isDes: false },
  { title: '时间高-低', icon: 'clock', orderBy: 'DepatureTime', isDes: true },
  { title: '时间低-高', icon: 'clock', orderBy: 'DepatureTime', isDes: false },
] as const

/**
 * An observer of its own: a row follows the choice by itself, although the function that renders
 * the rows stays the same.
 */
const Flight = observer(({ page, side, flight }: ColumnProps & { flight: FlightSelection }) => {
  const isChosen = page.isChosen(side, flight)
  const breach = page.breachOf(side, flight)
  // Shows the first character of the size, so "大型机" becomes "(大)"; without a label nothing is
  // added.
  const size = flight.EquipmentInfo?.label ? `(${flight.EquipmentInfo.label[0]})` : ''
  // The policy note sits beside the button and not inside it, so that opening it does not choose
  // the flight. On the way back the small price is the difference from the chosen way there: 1500
  // against 1300 shows +¥200.
  return (
    <div className={classes(styles.flight, isChosen && styles.chosen)}>
      <button type="button" aria-pressed={isChosen} onClick={() => page.choose(side, flight)}>
        {isChosen && <Tag tone="red">已选{side === 'go' ? '去' : '返'}程</Tag>}
        <FlightVoyage data={flight} className={styles.voyage} />
        <p className={styles.airline}>
          {flight.MarketingAirlineName}
          {flight.MarketingAirline}
          {flight.FlightNumber}
          {size}
        </p>
        <p className={styles.price}>
          {side === 'back' && (
            <span className={styles.more}>+¥{subtract([flight.Price, page.chosen.go?.Price ?? 0])}</span>
          )}
          <Price value={flight.Price} size="medium" unit="起" />
        </p>
      </button>
      {breach && (
        <DescribeModal title="违反政策" content={breach} renderContent="[违反差旅政策]" className={styles.breach} />
      )}
    </div>
  )
})

/** The flights of one direction, with their own sorting and filter. */
export const DomesticItem = observer(({ page, side }: ColumnProps) => {
  // Each side has its own results, so sorting or filtering one column leaves the other as it is.
  const results = page.columns[side]
  const { flights, orderBy, isDes } = results
  const { state, message, retry } = results.search
  // Kept stable so that the list does not get a new row function on every render. As a hook it has
  // to stand before the early return below, since React needs the same hooks on each render.
  const row = useCallback((flight: FlightSelection) => <Flight page={page} side={side} flight={flight} />, [page, side])
  const name = side === 'go' ? '去程' : '返程'
  // Clearing the way there brings this hint back, even if flights back were already loaded.
  if (side === 'back' && !page.chosen.go) {
    return (
      <section className={styles.column} aria-label={name}>
        <NoData text="请先选择去程航班" />
      </section>
    )
  }
  // More rows are asked for only in the state "ready", so scrolling during a load or after the
  // last page asks for nothing. The filter options come from results.found rather than from the
  // rows on display, and sorting is off while there are no rows.
  return (
    <section className={styles.column} aria-label={name}>
      <div className={styles.rows}>
        <ListView
          grows
          data={flights}
          renderRow={row}
          isStale={results.isStale}
          isLoading={state === 'loading'}
          failure={state === 'failed' ? message : undefined}
          onRetry={retry}
          onScrollToLower={state === 'ready' ? results.loadMore : undefined}
          renderEmpty={<NoData text="当前航班暂无数据" />}
        />
      </div>
      <FliterItem
        sorts={sorts.map((sort) => ({ ...sort, active: sort.orderBy === orderBy && sort.isDes === isDes }))}
        onSort={
          flights.length > 0
            ? (index) => {
                const sort = sorts[index]
                // The index comes from the bar, so a place outside the list is ignored.
                if (sort) results.sortBy(sort.orderBy, sort.isDes)
              }
            : undefined
        }
        condition={getFlightCondition(results.found)}
        chosen={results.chosen}
        onChange={results.execSifteData}
      />
    </section>
  )
})
