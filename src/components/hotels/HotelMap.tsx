/*
 * Draws one hotel on a map, either in place or in a popup titled with its name. The popup wraps
 * the same inline map, so both show the same marker and name bubble.
 */
import { useMemo } from 'react'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { MapBubble } from '~/components/places/maps/MapBubble'
import { MapMarker } from '~/components/places/maps/MapMarker'
import { WebMap } from '~/components/places/maps/WebMap'
import { toGeoPoint } from '~/services/places/GeoPoint'
import styles from './HotelMap.module.css'

interface PlacedHotel {
  Latitude: number
  Longitude: number
  HotelName: string
}

/** One hotel with its name; nothing without its position. */
export function HotelOnMap({ info, className }: { info: PlacedHotel; className?: string }) {
  const { Latitude, Longitude, HotelName } = info
  // The memo keeps the point one object until a coordinate changes. It stands above the early
  // return because hooks must run on every render, even when there is no position.
  const at = useMemo(() => toGeoPoint(Latitude, Longitude), [Latitude, Longitude])
  if (!at) return null
  return (
    <WebMap className={className} center={at} zoom={16} scaleControl>
      <MapMarker at={at} />
      <MapBubble at={at} lift={38} title={HotelName} />
    </WebMap>
  )
}

/** Where a hotel lies; drawn while it is open. */
export const HotelMap = ({ info, onClose }: { info: PlacedHotel; onClose: () => void }) => (
  <FloatLayout halfPopup isOverLay title={info.HotelName} onClose={onClose}>
    <HotelOnMap className={styles.map} info={info} />
  </FloatLayout>
)
