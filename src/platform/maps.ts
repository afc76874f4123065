/** What the client uses of the map vendor's script, once this has put `qq.maps` on the window. */
export interface LatLng {
  getLat(): number
  getLng(): number
}

export interface Point {
  x: number
  y: number
}

export interface Size {
  width: number
  height: number
}

/** Everything that can be put on a map and, with nothing, taken off it again. */
interface OnMap {
  setMap(map: MapView | null): void
}

export interface MapOptions {
  center: LatLng
  zoom: number
  styleId?: number
  scaleControl?: boolean
  mapTypeControl?: boolean
  zoomControl?: boolean
  zoomControlOptions?: { position: number }
  scrollwheel?: boolean
}

export interface MapView {
  getCenter(): LatLng
  setCenter(center: LatLng): void
  panTo(center: LatLng): void
  getZoom(): number
  setZoom(zoom: number): void
}

export interface Marker extends OnMap {
  setPosition(position: LatLng): void
  setIcon(icon: object): void
  setRotation(degrees: number): void
}

export interface PolylineOptions {
  map?: MapView
  path: LatLng[]
  strokeColor?: string
  strokeWeight?: number
  geodesic?: boolean
}

/** The parent of drawings of our own: the map calls the three hooks. */
export interface Overlay extends OnMap {
  construct(): void
  draw(): void
  destroy(): void
  getPanes(): { overlayMouseTarget: HTMLElement }
  getProjection(): { fromLatLngToDivPixel(position: LatLng): Point }
}

export interface Geolocation {
  getLocation(
    success: (position: { lat: number; lng: number; city?: string }) => void,
    fail: () => void,
    options?: { timeout?: number; enableHighAccuracy?: boolean },
  ): void
}

export interface Maps {
  LatLng: new (latitude: number, longitude: number) => LatLng
  Point: new (x: number, y: number) => Point
  Size: new (width: number, height: number) => Size
  Map: new (place: HTMLElement, options: MapOptions) => MapView
  MarkerImage: new (url: string, size?: Size, origin?: Point, anchor?: Point, scaledSize?: Size) => object
  Marker: new (options: { position: LatLng }) => Marker
  Polyline: new (options: PolylineOptions) => OnMap
  Overlay: new () => Overlay
  /** Made with a key and the application's name. */
  Geolocation: new (
    key: string,
    application: string,
  ) => Geolocation
  ControlPosition: { TOP_LEFT: number; LEFT_CENTER: number }
  event: {
    addListener(target: object, name: string, listener: () => void): object
    removeListener(listener: object): void
  }
}

declare global {
  interface Window {
    qq?: { maps: Maps }
  }
}
