/** Pages under the top one stay alive in their own views; they report themselves hidden. */
export const isShown = (): boolean => document.visibilityState !== 'hidden'

/** Calls back each time the page is shown again; returns the way to stop. */
export function onShow(callback: () => void): () => void {
  const listener = () => {
    if (isShown()) callback()
  }
  document.addEventListener('visibilitychange', listener)
  return () => document.removeEventListener('visibilitychange', listener)
}
