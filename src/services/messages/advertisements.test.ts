/*
 * Checks which picture getAdvertisement picks from a faked answer: the first entry that passes
 * every condition, or an empty text when none does.
 */
import { expect, test, vi } from 'vitest'
import { settings } from '~/platform/settings'
import { backend, signedIn } from '~tests/session'
import { getAdvertisement } from './advertisements'

const advertisement = (ImageUrl: string, changes: object = {}) => ({
  IsPass: true,
  Effective: true,
  TimeLimitEnabled: 0,
  TimeLimitStart: '2026-05-01T00:00:00',
  TimeLimitEnd: '2026-05-31T23:59:59',
  ImageUrl,
  ...changes,
})

// On 9 May an end of 2 May hides the picture, unless TimeLimitEnabled is 1, with which the dates
// do not count.
test.each([
  [[advertisement('/a.png', { Effective: false }), advertisement('/b.png')], 'b.png'],
  [[advertisement(''), advertisement('/b.png')], 'b.png'],
  [[advertisement('/a.png', { TimeLimitEnd: '2026-05-02T00:00:00' })], ''],
  [[advertisement('/a.png', { TimeLimitEnd: '2026-05-02T00:00:00', TimeLimitEnabled: 1 })], 'a.png'],
])('%# the first picture that may be shown now', async (AdDetails, picture) => {
  // Date alone is faked, so real timers keep running while the request is awaited.
  vi.useFakeTimers({ now: new Date('2026-05-09T09:00:00'), toFake: ['Date'] })
  signedIn()
  backend(() => ({ body: { Code: 0, Data: { AdDetails } } }))
  // An empty expectation stays empty here instead of becoming the bare host.
  expect(await getAdvertisement(31)).toBe(picture && settings.advertisementImageHost + picture)
})
