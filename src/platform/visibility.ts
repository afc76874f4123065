/** Pages under the top one stay alive in their own views; they report themselves hidden. */
export const isShown = (): boolean => document.visibilityState !== 'hidden'

const listeners = new Set<() => void>()

/** Tells the page that it is shown again: time to read anew what others may have changed. */
export function announceShow(): void {
  for (const listener of listeners) listener()
}

document.addEventListener('visibilitychange', () => {
  if (isShown()) announceShow()
})

/** Calls back each time the page is shown again; returns the way to stop. */
export function onShow(callback: () => void): () => void {
  listeners.add(callback)
  return () => listeners.delete(callback)
}
