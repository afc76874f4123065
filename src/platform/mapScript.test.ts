/*
 * Plays the browser's part for the map script: the script elements are caught instead of appended,
 * and their events are sent by hand. A failed load comes first, then two callers share the next
 * script.
 */
import { expect, test, vi } from 'vitest'
import { initMapAsync } from './mapScript'

test('whoever needs the map waits for its script, and one that did not come is asked for again', async () => {
  const scripts: HTMLScriptElement[] = []
  vi.spyOn(document.body, 'append').mockImplementation((script) => void scripts.push(script as HTMLScriptElement))
  const failed = initMapAsync()
  scripts[0]?.dispatchEvent(new Event('error'))
  await expect(failed).rejects.toThrow('地图加载失败')

  let ready = 0
  const waiting = [initMapAsync(), initMapAsync()].map((map) => map.then(() => ready++))
  scripts[1]?.dispatchEvent(new Event('load'))
  await new Promise((resolve) => setTimeout(resolve))
  // Loading alone releases nobody; both callers wait until the vendor's script calls `init`.
  expect([scripts.length, ready]).toEqual([2, 0])
  ;(window as unknown as { init(): void }).init()
  await Promise.all(waiting)
  expect(ready).toBe(2)
})
