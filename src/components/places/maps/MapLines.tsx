import { useEffect } from 'react'
import type { GeoPoint } from '~/services/places/GeoPoint'
import { toLatLng, useOpenMap } from './OpenMap'

interface MapLine {
  points: readonly GeoPoint[]
  color: string
}

/** Lines on the map, later ones over earlier ones. A new list replaces them all. */
export function MapLines({ lines }: { lines: readonly MapLine[] }) {
  const { maps, map } = useOpenMap()
  useEffect(() => {
    const drawn = lines.map(({ points, color }) => {
      const path = points.map((point) => toLatLng(maps, point))
      return new maps.Polyline({ map, path, strokeColor: color, strokeWeight: 6, geodesic: true })
    })
    return () => {
      for (const line of drawn) line.setMap(null)
    }
  }, [lines])
  return null
}
