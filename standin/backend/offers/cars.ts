import type { CarRoute, RidePlace } from '~/services/methods/cars'
import { chinaTime } from '../values/clock'
import { hash } from '../values/hash'
import type { RideOffer } from '../world/rides'
import { areasOf } from './areas'
import { type City, cities, kilometres, nearestTo, type Position } from './places'

/** A way by road is longer than the straight line. */
export const metresBetween = (from: Position, to: Position): number =>
  Math.max(300, Math.round((kilometres(from, to) * 1000 * 1.32) / 100) * 100)

/** Slower in the morning and in the evening. */
export function minutesFor(metres: number, time: number): number {
  const hour = Number(chinaTime(time).slice(11, 13))
  const speed = [7, 8, 9, 17, 18, 19].includes(hour) ? 21 : hour < 6 || hour > 21 ? 42 : 30
  return Math.max(2, Math.round(((metres / 1000) * 60) / speed))
}

export const vehicles = [
  { id: 1, name: '经济型', factor: 1 },
  { id: 2, name: '舒适型', factor: 1.35 },
  { id: 3, name: '商务型', factor: 1.85 },
  { id: 4, name: '豪华型', factor: 2.7 },
]

/** The last two also have their bad days: a price that no longer holds, and no driver. */
export const suppliers = [
  { id: '1', name: '澜途出行', factor: 0.94, vehicles: [1, 2, 3, 4] },
  { id: '3', name: '泊岸专车', factor: 0.98, vehicles: [1, 2, 3] },
  { id: '11', name: '云栈用车', factor: 1.02, vehicles: [1, 2] },
  { id: '16', name: '青禾快车', factor: 1.07, vehicles: [1] },
]

interface PricedOffer extends RideOffer {
  vehicleId: number
}

/** Kilometres and minutes by class and supplier; nights cost a fifth more. Amounts are in fen. */
export function offersFor(estimate: string, metres: number, minutes: number, time: number): PricedOffer[] {
  const hour = Number(chinaTime(time).slice(11, 13))
  const basic = 12 + Math.max(0, metres / 1000 - 3) * 2.4 + minutes * 0.45
  return vehicles.flatMap((vehicle) =>
    suppliers
      .filter((supplier) => supplier.vehicles.includes(vehicle.id))
      .map((supplier) => ({
        mark: `${estimate}-${vehicle.id}-${supplier.id}`,
        supplier: supplier.id,
        supplierName: supplier.name,
        vehicle: vehicle.name,
        vehicleId: vehicle.id,
        price: Math.round(basic * vehicle.factor * supplier.factor * (hour < 6 || hour > 22 ? 1.2 : 1) * 10) * 10,
      })),
  )
}

/** By how much the streets of the map are turned against the compass. */
const STREET_TILT = 0.12
/** How many degrees before its end a way turns into the next street. */
const TURNS = [0.16, 0.06, 0.025, 0.009, 0.003, 0]

/** A way along the streets. Its corners depend on its end alone, so whoever has driven a part finds the same rest. */
export function wayBetween(from: Position, to: Position): Position[] {
  const [cos, sin, narrowing] = [Math.cos(STREET_TILT), Math.sin(STREET_TILT), Math.cos((to.lat * Math.PI) / 180)]
  const [east, north] = [(from.lon - to.lon) * narrowing, from.lat - to.lat]
  const left = { across: east * cos + north * sin, up: north * cos - east * sin }
  const way = [from]
  for (const turn of TURNS) {
    for (const street of ['across', 'up'] as const) {
      const step = (left[street] - Math.max(-turn, Math.min(turn, left[street]))) / 3
      for (let third = 0; third < 3 && Math.abs(step) > 1e-6; third++) {
        left[street] -= step
        const { across, up } = left
        way.push({ lat: to.lat + across * sin + up * cos, lon: to.lon + (across * cos - up * sin) / narrowing })
      }
    }
  }
  return way
}

export function routeBetween(from: Position, to: Position, time: number): CarRoute {
  const way = wayBetween(from, to)
  // A car that stands at its goal has no way left.
  const metres = way.length > 1 ? metresBetween(from, to) : 0
  const polyline = way.flatMap((point, place) => {
    const before = way[place - 1]
    return before
      ? [Math.round((point.lat - before.lat) * 1e6), Math.round((point.lon - before.lon) * 1e6)]
      : [point.lat, point.lon]
  })
  return {
    polyline,
    speed: way.slice(1).map(({ lat, lon }, start) => ({
      polyline_idx: [start * 2, start * 2 + 3],
      level: [1, 2, 4][Math.floor(hash('traffic', lat.toFixed(3), lon.toFixed(3)) * 14)] ?? 0,
    })),
    distance: metres,
    duration: metres && minutesFor(metres, time),
  }
}

export const cityAt = (position: Position): City =>
  nearestTo(
    position,
    cities.filter(({ isMainland }) => isMainland),
  ) ?? (cities[0] as City)

const kinds = ['地铁站', '购物中心', '写字楼', '酒店', '公园']

/** Places where a car can stop: several in each quarter of a city, and its airports. */
function stopsIn(city: City): (RidePlace & Position)[] {
  return areasOf(city).flatMap(({ name, district, type, lat, lon }) => {
    const stop = (Address: string, shift: Position) => ({
      Address,
      AddressDetail: `${city.name}市${district}${Address}`,
      CityName: `${city.name}市`,
      Latitude: shift.lat,
      Longitude: shift.lon,
      ...shift,
    })
    if (type === 21) return [stop(name, { lat, lon })]
    return kinds.map((kind) =>
      stop(`${name}${kind}`, {
        lat: Math.round((lat + (hash(name, kind, 'lat') - 0.5) * 0.012) * 1e6) / 1e6,
        lon: Math.round((lon + (hash(name, kind, 'lon') - 0.5) * 0.012) * 1e6) / 1e6,
      }),
    )
  })
}

export const stopsNear = (position: Position, city = cityAt(position)): (RidePlace & Position)[] =>
  stopsIn(city).sort((a, b) => kilometres(position, a) - kilometres(position, b))
