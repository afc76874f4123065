/*
 * Tests the history of DestinationSearchStore with a replaced dialog, log and source of hot
 * cities. The storage is not replaced, so a second store of the same type shows what the first one
 * has kept.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { answered } from '~/services/core/backend/reply'
import { DestinationSearchStore } from './DestinationSearchStore'

const use = { hotCities: async () => answered([]), showModal: vi.fn(async () => true), logAdd: vi.fn() }
const open = () => new DestinationSearchStore('hotel', use)
const city = (name: string, code = name) => ({ cityCode: code, cityName: name })
const names = ({ history }: DestinationSearchStore) => history.map(({ cityName }) => cityName).join('')

beforeEach(() => {
  use.showModal.mockResolvedValue(true)
})

test('the last ten destinations are offered again until the user clears them', async () => {
  const store = open()
  for (const name of '一二三四五六七八九十') store.saveHistory(city(name))
  // 三 is known already and keeps its place. 百 is the eleventh, so it pushes out 一, the oldest.
  store.saveHistory(city('三'))
  expect(names(store)).toBe('十九八七六五四三二一')
  store.saveHistory(city('百'))
  expect(names(open())).toBe('百十九八七六五四三二')
  // The history is kept by type: trains see nothing of the hotels.
  expect(names(new DestinationSearchStore('train', use))).toBe('')

  // Without consent all ten must stay.
  use.showModal.mockResolvedValue(false)
  await store.clearHistory()
  expect(names(store)).toHaveLength(10)
  use.showModal.mockResolvedValue(true)
  await store.clearHistory()
  expect([names(store), names(open())]).toEqual(['', ''])
})
