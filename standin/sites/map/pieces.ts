/*
 * Provides what lies on a map: pictures for markers and SVG lines, both built on a common base
 * that attaches to a `MapView`. `setMap` drives the life of a piece: `destroy` on leaving a map,
 * then `construct` and `draw` on the new one, after which the map calls `draw` at each redraw.
 * Positions become pixels through the map's `toPane`, so pieces hold no view state.
 */
import type { PolylineOptions, LatLng as Position } from '../../../src/platform/maps'
import { Point, Size } from './geometry'
import type { MapView } from './MapView'

/** The parent of everything that lies on a map: `construct` when it is put there, `draw` as the view moves. */
export class Overlay {
  #map: MapView | null = null

  construct(): void {}
  draw(): void {}
  destroy(): void {}

  getMap = () => this.#map
  getPanes = () => ({ overlayMouseTarget: this.#map?.pane as HTMLElement })
  getProjection = () => ({
    // Off a map every position gives (0, 0), so setters may draw before there is one.
    fromLatLngToDivPixel: (position: Position) => this.#map?.toPane(position) ?? new Point(0, 0),
  })

  setMap(map: MapView | null): void {
    if (this.#map === map) return
    if (this.#map?.pieces.delete(this)) this.destroy()
    // Must come before `construct`, which takes its pane from the map set here.
    this.#map = map
    if (!map) return
    this.construct()
    map.pieces.add(this)
    this.draw()
  }
}

/**
 * With only a url the picture is 24 by 34 and its anchor (12, 34), the middle of the lower edge.
 */
export class MarkerImage {
  constructor(
    readonly url: string,
    readonly size = new Size(24, 34),
    readonly origin = new Point(0, 0),
    readonly anchor = new Point(size.width / 2, size.height),
    readonly scaledSize = size,
  ) {}
}

const pin = new MarkerImage(
  `data:image/svg+xml,${encodeURIComponent(
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 34"><path d="M12 33S1 19 1 12a11 11 0 0 1 22 0c0 7-11 21-11 21z" fill="#d93a3a" stroke="#fff"/><circle cx="12" cy="12" r="4" fill="#fff"/></svg>',
  )}`,
)

export class Marker extends Overlay {
  readonly #picture = new Image()
  #icon = pin
  #position: Position

  constructor({ position }: { position: Position }) {
    super()
    this.#position = position
    this.#picture.alt = ''
    this.#picture.style.cssText = 'position:absolute;max-width:none;pointer-events:none'
    // Comes after `#position` is set, as `setIcon` draws at once.
    this.setIcon(pin)
  }

  override construct(): void {
    this.getPanes().overlayMouseTarget.append(this.#picture)
  }
  override destroy(): void {
    this.#picture.remove()
  }
  override draw(): void {
    const { x, y } = this.getProjection().fromLatLngToDivPixel(this.#position)
    const { anchor, scaledSize } = this.#icon
    // Puts the anchor on the position: a point at (100, 50) sets the default pin's left to 88 and
    // its top to 16.
    Object.assign(this.#picture.style, {
      left: `${x - anchor.x}px`,
      top: `${y - anchor.y}px`,
      width: `${scaledSize.width}px`,
      height: `${scaledSize.height}px`,
    })
  }

  setPosition(position: Position): void {
    this.#position = position
    this.draw()
  }
  setIcon(icon: MarkerImage): void {
    this.#icon = icon
    this.#picture.src = icon.url
    this.draw()
  }
  setRotation(degrees: number): void {
    // Kept apart from the styles `draw` writes, so the turn outlasts later redraws.
    this.#picture.style.transform = `rotate(${degrees}deg)`
  }
}

export class Polyline extends Overlay {
  readonly #path: Position[]
  readonly #drawing = document.createElementNS('http://www.w3.org/2000/svg', 'svg')
  readonly #line = document.createElementNS('http://www.w3.org/2000/svg', 'polyline')

  constructor({ map, path, strokeColor = '#3777ff', strokeWeight = 5 }: PolylineOptions) {
    super()
    this.#path = path
    // The one pixel marks only the origin; points far off or negative still show, since overflow
    // is visible.
    this.#drawing.style.cssText = 'position:absolute;width:1px;height:1px;overflow:visible;pointer-events:none'
    this.#line.style.cssText = `fill:none;stroke:${strokeColor};stroke-width:${strokeWeight}px;stroke-linejoin:round;stroke-linecap:round`
    this.#drawing.append(this.#line)
    // Comes last, because `setMap` constructs and draws at once and needs the line in place.
    if (map) this.setMap(map as MapView)
  }

  override construct(): void {
    this.getMap()?.linePane.append(this.#drawing)
  }
  override destroy(): void {
    this.#drawing.remove()
  }
  override draw(): void {
    const { fromLatLngToDivPixel } = this.getProjection()
    this.#line.setAttribute(
      'points',
      this.#path
        .map(fromLatLngToDivPixel)
        .map(({ x, y }) => `${x},${y}`)
        .join(' '),
    )
  }
}
