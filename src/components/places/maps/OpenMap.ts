import { createContext, useContext } from 'react'
import type { Maps, MapView } from '~/platform/maps'
import type { GeoPoint } from '~/services/places/GeoPoint'

/** How far the vendor's zoom buttons reach into the map where they stand in the middle of its left edge, in pixels. */
export const BUTTONS = 48

/** The vendor's map that a `WebMap` has made, for what lies on it. */
export interface OpenMap {
  maps: Maps
  map: MapView
  element: HTMLElement
  /** What labels leave free at the left edge for the buttons. */
  buttons: number
}

export const OpenMapContext = createContext<OpenMap | undefined>(undefined)

export function useOpenMap(): OpenMap {
  const open = useContext(OpenMapContext)
  if (!open) throw new Error('Markers, lines and labels belong inside a WebMap')
  return open
}

export const toLatLng = (maps: Maps, { latitude, longitude }: GeoPoint) => new maps.LatLng(latitude, longitude)
