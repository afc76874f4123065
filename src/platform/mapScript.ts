import { settings } from './settings'

let loading: Promise<void> | undefined

/** Loads the map vendor's script once for each view; fails when it does not come, and the next call tries again. */
export function initMapAsync(): Promise<void> {
  loading ??= new Promise((resolve, reject) => {
    const script = document.createElement('script')
    script.src = `${settings.mapScriptHost}api/js?v=2.exp&&callback=init&key=${settings.mapScriptKey}`
    // The vendor's script calls this when its map objects are there.
    Object.assign(window, { init: resolve })
    script.addEventListener('error', () => {
      script.remove()
      loading = undefined
      reject(new Error('地图加载失败，请稍后重试'))
    })
    document.body.append(script)
  })
  return loading
}
