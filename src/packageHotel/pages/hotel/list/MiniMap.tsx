/*
 * Draws the block of ten rows around the current index and fits the map to their points; a tapped
 * label is turned back into an index of the whole list for the page model.
 */
import { observer } from 'mobx-react-lite'
import { IconButton } from '~/components/kit/icons/IconButton'
import { WebMap } from '~/components/places/maps/WebMap'
import { pointOf } from '~/services/places/GeoPoint'
import type { HotelList } from './HotelList'
import { MultiLabel } from './MultiLabel'
import styles from './map.module.css'

/** The small map above the list: the ten hotels among which the user has scrolled, and the user's position. */
export default observer(function MiniMap({ page }: { page: HotelList }) {
  const { store, currentIndex, ownPosition } = page
  // Rounds down to a multiple of ten: index 23 gives 20, hence rows 20 to 29. The block stays the
  // same until the index reaches 30 or falls below 20.
  const first = currentIndex - (currentIndex % 10)
  const hotels = store.data.slice(first, first + 10)
  // Rows without a position are dropped. The user's position is left out for neighbouring hotels,
  // so the map is fitted to the hotels alone.
  const points = [...hotels.map(pointOf), store.recommendHotel ? undefined : ownPosition].flatMap((at) => at ?? [])
  return (
    <>
      <WebMap
        className={styles.map}
        center={ownPosition}
        zoom={14}
        zoomControl={false}
        fit={hotels.length > 0 ? { points, margin: { top: 32, right: 40, bottom: 8, left: 40 } } : undefined}
      >
        <MultiLabel
          hotels={hotels}
          selected={store.data[currentIndex]}
          position={ownPosition}
          onSelect={(hotel) => page.activitySelectedLabel(store.data.indexOf(hotel))}
        />
      </WebMap>
      <IconButton className={styles.close} icon="close" size={16} label="关闭小地图" onClick={page.closeMiniMap} />
      <button type="button" className={`${styles.control} ${styles.enlarge}`} onClick={page.openMap}>
        大地图
      </button>
    </>
  )
})
