/*
 * Places a price button at each hotel that has a position and, above them all, a mark for the
 * user. It keeps no state: a tap hands the row to the caller, who decides what becomes selected.
 */
import { classes } from '~/components/kit/classes'
import { MapLabel } from '~/components/places/maps/MapLabel'
import { amountText } from '~/services/core/values/money'
import type { HotelListRow } from '~/services/hotels/handOffs'
import { type GeoPoint, pointOf } from '~/services/places/GeoPoint'
import styles from './map.module.css'

interface MultiLabelProps {
  hotels: readonly HotelListRow[]
  /**
   * Must be the very object from hotels, since it is compared by identity; an equal copy would
   * highlight nothing.
   */
  selected?: HotelListRow
  /** The user's position. */
  position?: GeoPoint
  /**
   * Receives the same row object, so callers can find its index with indexOf.
   */
  onSelect: (hotel: HotelListRow) => void
}

/** Labels on a map with the prices of hotels. */
export const MultiLabel = ({ hotels, selected, position, onSelect }: MultiLabelProps) => (
  <>
    {hotels.map((hotel) => {
      const at = pointOf(hotel)
      // Also sets the stacking: 1 for the selected label, 0 for the others, and 2 for the user's
      // mark.
      const isSelected = hotel === selected
      return (
        at && (
          <MapLabel key={hotel.HotelID} at={at} zIndex={Number(isSelected)}>
            <button
              type="button"
              className={classes(styles.label, isSelected && styles.selected)}
              aria-pressed={isSelected}
              title={hotel.HotelName}
              onClick={() => onSelect(hotel)}
            >
              ￥{amountText(hotel.MinPrice)}起
            </button>
          </MapLabel>
        )
      )
    })}
    {position && (
      <MapLabel at={position} anchor="center" zIndex={2}>
        <span className={styles.position} role="img" aria-label="我的位置" />
      </MapLabel>
    )}
  </>
)
