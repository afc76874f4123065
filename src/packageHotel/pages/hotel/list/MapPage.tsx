/*
 * Shows the search's hotels on a full-screen map, with a counter, and at its foot the controls and
 * the card of the current hotel. The page model holds the current index and the positions, while
 * its store holds the rows and the search state; only the starting centre, the point to reveal and
 * the route goal are local. Panning the map, tapping a label and the arrows call the page model,
 * and the changed index or rows come back through the observer. Asking for the way to a hotel sets
 * the goal, which opens a sheet of route links.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { IconButton } from '~/components/kit/icons/IconButton'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { ActionSheet } from '~/components/kit/popups/ActionSheet'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { WebMap } from '~/components/places/maps/WebMap'
import { leaveFor } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import type { HotelListRow } from '~/services/hotels/handOffs'
import type { GeoPoint } from '~/services/places/GeoPoint'
import { pointOf } from '~/services/places/GeoPoint'
import { FilterBar } from './FilterBar'
import { HotelItem } from './HotelItem'
import type { HotelList } from './HotelList'
import type { List } from './List'
import { MultiLabel } from './MultiLabel'
import styles from './map.module.css'
import { routeLinks } from './routeLinks'

/**
 * Nothing is shown for a finished search without rows, because the page announces that case in a
 * toast. The total may exceed the rows loaded so far: with 20 rows of 135 it reads 135 found, the
 * first 20 shown.
 */
const Count = observer(({ store }: { store: List }) => {
  const { data, totalResults } = store
  const { state, message, retry } = store.search
  if (state === 'finished' && data.length === 0) return null
  return (
    <p className={styles.count} role="status">
      {state === 'loading' ? (
        '正在为您加载酒店...'
      ) : state === 'failed' ? (
        <>
          {message}{' '}
          <Button kind="link" onClick={retry}>
            重试
          </Button>
        </>
      ) : (
        <>
          共{totalResults}家酒店，展示前<b>{data.length}</b>家
        </>
      )}
    </p>
  )
})

/** The hotels on a map that fills the screen: moving it searches again, and one hotel at a time has its card. */
export default observer(function MapPage({ page, onBack }: { page: HotelList; onBack: () => void }) {
  const { store, currentIndex, located, ownPosition } = page
  const { data, recommendHotel } = store
  // Undefined while there are no rows or the index lies beyond them; the foot then has no card.
  const hotel = data[currentIndex]
  // The map starts at the user or at the first hotel; later results leave it where the user has moved it.
  const [start, setStart] = useState(recommendHotel ? undefined : ownPosition)
  // The first row may lack a position, so the first one that has a point counts. Setting the state
  // during rendering is allowed here because the check on start ends it after one further render.
  // If no row has a point, start stays empty and later rows are tried. For neighbouring hotels the
  // user's own position is left out, so the map starts at a hotel.
  const first = data.map(pointOf).find(Boolean)
  if (!start && first) setStart(first)
  // Set by the arrows only: a label that is tapped is already in view, whereas the next or
  // previous hotel may lie outside it.
  const [revealed, setRevealed] = useState<GeoPoint>()
  const foot = useRef<HTMLDivElement>(null)
  const [goal, setGoal] = useState<GeoPoint>()

  // The effect depends on this boolean and not on the rows, so the toast comes once each time the
  // result turns empty, not at every render.
  const isEmpty = store.search.state === 'finished' && data.length === 0
  useEffect(() => {
    if (isEmpty) showToast({ title: '未找到符合条件的酒店，请重新查询' })
  }, [isEmpty])

  // The sheet opens only with a point to lead to; a hotel without one gets a toast instead.
  function openMap(row: HotelListRow): void {
    const point = pointOf(row)
    if (point) setGoal(point)
    else showToast({ title: '该酒店暂无位置信息' })
  }

  // Answers undefined where no row exists, such as index -1 before the first hotel or 20 among 20
  // rows. The next arrow then falls back to a gap that fills its place.
  const arrow = (index: number, icon: 'back' | 'arrow-right', label: string) =>
    data[index] && (
      <IconButton
        className={styles.control}
        icon={icon}
        label={label}
        onClick={() => {
          // Both calls use the same index, so the card and the revealed point belong to one hotel.
          page.select(index)
          setRevealed(pointOf(data[index]))
        }}
      />
    )

  return (
    <FloatLayout popup title="酒店列表" onClose={onBack}>
      <Navbar onBack={onBack}>酒店列表</Navbar>
      <FilterBar store={store} />
      <div className={styles.full}>
        <WebMap
          className={styles.map}
          center={located ?? start}
          zoom={14}
          reveal={revealed}
          cover={foot}
          scaleControl
          onPan={page.searchHotelByCoordinate}
        >
          <MultiLabel
            hotels={data}
            selected={hotel}
            position={located ?? ownPosition}
            onSelect={(tapped) => page.select(data.indexOf(tapped))}
          />
        </WebMap>
        <Count store={store} />
        <div ref={foot} className={styles.foot}>
          <div className={styles.controls}>
            <IconButton className={styles.control} icon="locate" label="定位到我的位置" onClick={page.geolocation} />
            <button type="button" className={styles.control} onClick={onBack}>
              <Iconfont icon="back" />
              回列表
            </button>
            {arrow(currentIndex - 1, 'back', '上一家')}
            {arrow(currentIndex + 1, 'arrow-right', '下一家') || <span className={styles.gap} />}
          </div>
          {hotel && <HotelItem rowData={hotel} onOpen={page.openHotel} openMap={openMap} />}
        </div>
      </div>
      {goal && (
        <ActionSheet
          vertical
          listItem={routeLinks(goal).map(([title, address]) => ({
            title,
            onClick() {
              // Clearing the goal closes the sheet before leaving, so it is not still open when
              // the user comes back.
              setGoal(undefined)
              leaveFor(address)
            },
          }))}
          onClose={() => setGoal(undefined)}
        />
      )}
    </FloatLayout>
  )
})
