/** The callback comes at the latest after so many milliseconds, however busy the page is. */
const PATIENCE = 500

/**
 * Calls back when the page is drawn and has nothing else to do: what users do not wait for must not hold up what they
 * do. Returns the way to call it off.
 */
export function afterDrawing(callback: () => void): () => void {
  let isWanted = true
  const run = () => isWanted && callback()
  requestAnimationFrame(() => {
    if (typeof requestIdleCallback === 'function') requestIdleCallback(run, { timeout: PATIENCE })
    else setTimeout(run, 50)
  })
  return () => {
    isWanted = false
  }
}
