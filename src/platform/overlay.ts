import styles from './overlay.module.css'

export interface ToastOptions {
  title: string
  /** Milliseconds; when nothing is said 2000, and 3000 for a sentence that takes longer to read. */
  duration?: number
  /** Keeps touches off the page while the toast stands. */
  mask?: boolean
}

// Toast and loading mask share this one place: whatever comes last replaces what was there.
let layer: HTMLElement | undefined
let timer: ReturnType<typeof setTimeout> | undefined
let isMask = false

function clear(): void {
  clearTimeout(timer)
  layer?.remove()
  layer = undefined
  isMask = false
}

function show(text: string, blocking: boolean, busy: boolean, duration: number): void {
  clear()
  layer = document.createElement('div')
  layer.className = `${styles.layer} ${blocking ? styles.blocking : ''}`
  const box = document.createElement('div')
  box.className = `${styles.box} ${busy ? styles.busy : ''}`
  box.setAttribute('role', 'status')
  layer.append(box)
  document.body.append(layer)
  // Screen readers speak what changes inside a status, not what it is born with.
  box.textContent = text
  isMask = busy
  timer = setTimeout(clear, duration)
}

/** One sentence for a moment. An empty one shows nothing, but ends a mask. */
export function showToast({ title, duration = title.length > 15 ? 3000 : 2000, mask = false }: ToastOptions): void {
  if (title) show(title, mask, false, duration)
  else clear()
}

/** Blocks the page while something is under way. A forgotten one goes by itself, later than any request. */
export function showLoading({ title = '加载中...', mask = true }: { title?: string; mask?: boolean } = {}): void {
  show(title, mask, true, 90_000)
}

/** What the mask says, while one stands. */
export const loadingTitle = (): string | undefined => (isMask ? (layer?.textContent ?? '') : undefined)

/** Ends the mask; a toast that has taken its place stays. */
export function hideLoading(): void {
  if (isMask) clear()
}
