import type { LabelOptions, MarkerOptions, PolylineOptions, LatLng as Position } from '../../../src/platform/maps'
import { announce } from './event'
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
    fromLatLngToDivPixel: (position: Position) => this.#map?.toPane(position) ?? new Point(0, 0),
  })

  setMap(map: MapView | null): void {
    if (this.#map === map) return
    if (this.#map?.pieces.delete(this)) this.destroy()
    this.#map = map
    if (!map) return
    this.construct()
    map.pieces.add(this)
    this.draw()
  }
}

/** A drawing of ours at one position. */
class Placed extends Overlay {
  protected readonly element = document.createElement('div')
  protected offset = new Size(0, 0)
  #position: Position

  constructor(position: Position) {
    super()
    this.#position = position
    this.element.style.cssText = 'position:absolute;white-space:nowrap;cursor:pointer'
    this.element.addEventListener('click', (event) => {
      event.stopPropagation()
      announce(this, 'click')
    })
  }

  override construct(): void {
    this.getPanes().overlayMouseTarget.append(this.element)
  }
  override destroy(): void {
    this.element.remove()
  }
  override draw(): void {
    const { x, y } = this.getProjection().fromLatLngToDivPixel(this.#position)
    this.element.style.left = `${x + this.offset.width}px`
    this.element.style.top = `${y + this.offset.height}px`
  }

  getPosition = () => this.#position
  setPosition(position: Position): void {
    this.#position = position
    this.draw()
  }
  setZIndex(zIndex: number): void {
    this.element.style.zIndex = String(zIndex)
  }
  setVisible(visible: boolean): void {
    this.element.style.display = visible ? '' : 'none'
  }
}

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

export class Marker extends Placed {
  readonly #picture = new Image()

  constructor({ map, position, icon = pin, rotation = 0, title = '', zIndex = 0 }: MarkerOptions) {
    super(position)
    this.element.append(this.#picture)
    this.element.title = title
    this.setIcon(icon as MarkerImage)
    this.setRotation(rotation)
    this.setZIndex(zIndex)
    if (map) this.setMap(map as MapView)
  }

  setIcon({ url, anchor, scaledSize }: MarkerImage): void {
    this.#picture.src = url
    this.#picture.style.cssText += `;display:block;width:${scaledSize.width}px;height:${scaledSize.height}px`
    this.offset = new Size(-anchor.x, -anchor.y)
  }
  setRotation(degrees: number): void {
    this.#picture.style.transform = `rotate(${degrees}deg)`
  }
}

export class Label extends Placed {
  constructor({ map, position, content, offset, style, zIndex = 0, visible = true }: LabelOptions) {
    super(position)
    if (offset) this.offset = offset
    this.element.style.cssText += ';padding:2px 4px;border:1px solid #999;background:#fff;font-size:12px'
    this.setContent(content)
    this.setStyle(style ?? {})
    this.setZIndex(zIndex)
    this.setVisible(visible)
    if (map) this.setMap(map as MapView)
  }

  setContent(content: string): void {
    this.element.innerHTML = content
  }
  setStyle(style: NonNullable<LabelOptions['style']>): void {
    Object.assign(this.element.style, style)
  }
}

export class Polyline extends Overlay {
  readonly #path: Position[]
  readonly #drawing = document.createElementNS('http://www.w3.org/2000/svg', 'svg')
  readonly #line = document.createElementNS('http://www.w3.org/2000/svg', 'polyline')

  constructor({ map, path, strokeColor = '#3777ff', strokeWeight = 5 }: PolylineOptions) {
    super()
    this.#path = path
    this.#drawing.style.cssText = 'position:absolute;width:1px;height:1px;overflow:visible;pointer-events:none'
    this.#line.style.cssText = `fill:none;stroke:${strokeColor};stroke-width:${strokeWeight}px;stroke-linejoin:round;stroke-linecap:round`
    this.#drawing.append(this.#line)
    if (map) this.setMap(map as MapView)
  }

  override construct(): void {
    this.getPanes().overlayMouseTarget.prepend(this.#drawing)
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
