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
