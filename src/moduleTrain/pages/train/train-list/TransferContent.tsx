/*
 * Renders the journeys with one change as a list of cards, followed by a bar that filters them and
 * turns the order by departure around. Rows, load state, ticks and order live in the store. The
 * component reads them as an observer and hands taps back through the store's methods or `onOpen`.
 * Those methods and `retry` are passed on as bare functions, so they have to stay bound to their
 * owner.
 */
import { observer } from 'mobx-react-lite'
import { useCallback } from 'react'
import { Transfer } from '~/components/kit/display/Transfer'
import { hasTicks } from '~/components/kit/filters/FilterSelection'
import { FliterTabBar } from '~/components/kit/filters/FliterTabBar'
import { ListView } from '~/components/kit/lists/ListView'
import { TrainSchedule } from '~/components/trains/TrainSchedule'
import { VoyageEnds } from '~/components/trains/TrainVoyage'
import { timeOfDay } from '~/services/core/values/dates'
import type { TransferLeg } from '~/services/methods/trains'
import { countedClasses, countOf, leftText } from '~/services/trains/results/seatCounts'
import { getDuration } from '~/services/trains/trainTimes'
import { NoTrains, Seats, skeleton, useTop } from './listParts'
import type { SeatItem } from './TrainItemsDataStore'
import type { TrainsferItemsDataStore, TransferJourney } from './TrainsferItemsDataStore'
import styles from './trainList.module.css'

interface TransferContentProps {
  store: TrainsferItemsDataStore
  onOpen: (itinerary: TransferJourney) => void
}

/**
 * An undefined count drops the class, because flatMap flattens the empty array away. A count of 0
 * is kept with `hasTickets` false, so a sold-out class still shows its text, in the other style.
 */
const seatTickets = (leg: TransferLeg): SeatItem[] =>
  countedClasses.flatMap(([field, name]) => {
    const count = countOf(leg[field])
    return count === undefined ? [] : { name, text: leftText(count), hasTickets: count > 0 }
  })

/**
 * The button that opens the journey has no content, so its aria-label is the only name it has. A
 * leg without an index is numbered by its position: the second one, at place 1, reads 2程.
 */
function TransferRow({ row, onOpen }: { row: TransferJourney } & Pick<TransferContentProps, 'onOpen'>) {
  // An empty string here leaves the words about the change out, and the lower line then ends after
  // the total duration.
  const wait = getDuration(row.change_time)
  return (
    <div className={styles.card}>
      <button
        type="button"
        className={styles.cover}
        aria-label={`${timeOfDay(row.from_time)} ${row.from_station} 经${row.mid_station}到${row.arrive_station}`}
        onClick={() => onOpen(row)}
      />
      <VoyageEnds
        className={styles.journey}
        from={[timeOfDay(row.from_time), row.from_station]}
        to={[timeOfDay(row.arrive_time), row.arrive_station]}
        days={row.day}
      >
        <Transfer
          className={styles.change}
          upper={`${timeOfDay(row.mid_start_time)}到达 ${timeOfDay(row.mid_end_time)}出发`}
          text={row.mid_station}
          lower={`全程${getDuration(row.cost_time)} ${wait && `${row.is_same_station ? '同站' : '同城'}换乘${wait}`}`}
        />
      </VoyageEnds>
      {row.legs.map((leg, place) => (
        <div key={place} className={styles.leg}>
          <span>{leg.index ?? place + 1}程</span>
          <TrainSchedule
            showCode
            className={styles.code}
            trainCode={leg.train_code}
            from_station={leg.from_station}
            arrive_station={leg.arrive_station}
          />
          <Seats seats={seatTickets(leg)} />
        </div>
      ))}
    </div>
  )
}

/** The journeys with a transfer, and the bar that filters and sorts them. */
export const TransferContent = observer(({ store, onOpen }: TransferContentProps) => {
  // `isEarlyToLate` has three states: undefined leaves the tab inactive, true and false make it
  // active. Only false changes the title to 从晚到早, so undefined and true read alike.
  const { chosen, isEarlyToLate } = store
  const { state, retry } = store.search
  // Keeps one function for as long as `onOpen` stays the same, so a new render alone doesn't hand
  // ListView a new `renderRow`.
  const renderRow = useCallback((row: TransferJourney) => <TransferRow row={row} onOpen={onOpen} />, [onOpen])
  useTop(chosen, isEarlyToLate)
  return (
    <>
      <ListView
        cards
        data={store.connectingFilterData}
        renderRow={renderRow}
        isLoading={state === 'loading'}
        failure={state === 'failed' ? '中转方案查询失败，请重试' : undefined}
        onRetry={retry}
        onLoadMore={store.hasMore ? store.getNextSearch : undefined}
        skeleton={skeleton}
        renderEmpty={<NoTrains onClear={hasTicks(chosen) ? () => store.sitefeData({}) : undefined} />}
      />
      <FliterTabBar
        condition={store.filterViewData}
        chosen={chosen}
        onChange={store.sitefeData}
        tabs={[
          {
            title: isEarlyToLate === false ? '从晚到早' : '从早到晚',
            icon: 'clock',
            active: isEarlyToLate !== undefined,
            onClick: store.orderByDepartureDate,
          },
        ]}
      />
    </>
  )
})
