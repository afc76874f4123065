/*
 * Draws the direct trains of a TrainItemsDataStore with a bar to filter and sort them. The store
 * holds the trains, the ticks and the orders; the bar calls its methods, and the list follows its
 * filterData. A tap on a train is passed to the caller.
 */
import { observer } from 'mobx-react-lite'
import { useCallback } from 'react'
import { Price } from '~/components/kit/display/Price'
import { hasTicks } from '~/components/kit/filters/FilterSelection'
import { FliterTabBar } from '~/components/kit/filters/FliterTabBar'
import { ListView } from '~/components/kit/lists/ListView'
import { TrainVoyage } from '~/components/trains/TrainVoyage'
import { formatTime } from '~/services/core/values/dates'
import { NoTrains, Seats, skeleton, useTop } from './listParts'
import type { ListedTrain, TrainItemsDataStore } from './TrainItemsDataStore'
import styles from './trainList.module.css'

interface DirectContentProps {
  store: TrainItemsDataStore
  onOpen: (train: ListedTrain) => void
}

/**
 * Price and seats are tested apart: a minPrice of 0 shows the sold-out mark, and missing seats
 * show when the sale opens. An empty list of seats counts as present.
 */
const TrainRow = ({ train, onOpen }: { train: ListedTrain } & Pick<DirectContentProps, 'onOpen'>) => (
  <button type="button" className={styles.card} onClick={() => onOpen(train)}>
    <div className={styles.main}>
      <TrainVoyage className={styles.voyage} rowData={train} />
      {train.minPrice > 0 ? <Price value={train.minPrice} unit="起" /> : <span className={styles.soldOut} />}
    </div>
    {train.seats ? (
      <Seats seats={train.seats} />
    ) : (
      <p className={styles.presale}>
        {formatTime(train.preSaleDateTime, 'MM月DD日 HH:mm')} 起售，可预约抢票，开售自动抢，快人一步
      </p>
    )}
  </button>
)

/** The direct trains, and the bar that filters and sorts them. */
export const DirectContent = observer(({ store, onOpen }: DirectContentProps) => {
  // The flags give the direction of the next tap, the titles that of the last. The first tap on
  // the time puts late trains first and turns isEarlyToLate to true, so the title reads "从晚到早".
  const { trainList, chosen, isEarlyToLate, isHighToLow, wasDearestFirst } = store
  // The last tap marks the active tab; earlier orders still decide between equal trains. Without
  // orders no tab is active.
  const sortedBy = store.sorts.at(-1)?.by
  const renderRow = useCallback((train: ListedTrain) => <TrainRow train={train} onOpen={onOpen} />, [onOpen])
  // Without ticks the first argument is not the object, so the new {} that each TrainList.show
  // sets makes no difference to it.
  useTop(hasTicks(chosen) && chosen, isEarlyToLate, isHighToLow)
  // "idle" counts as loading, otherwise the empty notice would appear before the trains were asked
  // for. It offers to clear the ticks only if there are some.
  return (
    <>
      <ListView
        cards
        screen={8}
        data={store.filterData}
        renderRow={renderRow}
        isLoading={trainList.state === 'loading' || trainList.state === 'idle'}
        failure={trainList.state === 'failed' ? trainList.message : undefined}
        onRetry={trainList.load}
        skeleton={skeleton}
        renderEmpty={<NoTrains onClear={hasTicks(chosen) ? () => store.sitefeData({}) : undefined} />}
      />
      <FliterTabBar
        condition={store.filterViewData}
        chosen={chosen}
        onChange={store.sitefeData}
        tabs={[
          {
            title: isEarlyToLate ? '从晚到早' : '从早到晚',
            icon: 'clock',
            active: sortedBy === 'from_time',
            onClick: store.orderByDepartureDate,
          },
          {
            title: wasDearestFirst ? '从高到低' : '从低到高',
            icon: wasDearestFirst ? 'price-descending' : 'price-ascending',
            active: sortedBy === 'minPrice',
            onClick: store.orderByPrice,
          },
        ]}
      />
    </>
  )
})
