/*
 * Takes one `CurrentPosition` through six tries in a row: four that fail, each at a later step,
 * one that finds a landmark and one that fails again. The order matters, as each try uses up
 * scripted answers.
 */
import { expect, test } from 'vitest'
import { answered, type Reply, unreachable } from '~/services/core/backend/reply'
import { CurrentPosition } from './CurrentPosition'

const LandMark = {
  Title: '上海市虹桥枢纽',
  Location: { Longitude: 121.32, Latitude: 31.19 },
  CityCode: 'CNSHA',
  CityName: '上海',
}
const nowhere = { ...LandMark, Location: null as unknown as typeof LandMark.Location }
type Found = Reply<{ Result: { LandMark?: typeof LandMark } }>

test('a position is the nearest landmark; a failure can be tried again and loses nothing', async () => {
  // The first try gets no position; after that one entry is left, which is returned for good.
  const phone = [undefined, { longitude: 121.3, latitude: 31.2 }]
  // Five replies serve six tries, because the first one ends before the backend is asked.
  const replies: Found[] = [
    unreachable,
    answered({ Result: {} }),
    answered({ Result: { LandMark: nowhere } }),
    answered({ Result: { LandMark } }),
    unreachable,
  ]
  const position = new CurrentPosition({
    currentPosition: async () => (phone.length > 1 ? phone.shift() : phone[0]),
    getLocationGeo: async () => replies.shift() ?? unreachable,
  })
  for (const _ of ['no position', 'no answer', 'no landmark', 'a landmark without a place']) {
    const asked = position.getCurrentPosition()
    // Checked before the `await`: the state has to change synchronously, since it is also what
    // turns a second call away.
    expect(position.positioning).toBe(true)
    await asked
    expect([position.state, position.currentPosition]).toEqual(['failed', undefined])
  }
  await position.getCurrentPosition()
  const found = {
    cityCode: 'CNSHA',
    address: '上海市虹桥枢纽',
    Latitude: 31.19,
    isDomestic: true,
    type: 'CurrentLocation',
  }
  expect(position.currentPosition).toMatchObject(found)
  await position.getCurrentPosition()
  // The last try fails, yet the city found before it is still there.
  expect([position.state, position.currentPosition?.cityCode]).toEqual(['failed', 'CNSHA'])
})
