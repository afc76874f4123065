/*
 * Checks that codes, wheel places and areas convert into each other, first with the regions that
 * ship with the app and then with a small tree whose branches end early.
 */
import { expect, test } from 'vitest'
import { areaAt, areaText, columnsAt, placesOf, readRegions, turn } from './regions'

test.each([
  ['北京市', '110101', '北京市北京市东城区'],
  ['广东省', '440305', '广东省深圳市南山区'],
])('a district of %s is found by its code and read back', async (province, district, text) => {
  const regions = await readRegions()
  // The upper codes come from the district's leading digits: 440305 gives province 440000 and city
  // 440300.
  const codes = { ProvinceCode: `${district.slice(0, 2)}0000`, CityCode: `${district.slice(0, 4)}00` }
  const places = placesOf(regions, { ...codes, ProvinceName: province, DistrictCode: district })
  const area = areaAt(regions, places)
  expect(area).toMatchObject({ ...codes, DistrictCode: district })
  expect(areaText(area)).toBe(text)
})

test('a wheel takes those behind it back to their first entry; an area may end before the district', () => {
  const regions = [
    {
      value: '1',
      text: '甲',
      children: [
        { value: '11', text: '甲一' },
        { value: '12', text: '甲二' },
      ],
    },
    { value: '2', text: '乙' },
  ]
  // The first wheel moved from 0 to 3, so 9 and 4 both fall back to 0.
  expect(turn([0, 9, 4], [3, 9, 4])).toEqual([3, 0, 0])
  expect(turn([3, 9, 4], [3, 2, 4])).toEqual([3, 2, 0])
  expect(turn([3, 2, 4], [3, 2, 4])).toEqual([3, 2, 4])
  expect(columnsAt(regions, [1, 0, 0]).map((column) => column.length)).toEqual([2, 0, 0])
  expect(areaAt(regions, [0, 1, 0])).toEqual({
    ProvinceCode: '1',
    ProvinceName: '甲',
    CityCode: '12',
    CityName: '甲二',
  })
  expect(areaAt(regions, [1, 0, 0])).toEqual({ ProvinceCode: '2', ProvinceName: '乙' })
  // City 99 is unknown, so the search stops there and the later wheels stay at 0.
  expect(placesOf(regions, { ProvinceCode: '1', ProvinceName: '甲', CityCode: '99' })).toEqual([0, 0, 0])
})
