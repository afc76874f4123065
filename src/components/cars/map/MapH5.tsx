import { Fragment, type ReactNode, useMemo } from 'react'
import { MapBubble } from '~/components/places/maps/MapBubble'
import { MapLines } from '~/components/places/maps/MapLines'
import { MapMarker } from '~/components/places/maps/MapMarker'
import { BUTTONS } from '~/components/places/maps/OpenMap'
import { WebMap } from '~/components/places/maps/WebMap'
import { pixels } from '~/platform/units'
import type { CarMapLine, CarMapMarker } from '~/services/cars/map/mapPieces'
import type { GeoPoint } from '~/services/places/GeoPoint'
import styles from './MapH5.module.css'

interface MapH5Props {
  markers: readonly CarMapMarker[]
  polyline?: readonly CarMapLine[]
  /** What has to be in sight; without it the view follows the markers. */
  includes?: readonly GeoPoint[]
  /** The closest zoom, for points that lie near each other. */
  zoom?: number
  /** A label hangs under the lowest point. */
  hasLabelBelow?: boolean
  /** Further labels. */
  children?: ReactNode
}

const noLines: CarMapLine[] = []

/** A pin stands on its point, the car lies on it. */
const footOf = ({ id, height }: CarMapMarker) => (id === 'car' ? height / 2 : height - 5)

/** How far above its point a label clears a marker. */
export const liftOf = (marker: CarMapMarker): number => footOf(marker) + 2

/** The map of a car page; it fills its place. Rides are called and followed without it, too. */
export function MapH5({
  markers,
  polyline = noLines,
  includes = markers,
  zoom = 15,
  hasLabelBelow,
  children,
}: MapH5Props) {
  // The markers stay clear of the status bar and a label above, of the panel's round corners below, and so far of the
  // buttons at the left that a label finds room beside these.
  const bottom = hasLabelBelow ? 170 : 70
  const margin = useMemo(
    () => ({ top: pixels(300), right: pixels(90), bottom: pixels(bottom), left: Math.max(pixels(130), BUTTONS + 28) }),
    [bottom],
  )
  const points = includes.map(({ latitude, longitude }) => ({ latitude, longitude }))
  return (
    <WebMap
      className={styles.map}
      center={markers[0]}
      zoom={zoom}
      fit={{ points, margin, closest: zoom }}
      zoomControl="LEFT_CENTER"
      styleId={1}
      isOptional
    >
      <MapLines lines={polyline} />
      {markers.map((marker) => (
        <Fragment key={marker.id}>
          <MapMarker
            at={marker}
            picture={{ url: marker.iconPath, width: marker.width, height: marker.height, foot: footOf(marker) }}
            rotation={marker.rotate}
          />
          {marker.callout && (
            <MapBubble at={marker} lift={liftOf(marker)}>
              <Figures text={marker.callout.content} />
            </MapBubble>
          )}
        </Fragment>
      ))}
      {children}
    </WebMap>
  )
}

/** A text whose distances and times stand out. */
export const Figures = ({ text }: { text: string }) => (
  <>{text.split(/([\d.]+(?:公里|米|分钟))/).map((part, place) => (place % 2 ? <b key={part}>{part}</b> : part))}</>
)
