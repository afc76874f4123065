import { useEffect, useState } from 'react'
import type { GeoPoint } from '~/services/places/GeoPoint'
import { toLatLng, useOpenMap } from './OpenMap'

/** A picture and its size in screen pixels. */
interface MarkerPicture {
  url: string
  width: number
  height: number
  /** How far below its upper edge the picture touches the position; without it the middle does. */
  foot?: number
}

interface MapMarkerProps {
  at: GeoPoint
  /** The vendor's pin unless one is given. */
  picture?: MarkerPicture
  /** Degrees, clockwise. */
  rotation?: number
}

/** A picture on the map. It is made once, and then moved, turned and given other pictures. */
export function MapMarker({ at, picture, rotation = 0 }: MapMarkerProps) {
  const { maps, map } = useOpenMap()
  const [marker] = useState(() => new maps.Marker({ position: toLatLng(maps, at) }))
  useEffect(() => {
    if (!picture) return
    const { url, width, height, foot = height / 2 } = picture
    const size = new maps.Size(width, height)
    marker.setIcon(new maps.MarkerImage(url, size, new maps.Point(0, 0), new maps.Point(width / 2, foot), size))
  }, [picture?.url, picture?.width, picture?.height])
  useEffect(() => marker.setPosition(toLatLng(maps, at)), [at.latitude, at.longitude])
  useEffect(() => marker.setRotation(rotation), [rotation])
  useEffect(() => {
    marker.setMap(map)
    return () => marker.setMap(null)
  }, [])
  return null
}
