import { createPortal, type ReactNode, useLayoutEffect, useRef, useState } from 'react'
import type { GeoPoint } from '~/services/places/GeoPoint'
import styles from './MapLabel.module.css'
import { toLatLng, useOpenMap } from './OpenMap'

interface MapLabelProps {
  at: GeoPoint
  /** Which point of the label lies on the position: the middle of its lower or upper edge, or its centre. */
  anchor?: 'bottom' | 'top' | 'center'
  /** Screen pixels above the position, to clear a marker. */
  lift?: number
  /** A label with a higher number lies above the others. */
  zIndex?: number
  /** The label steps aside at the map's left and right edge and its buttons, and says in `--aside` by how much. */
  staysInside?: boolean
  /** The content, drawn like any other view; a button in it can be tapped. */
  children: ReactNode
}

const edge = 12

/** Something of our own on the map. The vendor's labels take markup, so no text from outside ever goes into them. */
export function MapLabel(props: MapLabelProps) {
  const { maps, map, element: frame, buttons } = useOpenMap()
  const newest = useRef(props)
  newest.current = props
  const [element] = useState(() => document.createElement('div'))
  const [overlay] = useState(
    () =>
      new (class extends maps.Overlay {
        override construct() {
          this.getPanes().overlayMouseTarget.append(element)
        }
        override draw() {
          const { at, lift = 0, staysInside } = newest.current
          const { x, y } = this.getProjection().fromLatLngToDivPixel(toLatLng(maps, at))
          Object.assign(element.style, { left: `${x}px`, top: `${y - lift}px` })
          if (staysInside) stepAside(element, frame, buttons)
        }
        override destroy() {
          element.remove()
        }
      })(),
  )
  useLayoutEffect(() => {
    element.className = `${styles.label} ${styles[props.anchor ?? 'bottom']}`
    element.style.zIndex = String(props.zIndex ?? 0)
    // The vendor puts an overlay on the map when it is ready to.
    if (element.isConnected) overlay.draw()
  })
  useLayoutEffect(() => {
    overlay.setMap(map)
    return () => overlay.setMap(null)
  }, [])
  return createPortal(props.children, element)
}

function stepAside(label: HTMLElement, frame: HTMLElement, buttons: number): void {
  label.style.setProperty('--aside', '0px')
  const [own, room] = [label.getBoundingClientRect(), frame.getBoundingClientRect()]
  const wanted =
    Math.max(0, room.left + Math.max(edge, buttons + 4) - own.left) + Math.min(0, room.right - edge - own.right)
  // The label steps aside only so far that its position stays under it.
  const most = Math.max(0, own.width / 2 - 2 * edge)
  label.style.setProperty('--aside', `${Math.max(-most, Math.min(most, wanted))}px`)
}
