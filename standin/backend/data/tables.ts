import { readFileSync } from 'node:fs'
import { join } from 'node:path'

/** The read-only tables of `data/`, by file, with their columns. Every cell is text, an empty one means "none". */
interface Tables {
  aircraft: 'code' | 'name' | 'size' | 'seats'
  /** Home cities of the mainland's airlines, the main one first. */
  'airline-bases': 'airline' | 'city_codes'
  airlines: 'code' | 'name' | 'short_name' | 'name_en' | 'country' | 'flies'
  airports: 'code' | 'name' | 'short_name' | 'name_en' | 'city_code' | 'terminals' | 'lat' | 'lon'
  cities:
    | 'code'
    | 'code_kind'
    | 'name'
    | 'name_en'
    | 'pinyin'
    | 'initials'
    | 'country'
    | 'country_code'
    | 'province'
    | 'lat'
    | 'lon'
    | 'domestic'
    | 'popular'
  /** Nationalities and dialling codes, the most wanted first. */
  countries: 'code' | 'name' | 'name_en' | 'area_code'
  holidays: 'date' | 'name' | 'kind' | 'status'
  hotels:
    | 'id'
    | 'name'
    | 'brand_code'
    | 'brand'
    | 'stars'
    | 'city_code'
    | 'city'
    | 'district'
    | 'area'
    | 'address'
    | 'lat'
    | 'lon'
    | 'score'
    | 'base_price'
    | 'services'
  names: 'kind' | 'id' | 'name' | 'pinyin' | 'sex'
  /** Areas are districts with their codes, joined by commas. */
  regions: 'province' | 'city_code' | 'city' | 'areas'
  stations: 'code' | 'code_kind' | 'name' | 'pinyin' | 'initials' | 'city' | 'popular'
  'train-lines': 'line' | 'name' | 'kind' | 'train_kinds' | 'seq' | 'station' | 'km' | 'minutes'
  /** For cities outside the mainland, which has one zone. */
  zones: 'city_code' | 'zone' | 'continent'
}

export type Row<T extends keyof Tables> = Record<Tables[T], string>

const read = new Map<string, unknown>()

export function table<T extends keyof Tables>(name: T): Row<T>[] {
  let rows = read.get(name) as Row<T>[] | undefined
  if (!rows) {
    const [head = '', ...lines] = readFileSync(join(import.meta.dirname, `${name}.tsv`), 'utf8')
      .trimEnd()
      .split('\n')
    const columns = head.split('\t')
    rows = lines.map((line) => {
      const cells = line.split('\t')
      return Object.fromEntries(columns.map((column, index) => [column, cells[index] ?? ''])) as Row<T>
    })
    read.set(name, rows)
  }
  return rows
}

/** The days on which people are off, weekends aside. */
export const restDays = new Set(table('holidays').flatMap(({ date, kind }) => (kind === 'work' ? [] : [date])))

/** 大, 中 or 小, by the code of an aircraft. */
export const aircraftSizes = new Map(table('aircraft').map(({ code, size }) => [code, size]))
