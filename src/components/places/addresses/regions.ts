import { joined } from '~/services/core/values/wording'
import type { Area } from '~/services/methods/company'
import { getRegion } from '~/services/places/getRegion'

/** A province with its cities, a city with its districts, a district. */
export interface Region {
  /** The official code; in the backend's tree, which has none, the name. */
  value: string
  text: string
  children?: Region[]
}

/** All of China's divisions; large, and only fetched when somebody chooses among them. */
export async function readRegions(): Promise<Region[]> {
  const { useCascaderAreaData: readTree } = await import('@vant/area-data')
  return readTree()
}

/** The divisions as the backend names them. */
export async function readBackendRegions(): Promise<Region[]> {
  const provinces = await getRegion()
  if (!provinces) throw new Error('The regions did not come')
  const named = (name: string, children?: Region[]): Region => ({ value: name, text: name, children })
  return provinces.map(({ name, city }) =>
    named(
      name,
      city?.map(({ name, area }) =>
        named(
          name,
          area?.map((district) => named(district)),
        ),
      ),
    ),
  )
}

/** What the three wheels offer while they stand at these places. */
export function columnsAt(provinces: Region[], [province = 0, city = 0]: number[]): Region[][] {
  const cities = provinces[province]?.children ?? []
  return [provinces, cities, cities[city]?.children ?? []]
}

/** A wheel that turns sets those behind it to their first entry. */
export function turn(before: number[], after: number[]): number[] {
  const turned = after.findIndex((place, wheel) => place !== before[wheel])
  return after.map((place, wheel) => (wheel > turned && turned >= 0 ? 0 : place))
}

export function areaAt(provinces: Region[], places: number[]): Area {
  const [province, city, district] = columnsAt(provinces, places).map((column, wheel) => column[places[wheel] ?? 0])
  return {
    ProvinceCode: province?.value ?? '',
    ProvinceName: province?.text ?? '',
    ...(city && { CityCode: city.value, CityName: city.text }),
    ...(district && { DistrictCode: district.value, DistrictName: district.text }),
  }
}

/** Where the wheels stand for an area; at the first entry for what is not known. */
export function placesOf(provinces: Region[], area: Area | undefined): number[] {
  const places = [0, 0, 0]
  for (const [wheel, code] of [area?.ProvinceCode, area?.CityCode, area?.DistrictCode].entries()) {
    const place = columnsAt(provinces, places)[wheel]?.findIndex(({ value }) => value === code) ?? -1
    if (place < 0) break
    places[wheel] = place
  }
  return places
}

export const areaText = ({ ProvinceName, CityName, DistrictName }: Partial<Area> = {}, separator = ''): string =>
  joined(separator, ProvinceName, CityName, DistrictName)
