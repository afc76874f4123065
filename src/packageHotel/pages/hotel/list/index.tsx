/*
 * Builds the page model from the handed-over booking, starts the first search and shows either the
 * list or the big map under one search head. The list asks the store for the next page when it is
 * scrolled to its end, and tells the page model its top row while the small map is open. Both
 * views read the same model, so rows, filters and the current hotel survive a switch between them.
 * Leaving the page stops the search.
 */
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect } from 'react'
import { withHotelRecord } from '~/components/hotels/withHotelRecord'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Tips } from '~/components/kit/display/Tips'
import { ListView } from '~/components/kit/lists/ListView'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { AtScrollView } from '~/components/kit/popups/AtScrollView'
import { lazyPart } from '~/components/kit/popups/lazyPart'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import { useModel } from '~/components/kit/useModel'
import { currentPage } from '~/platform/navigation'
import { QlpAPI } from '~/services/core/navigation/QlpAPI'
import { type HotelListHandoff, type HotelListRow, hotelListHandOff } from '~/services/hotels/handOffs'
import { FilterBar } from './FilterBar'
import { HotelItem } from './HotelItem'
import { HotelList } from './HotelList'
import styles from './list.module.css'
import { SearchHead } from './SearchHead'

/**
 * Both maps are imported on demand, so a user who stays with the list does not load their code.
 */
const MiniMap = lazyPart(() => import('./MiniMap'))
const MapPage = lazyPopup('酒店列表', () => import('./MapPage'))

const idOf = (hotel: HotelListRow | undefined) => hotel?.HotelID

const nothingFound = '未找到符合条件的酒店'

/**
 * The search state steers the list: only in the ready state does scrolling ask for another page,
 * so nothing is asked for twice while loading, after a failure or past the last page.
 */
const Hotels = observer(({ page }: { page: HotelList }) => {
  const { state, message, retry } = page.store.search
  // The two methods are passed on without their store, which works because List binds them.
  // Clearing the filters passes an empty array: leaving the argument out would search with the old
  // options again.
  const { data, recommendHotel, chosen, searchHotelList, execSifteData } = page.store
  // Depends on the page alone, so the function stays the same between renders; it reads the
  // current index when it is called, not when it is made.
  const row = useCallback(
    (hotel: HotelListRow, index: number) => (
      <HotelItem rowData={hotel} isSelected={page.showMiniMap && index === page.currentIndex} onOpen={page.openHotel} />
    ),
    [page],
  )
  return (
    <AtScrollView className={styles.hotels}>
      {recommendHotel && data.length > 0 && (
        <div className={styles.nearby}>
          <Tips tone="amber" text={nothingFound} />
          <h2>附近的酒店</h2>
        </div>
      )}
      <ListView
        cards
        grows
        screen={5}
        data={data}
        renderRow={row}
        keyOf={idOf}
        reveal={page.reveal}
        isLoading={state === 'loading'}
        failure={state === 'failed' ? message : undefined}
        onRetry={retry}
        onScrollToLower={state === 'ready' ? searchHotelList : undefined}
        onTopRow={page.showMiniMap ? page.select : undefined}
        skeleton={Array.from({ length: 4 }, (_, place) => (
          <Skeleton key={place} className={styles.coming} lines={4} action={false} />
        ))}
        renderEmpty={
          <NoData text={nothingFound}>
            {Boolean(chosen?.length) && (
              <Button kind="row-second" onClick={() => execSifteData([])}>
                清除筛选
              </Button>
            )}
          </NoData>
        }
      />
    </AtScrollView>
  )
})

const HotelListPage = observer(({ booking }: { booking: HotelListHandoff }) => {
  // The constructor of List asks for nothing; getHotelList starts the first search.
  const page = useModel(
    () => new HotelList(booking),
    ({ store }) => store.getHotelList(),
  )
  // A missing parameter becomes an empty string, which counts as not embedded; any other value has
  // the search head outlined.
  const { sourceTypeID = '' } = currentPage().query
  // The effect does nothing at the start and returns stop as its cleanup. Without it, a search
  // that asks again every two seconds could go on after the page is gone.
  useEffect(() => page.store.search.stop, [page])
  useEffect(() => {
    QlpAPI.setSourceTypeID(sourceTypeID)
    QlpAPI.setPlatform(booking.platform)
  }, [sourceTypeID, booking])
  // The big map replaces the list and brings a filter bar of its own, so only one bar is present
  // at a time.
  return (
    <Page className={styles.page}>
      <Navbar>酒店列表</Navbar>
      <SearchHead page={page} isEmbedded={sourceTypeID !== ''} />
      {page.mapVisible ? (
        <MapPage page={page} onBack={page.closeMap} />
      ) : (
        <>
          <FilterBar store={page.store} />
          {page.showMiniMap && (
            <div className={styles.miniMap}>
              <MiniMap page={page} />
            </div>
          )}
          <Hotels page={page} />
        </>
      )}
    </Page>
  )
})

/**
 * HotelListPage reads the booking without a check, so it must be rendered through this wrapper and
 * not directly.
 */
export default withHotelRecord('酒店列表', hotelListHandOff, HotelListPage, nothingFound)
