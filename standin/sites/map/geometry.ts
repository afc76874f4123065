import type { LatLng as Position } from '../../../src/platform/maps'

/** Positions on the earth, and the plane on which maps lay them out: one unit is a pixel at zoom 0. */
export class LatLng {
  constructor(
    readonly lat: number,
    readonly lng: number,
  ) {}
  getLat = () => this.lat
  getLng = () => this.lng
}

export class Point {
  constructor(
    readonly x: number,
    readonly y: number,
  ) {}
}

export class Size {
  constructor(
    readonly width: number,
    readonly height: number,
  ) {}
}

export class LatLngBounds {
  #south = 90
  #west = 180
  #north = -90
  #east = -180

  constructor(...corners: (Position | undefined)[]) {
    for (const corner of corners) if (corner) this.extend(corner)
  }

  extend(position: Position): void {
    const [lat, lng] = [position.getLat(), position.getLng()]
    this.#south = Math.min(this.#south, lat)
    this.#north = Math.max(this.#north, lat)
    this.#west = Math.min(this.#west, lng)
    this.#east = Math.max(this.#east, lng)
  }

  isEmpty = () => this.#south > this.#north
  contains(position: Position): boolean {
    const [lat, lng] = [position.getLat(), position.getLng()]
    return lat >= this.#south && lat <= this.#north && lng >= this.#west && lng <= this.#east
  }
  getSouthWest = () => new LatLng(this.#south, this.#west)
  getNorthEast = () => new LatLng(this.#north, this.#east)
  getCenter = () => new LatLng((this.#south + this.#north) / 2, (this.#west + this.#east) / 2)
}

export function toPlane(position: Position): Point {
  const sine = Math.sin((position.getLat() * Math.PI) / 180)
  return new Point(
    (position.getLng() / 360 + 0.5) * 256,
    (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) * 256,
  )
}

export function fromPlane({ x, y }: Point): LatLng {
  const lat = (Math.atan(Math.sinh(Math.PI * (1 - y / 128))) * 180) / Math.PI
  return new LatLng(lat, (x / 256 - 0.5) * 360)
}
