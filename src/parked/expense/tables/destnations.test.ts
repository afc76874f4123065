/*
 * Guards the hand-written table against repeated codes and shows that a search matches the
 * beginning of a name and passes over regions: '海南' finds a prefecture, not the province.
 */
import { expect, test } from 'vitest'
import { destnations, searchDestnations } from './destnations'

test('every place has a code of its own', () => {
  const places = [...destnations, ...destnations.flatMap(({ children = [] }) => children)]
  expect(new Set(places.map(({ code }) => code)).size).toBe(places.length)
})

test.each([
  ['海南', ['海南藏族自治州']],
  ['重庆', ['重庆', '重庆巫山机场']],
  ['深圳', ['深圳']],
])('%s finds %j', (text, names) => {
  expect(searchDestnations(text).map(({ name }) => name)).toEqual(names)
})
