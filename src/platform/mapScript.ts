import { loadScript } from './script'
import { settings } from './settings'

let ready: Promise<void> | undefined

/** The map vendor's script; fails when it does not come, and the next call tries again. */
export async function initMapAsync(): Promise<void> {
  // The vendor's script calls this when its map objects are there, some time after it has loaded.
  ready ??= new Promise((resolve) => Object.assign(window, { init: resolve }))
  try {
    await loadScript(`${settings.mapScriptHost}api/js?v=2.exp&&callback=init&key=${settings.mapScriptKey}`)
  } catch {
    throw new Error('地图加载失败，请稍后重试')
  }
  await ready
}
