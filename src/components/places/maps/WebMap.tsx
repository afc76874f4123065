import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react'
import { classes } from '~/components/kit/classes'
import { FailedState } from '~/components/kit/lists/FailedState'
import { initMapAsync } from '~/platform/mapScript'
import type { GeoPoint } from '~/services/places/GeoPoint'
import { type Fit, fitView, pixelsBetween } from './fitView'
import { BUTTONS, type OpenMap, OpenMapContext, toLatLng } from './OpenMap'
import styles from './WebMap.module.css'

interface WebMapProps {
  /** The middle of the map. The map is made as soon as there is one, and goes to every new object that it is given. */
  center: GeoPoint | undefined
  /** The zoom that the map has at first; it takes every new one that it is given. */
  zoom: number
  /**
   * Points that have to be in sight. They count more than `center` and `zoom`; the view is fitted again when the points
   * or their margin change.
   */
  fit?: Fit
  /** A point to bring into sight: the map glides to every new one that lies outside. */
  reveal?: GeoPoint
  /** What lies over the lower part of the map: nothing is in sight under it. */
  cover?: RefObject<HTMLElement | null>
  zoomControl?: 'TOP_LEFT' | 'LEFT_CENTER' | false
  scaleControl?: boolean
  /** The number of one of the vendor's styles. */
  styleId?: number
  /** The page works without its map: where the vendor's script does not come, a plain ground stays. */
  isOptional?: boolean
  /** The user has dragged the map and let it go; moves that the page asks for are not reported. */
  onPan?: (center: GeoPoint) => void
  /** The class that gives the map its size: it has none of its own. */
  className?: string
  /** `MapMarker`, `MapLines`, `MapLabel` and `MapBubble`. */
  children?: ReactNode
}

/** A map of the vendor. Its script is fetched after the first drawing, and the map is made once. */
export function WebMap(props: WebMapProps) {
  const { center, zoom, fit, reveal, isOptional, className, children } = props
  const place = useRef<HTMLDivElement>(null)
  const newest = useRef(props)
  newest.current = props
  const [script, setScript] = useState<'coming' | 'there' | Error>('coming')
  const [open, setOpen] = useState<OpenMap>()

  useEffect(() => {
    if (script === 'coming') initMapAsync().then(() => setScript('there'), setScript)
  }, [script])

  useEffect(() => {
    const maps = window.qq?.maps
    const element = place.current
    if (open || script !== 'there' || !maps || !element || !center) return
    const { zoomControl = 'TOP_LEFT', scaleControl = false, styleId } = props
    // Fitted from the start: labels that jump a moment later would be missed by a thumb.
    const view = fit?.points.length ? fitView(fit, element.clientWidth, element.clientHeight) : { center, zoom }
    const map = new maps.Map(element, {
      center: toLatLng(maps, view.center),
      zoom: view.zoom,
      styleId,
      scaleControl,
      mapTypeControl: false,
      scrollwheel: true,
      zoomControl: zoomControl !== false,
      zoomControlOptions: { position: maps.ControlPosition[zoomControl || 'TOP_LEFT'] },
    })
    setOpen({ maps, map, element, buttons: zoomControl === 'LEFT_CENTER' ? BUTTONS : 0 })
  }, [script, center])

  useEffect(() => {
    if (!open) return
    const listener = open.maps.event.addListener(open.map, 'dragend', () => {
      const middle = open.map.getCenter()
      newest.current.onPan?.({ latitude: middle.getLat(), longitude: middle.getLng() })
    })
    return () => open.maps.event.removeListener(listener)
  }, [open])

  const fitted = fit?.points.length ? JSON.stringify(fit) : ''
  useEffect(() => {
    if (open && center && !fitted) open.map.setCenter(toLatLng(open.maps, center))
  }, [open, center, fitted])

  useEffect(() => {
    if (!fitted) open?.map.setZoom(zoom)
  }, [open, zoom, fitted])

  useEffect(() => {
    if (!open || !fit || !fitted) return
    // The observer reports at once, and again whenever the page gives the map more or less room.
    const room = new ResizeObserver(() => {
      const view = fitView(fit, open.element.clientWidth, open.element.clientHeight)
      open.map.setZoom(view.zoom)
      open.map.setCenter(toLatLng(open.maps, view.center))
    })
    room.observe(open.element)
    return () => room.disconnect()
  }, [open, fitted])

  useEffect(() => {
    if (!open || !reveal) return
    const { maps, map, element } = open
    const middle = map.getCenter()
    const from = { latitude: middle.getLat(), longitude: middle.getLng() }
    const { x, y } = pixelsBetween(from, reveal, map.getZoom())
    const { top, bottom, width, height } = element.getBoundingClientRect()
    const lowest = (props.cover?.current?.getBoundingClientRect().top ?? bottom) - top - height / 2
    if (Math.abs(x) > width / 2 || y < -height / 2 || y > lowest) map.panTo(toLatLng(maps, reveal))
  }, [open, reveal?.latitude, reveal?.longitude])

  return (
    <div className={classes(styles.map, className)}>
      <div ref={place} className={styles.fill} />
      {script instanceof Error && !isOptional && (
        <FailedState className={styles.fill} text={script.message} onRetry={() => setScript('coming')} />
      )}
      {open && <OpenMapContext.Provider value={open}>{children}</OpenMapContext.Provider>}
    </div>
  )
}
