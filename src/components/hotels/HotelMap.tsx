import { useMemo } from 'react'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { MapBubble } from '~/components/places/maps/MapBubble'
import { MapMarker } from '~/components/places/maps/MapMarker'
import { WebMap } from '~/components/places/maps/WebMap'
import styles from './HotelMap.module.css'

interface HotelMapProps {
  info: { Latitude: number; Longitude: number; HotelName: string }
  onClose?: () => void
}

/** Where a hotel lies; drawn while it is open. */
export function HotelMap({ info: { Latitude, Longitude, HotelName }, onClose }: HotelMapProps) {
  const at = useMemo(() => ({ latitude: Latitude, longitude: Longitude }), [Latitude, Longitude])
  return (
    <FloatLayout halfPopup isOverLay title={HotelName} showClose={onClose !== undefined} onClose={onClose}>
      <WebMap className={styles.map} center={at} zoom={16} scaleControl>
        <MapMarker at={at} />
        <MapBubble at={at} lift={38} title={HotelName} />
      </WebMap>
    </FloatLayout>
  )
}
