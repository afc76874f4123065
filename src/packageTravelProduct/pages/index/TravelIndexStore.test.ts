import { expect, test, vi } from 'vitest'
import { host } from '~/platform/host'
import { answered, unreachable } from '~/services/core/backend/reply'
import { commonStore } from '~/services/tours/commonStore'
import { TravelIndexStore } from './TravelIndexStore'

test('the places around are those of the chosen city, also when they are asked for again', async () => {
  vi.spyOn(host, 'getLocation').mockImplementation(({ success }) => success?.({ latitude: 31.2, longitude: 121.4 }))
  vi.stubGlobal('fetch', async () => new Response('', { status: 500 }))
  const asked = vi.spyOn(commonStore, 'district').mockResolvedValue(unreachable)
  const store = new TravelIndexStore()
  await store.fetchDistrict()
  await store.onBackCity({ cityCode: 'CNHGH', cityName: '杭州', isDomestic: true })
  asked.mockResolvedValue(answered([{ DistrictCode: 'CNHGH', DistrictName: '杭州' }]))
  await store.fetchDistrict()
  expect(asked.mock.calls).toEqual([[{ latitude: 31.2, longitude: 121.4 }], ['CNHGH'], ['CNHGH']])
  expect(store.cityName).toBe('杭州')
})
