/*
 * Puts together the hotel's detail page: title bar, head, stay bar and list of rooms. One Detail,
 * made from the booking that was handed over, is shared by all but the title bar. The stay bar
 * changes the stay or the filter in it, and the list, as an observer, follows.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { withHotelRecord } from '~/components/hotels/withHotelRecord'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { ListView } from '~/components/kit/lists/ListView'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { type SelectedHotelHandoff, selectedHotelHandOff } from '~/services/hotels/handOffs'
import { Detail } from './Detail'
import styles from './detail.module.css'
import { HotelHead } from './HotelHead'
import { RoomItem } from './RoomItem'
import { StayBar } from './StayBar'

/** The title bar: white over the picture, and on a ground of its own before the first card comes under it. */
function TitleBar() {
  // Starts transparent, as the page starts at its top.
  const [isTransparent, setTransparent] = useState(true)
  // The listener is added once and removed with the bar. At 59 pixels the bar is still
  // transparent, at 60 it is not.
  useEffect(() => {
    const follow = () => setTransparent(scrollY < 60)
    addEventListener('scroll', follow, { passive: true })
    return () => removeEventListener('scroll', follow)
  }, [])
  return (
    <Navbar fixed transparent={isTransparent}>
      酒店详情
    </Navbar>
  )
}

const Rooms = observer(({ store }: { store: Detail }) => {
  // The state of the price search decides what the list shows: loading, failure with its message,
  // or rows.
  const { state, message } = store.search
  const { rateList, roomInfoList, roomInfoListFilter, filter } = store
  // While prices load the list gets no rows, so rates of the former stay are not on view. The
  // button that clears the filter needs rates to exist: with none at all, clearing would bring
  // nothing back. "查看更多" stands below as long as fewer groups are listed than there are.
  return (
    <>
      <ListView
        // The key folds all rooms again when the filter changes.
        key={JSON.stringify(filter)}
        cards
        screen={4}
        data={state === 'loading' ? [] : roomInfoListFilter}
        renderRow={(group) => <RoomItem group={group} onBook={store.book} />}
        isLoading={state === 'loading'}
        failure={state === 'failed' ? message : undefined}
        onRetry={store.getHotelPriceAsyncId}
        skeleton={[0, 1].map((place) => <Skeleton key={place} className={styles.coming} lines={3} />)}
        renderEmpty={
          <NoData>
            {rateList.length > 0 && (
              <Button kind="row-second" onClick={() => store.execSifteData({})}>
                清除筛选
              </Button>
            )}
          </NoData>
        }
      />
      {state !== 'loading' && roomInfoListFilter.length < roomInfoList.length && (
        <Button kind="link" className={styles.more} onClick={store.showAll}>
          查看更多
        </Button>
      )}
    </>
  )
})

function HotelDetailPage({ booking }: { booking: SelectedHotelHandoff }) {
  // The first function makes the model, the second starts it.
  const store = useModel(
    () => new Detail(booking),
    (made) => made.start(),
  )
  // This hands stop to React as the clean-up and does not call it: the search is stopped when the
  // page goes or the store is another.
  useEffect(() => store.search.stop, [store])
  return (
    <Page className={styles.page}>
      <TitleBar />
      <HotelHead store={store} />
      <StayBar store={store} />
      <Rooms store={store} />
    </Page>
  )
}

export default withHotelRecord('酒店详情', selectedHotelHandOff, HotelDetailPage)
