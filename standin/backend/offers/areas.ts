import { table } from '../data/tables'
import { hash } from '../values/hash'
import { airportsOf, type City, nearestTo, type Position } from './places'

/** Kinds of places in a city; the lists group them by the parent. */
export const locationTypes = [
  { ID: 1, ParentID: 0, CName: '商业区' },
  { ID: 2, ParentID: 0, CName: '交通枢纽' },
  { ID: 11, ParentID: 1, CName: '商圈' },
  { ID: 21, ParentID: 2, CName: '机场' },
]

/** A quarter of a city, or its airport: where somebody wants to stay. */
export interface Area extends Position {
  code: string
  name: string
  district: string
  type: number
}

const known = new Map<string, Area[]>()

function quartersOf(city: City): Area[] {
  const hotels = table('hotels').filter(({ city_code }) => city_code === city.code)
  const names = [...new Set(hotels.map(({ area }) => area))]
  if (names.length > 0) {
    return names.flatMap((name, place) => {
      const first = hotels.find(({ area }) => area === name)
      return first
        ? {
            code: `${city.code}A${place + 1}`,
            name,
            district: first.district,
            type: 11,
            lat: Number(first.lat),
            lon: Number(first.lon),
          }
        : []
    })
  }
  return ['市中心', '火车站', '开发区', '大学城', '老城'].map((name, place) => ({
    code: `${city.code}A${place + 1}`,
    name,
    district: '市区',
    type: 11,
    lat: city.lat + (place && hash(city.code, name, 'lat') - 0.5) * 0.12,
    lon: city.lon + (place && hash(city.code, name, 'lon') - 0.5) * 0.12,
  }))
}

export function areasOf(city: City): Area[] {
  let areas = known.get(city.code)
  if (!areas) {
    const airports = airportsOf(city).filter((airport) => airport.city === city)
    areas = [
      ...quartersOf(city),
      ...airports.map(({ code, name, lat, lon }) => ({ code, name, district: '', type: 21, lat, lon })),
    ]
    known.set(city.code, areas)
  }
  return areas
}

/** What a position is called: the quarter it lies in. */
export const landmarkAt = (city: City, position: Position): Area | undefined => nearestTo(position, areasOf(city))

/** The districts of a city by their official codes. */
export function districtsOf({ name }: City): { code: string; name: string }[] {
  const row = table('regions').find(({ city }) => city.replace(/(市|地区|特别行政区)$/, '') === name)
  return [...(row?.areas ?? '').matchAll(/(\d+)([^,]+)/g)].map(([, code = '', district = '']) => ({
    code,
    name: district,
  }))
}

/** Provinces with their cities and districts, as addresses are chosen. */
export function regionTree(): { name: string; city: { name: string; area: string[] }[] }[] {
  const rows = table('regions')
  return [...new Set(rows.map(({ province }) => province))].map((province) => ({
    name: province,
    city: rows
      .filter((row) => row.province === province)
      .map(({ city, areas }) => ({ name: city, area: areas.split(',').map((area) => area.replace(/^\d+/, '')) })),
  }))
}
