import { useEffect, useRef, useState } from 'react'
import { FailedState } from '~/components/kit/lists/FailedState'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { initMapAsync } from '~/platform/mapScript'
import type { Maps } from '~/platform/maps'
import styles from './HotelMap.module.css'

interface HotelMapProps {
  info: { Latitude: number; Longitude: number; HotelName: string }
  onClose?: () => void
}

/** The hotel's name as plain text above its marker. The vendor's own labels take markup. */
function createLabel(maps: Maps, text: string, position: InstanceType<Maps['LatLng']>) {
  const element = document.createElement('div')
  element.className = styles.label ?? ''
  element.textContent = text
  return new (class extends maps.Overlay {
    override construct() {
      this.getPanes().overlayMouseTarget.append(element)
    }
    override draw() {
      const { x, y } = this.getProjection().fromLatLngToDivPixel(position)
      Object.assign(element.style, { left: `${x}px`, top: `${y - 80}px` })
    }
    override destroy() {
      element.remove()
    }
  })()
}

function drawMap(place: HTMLElement, { Latitude, Longitude, HotelName }: HotelMapProps['info']): void {
  const maps = window.qq?.maps
  if (!maps) return
  const center = new maps.LatLng(Latitude, Longitude)
  const map = new maps.Map(place, { center, zoom: 16, scaleControl: true, mapTypeControl: false })
  new maps.Marker({ map, position: center })
  createLabel(maps, HotelName, center).setMap(map)
}

/** Where a hotel lies; drawn while it is open. */
export function HotelMap({ info, onClose }: HotelMapProps) {
  const place = useRef<HTMLDivElement>(null)
  const [failure, setFailure] = useState('')
  useEffect(() => {
    if (failure) return
    initMapAsync().then(
      () => place.current && drawMap(place.current, info),
      (reason: Error) => setFailure(reason.message),
    )
  }, [failure])
  return (
    <FloatLayout halfPopup isOverLay title={info.HotelName} showClose={onClose !== undefined} onClose={onClose}>
      {failure ? (
        <FailedState text={failure} onRetry={() => setFailure('')} />
      ) : (
        <div ref={place} className={styles.map} />
      )}
    </FloatLayout>
  )
}
