/*
 * Draws a map that answers drags, pinches, the wheel and buttons. The state is a centre on the
 * plane and a zoom that may be fractional; once built, the map changes them through `setZoom` and
 * `#moveTo`, which announce the change and ask `redraw` for a frame. That frame paints the ground
 * first, then the pieces, then tells listeners that the view is idle. Pieces can place themselves
 * by `toPane`, which counts from the middle of the view, where both panes have their origin.
 */
import type { MapOptions, LatLng as Position } from '../../../src/platform/maps'
import { announce } from './event'
import { fromPlane, Point, toPlane } from './geometry'
import { drawGround } from './ground'

export const ControlPosition = { TOP_LEFT: 1, LEFT_CENTER: 4 }

const closest = 18
const farthest = 3

const layer = (place: HTMLElement, style: string) => {
  const made = document.createElement('div')
  made.style.cssText = `position:absolute;${style}`
  place.append(made)
  return made
}

/** A map that can be dragged and zoomed. What lies on it registers in `pieces` and is drawn whenever the view moves. */
export class MapView {
  readonly pieces = new Set<{ draw(): void }>()
  /** Holds what lies on the map, in pixels from the view's middle. */
  readonly pane: HTMLElement
  /** The same for lines, which lie under all else. */
  readonly linePane: HTMLElement
  readonly #canvas = document.createElement('canvas')
  readonly #fingers = new Map<number, Point>()
  #centre: Point
  #zoom: number
  #frame = 0

  constructor(place: HTMLElement, options: MapOptions) {
    const { center, zoom, scaleControl, zoomControl = true, zoomControlOptions, scrollwheel = true } = options
    this.#centre = toPlane(center)
    this.#zoom = zoom
    place.replaceChildren()
    const root = layer(place, 'inset:0;overflow:hidden;touch-action:none;user-select:none;cursor:grab')
    // The root is placed absolutely, so a static `place` would leave it to fill some outer element
    // instead.
    if (getComputedStyle(place).position === 'static') place.style.position = 'relative'
    this.#canvas.style.cssText = 'position:absolute;width:100%;height:100%'
    root.append(this.#canvas)
    this.linePane = layer(root, 'left:50%;top:50%')
    // The `z-index` makes a stacking context, so what pieces set for themselves stays inside the
    // pane and cannot cover the buttons.
    this.pane = layer(root, 'left:50%;top:50%;z-index:0')
    if (scaleControl) this.#addScale(root)
    if (zoomControl) this.#addButtons(root, zoomControlOptions?.position === ControlPosition.LEFT_CENTER)
    this.#followFingers(root)
    if (scrollwheel) {
      root.addEventListener(
        'wheel',
        (event) => {
          event.preventDefault()
          // 300 units of wheel travel make one level; upward is negative and so zooms in.
          this.setZoom(this.#zoom - event.deltaY / 300)
        },
        { passive: false },
      )
    }
    // Observing also reports the first size, which brings the first drawing.
    new ResizeObserver(() => this.redraw()).observe(root)
  }

  get scale(): number {
    // Each level doubles the scale: zoom 10 gives 1024 pixels per unit of the plane.
    return 2 ** this.#zoom
  }

  getCenter = () => fromPlane(this.#centre)
  /**
   * Callers get whole levels though the zoom may lie between: 12.4 reads as 12.
   */
  getZoom = () => Math.round(this.#zoom)

  setCenter(center: Position): void {
    this.#moveTo(toPlane(center))
  }

  panTo(center: Position): void {
    const from = this.#centre
    const to = toPlane(center)
    const start = performance.now()
    const glide = (now: number) => {
      // Capped at 1, so the last step lands on the target and the loop ends after some 250
      // milliseconds.
      const part = Math.min(1, (now - start) / 250)
      this.#moveTo(new Point(from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part))
      if (part < 1) requestAnimationFrame(glide)
    }
    requestAnimationFrame(glide)
  }

  setZoom(zoom: number): void {
    // Held between 3 and 18; listeners are told even when the limit leaves the zoom as it was.
    this.#zoom = Math.min(closest, Math.max(farthest, zoom))
    announce(this, 'zoom_changed')
    this.redraw()
  }

  /** Pixels from the middle of the view. */
  toPane(position: Position): Point {
    const { x, y } = toPlane(position)
    return new Point((x - this.#centre.x) * this.scale, (y - this.#centre.y) * this.scale)
  }

  redraw(): void {
    // Several changes before the next frame cost one drawing, as each call replaces the frame
    // still waiting.
    cancelAnimationFrame(this.#frame)
    this.#frame = requestAnimationFrame(() => {
      drawGround(this.#canvas, this.#centre, this.scale)
      for (const piece of this.pieces) piece.draw()
      announce(this, 'bounds_changed', 'idle')
    })
  }

  #moveTo(centre: Point): void {
    this.#centre = centre
    announce(this, 'center_changed')
    this.redraw()
  }

  #followFingers(root: HTMLElement): void {
    const spread = () => {
      const [one, other] = [...this.#fingers.values()]
      return one && other ? Math.hypot(one.x - other.x, one.y - other.y) : 0
    }
    // Stays true after a drag until the next press, so that the click which follows is not
    // announced.
    let hasMoved = false
    root.addEventListener('pointerdown', ({ pointerId, clientX, clientY }) => {
      this.#fingers.set(pointerId, new Point(clientX, clientY))
      hasMoved = false
    })
    root.addEventListener('pointermove', ({ pointerId, clientX, clientY }) => {
      const before = this.#fingers.get(pointerId)
      if (!before) return
      const [across, down] = [clientX - before.x, clientY - before.y]
      // A tap that trembles stays a tap: only a drag keeps the pointer.
      if (!hasMoved && Math.hypot(across, down) < 4) return
      hasMoved = true
      root.setPointerCapture(pointerId)
      // Measured before the finger's new place is stored: going from 100 to 200 pixels apart gives
      // log2(2), one level closer.
      const width = spread()
      this.#fingers.set(pointerId, new Point(clientX, clientY))
      if (width > 0) this.setZoom(this.#zoom + Math.log2(spread() / width))
      else this.#moveTo(new Point(this.#centre.x - across / this.scale, this.#centre.y - down / this.scale))
    })
    const lift = ({ pointerId }: PointerEvent) => {
      if (this.#fingers.delete(pointerId) && hasMoved) announce(this, 'dragend')
    }
    root.addEventListener('pointerup', lift)
    root.addEventListener('pointercancel', lift)
    root.addEventListener('click', () => hasMoved || announce(this, 'click'))
    root.addEventListener('dblclick', () => this.setZoom(this.getZoom() + 1))
  }

  #addScale(root: HTMLElement): void {
    const look = 'border:solid #555;border-width:0 1px 1px;padding:0 4px;font:11px system-ui;text-align:center'
    const ruler = layer(root, `left:12px;bottom:8px;box-sizing:border-box;${look}`)
    const draw = () => {
      // At the equator the plane's 256 units span 40,075,016 metres; towards the poles a pixel
      // covers less, by the cosine of the latitude.
      const metresPerPixel = (Math.cos((this.getCenter().lat * Math.PI) / 180) * 40_075_016) / 256 / this.scale
      // Finds the longest 1, 2 or 5 times a power of ten within 100 pixels: at 30 metres a pixel
      // 3000 fit, so 2000 is shown, 67 pixels wide.
      const round = 10 ** Math.floor(Math.log10(metresPerPixel * 100))
      const metres = round * ([5, 2, 1].find((times) => times * round <= metresPerPixel * 100) ?? 1)
      ruler.style.width = `${metres / metresPerPixel}px`
      ruler.textContent = metres < 1000 ? `${metres}米` : `${metres / 1000}公里`
    }
    this.pieces.add({ draw })
  }

  #addButtons(root: HTMLElement, isCentred: boolean): void {
    const look =
      'display:grid;gap:1px;overflow:hidden;border-radius:8px;background:#e6eaf0;box-shadow:0 2px 12px #1628401a'
    const box = layer(root, `left:16px;top:${isCentred ? 'calc(50% - 36px)' : '12px'};${look}`)
    for (const [text, label, change] of [
      ['+', '放大', 1],
      ['−', '缩小', -1],
    ] as const) {
      const button = document.createElement('button')
      button.type = 'button'
      button.textContent = text
      button.setAttribute('aria-label', label)
      button.style.cssText =
        'width:32px;height:36px;border:0;background:#fff;color:#4c5a6b;font:300 20px/1 system-ui;text-align:center'
      button.addEventListener('click', (event) => {
        // Otherwise the press would also count as a click on the map.
        event.stopPropagation()
        this.setZoom(this.getZoom() + change)
      })
      box.append(button)
    }
  }
}
