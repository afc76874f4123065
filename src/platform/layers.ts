import { releaseBackKey, takeBackKey } from './navigation'

interface Layer {
  element: HTMLElement
  dismiss: () => void
}

/** What stands over the page, the topmost last. */
const layers: Layer[] = []
/** Whether something has opened or closed since the last tap. */
let hasChanged = false
/** Two taps at most so far apart, in milliseconds and in pixels, are one double tap. */
const DOUBLE_TAP = { time: 400, distance: 40 }
let lastTap = { timeStamp: Number.NEGATIVE_INFINITY, clientX: 0, clientY: 0, detail: 0 }
let isSecond = false
let pageBackKey: (() => void) | undefined

function dismissTop(): void {
  layers.at(-1)?.dismiss()
}

// Only the topmost layer can be touched, focused and read aloud, and nothing under it scrolls.
function update(): void {
  hasChanged = true
  const page = document.getElementById('app')
  if (page) page.inert = layers.length > 0
  for (const layer of layers) layer.element.inert = layer !== layers.at(-1)
  document.documentElement.style.overflow = layers.length > 0 ? 'hidden' : ''
  handOutBackKey()
}

function handOutBackKey(): void {
  const taker = layers.length > 0 ? onBackKey : pageBackKey
  if (taker) takeBackKey(taker)
  else releaseBackKey()
}

/** The back key calls this instead of leaving the page, also after layers have had it, until the returned function is called. */
export function keepBackKey(listener: () => void): () => void {
  pageBackKey = listener
  handOutBackKey()
  return () => {
    pageBackKey = undefined
    handOutBackKey()
  }
}

function onBackKey(): void {
  dismissTop()
  // Others are left, or the top one wants an answer and has stayed.
  if (layers.length > 0) takeBackKey(onBackKey)
}

/** Whether the tap that is being handled is the second half of a double tap. */
export const isDoubleTap = (): boolean => isSecond

// `detail` says how many clicks of a mouse belong together. It is 0 for a key press, and not every phone counts taps.
function noteTap({ timeStamp, clientX, clientY, detail, pointerType }: MouseEvent & { pointerType?: string }): void {
  const elapsed = timeStamp - lastTap.timeStamp
  // A label passes its own tap on to its field: the same moment, and no click more.
  if (elapsed === 0 && detail <= lastTap.detail) return
  const distance = Math.hypot(clientX - lastTap.clientX, clientY - lastTap.clientY)
  const isClose = detail > 0 && elapsed <= DOUBLE_TAP.time && distance <= DOUBLE_TAP.distance
  isSecond = pointerType === 'mouse' ? detail > 1 : isClose
  lastTap = { timeStamp, clientX, clientY, detail }
}

// The second half of a double tap would land on what the first has opened or uncovered.
document.addEventListener(
  'click',
  (event) => {
    noteTap(event)
    if (!isSecond) hasChanged = false
    if (!hasChanged) return
    event.preventDefault()
    event.stopPropagation()
  },
  true,
)

document.addEventListener('keydown', (event) => {
  if (event.key !== 'Escape' || event.isComposing || event.defaultPrevented || layers.length === 0) return
  event.preventDefault()
  dismissTop()
})

/**
 * Puts an element over the page: it takes the focus, and Escape or the host's back key call `dismiss`. The returned
 * function ends this layer, whatever has opened above it since, and gives the focus back.
 */
export function openLayer(element: HTMLElement, dismiss: () => void): () => void {
  const opener = document.activeElement
  const layer = { element, dismiss }
  layers.push(layer)
  update()
  const first = element.querySelector<HTMLElement>('[data-autofocus]') ?? element.querySelector<HTMLElement>('dialog')
  first?.focus()
  return () => {
    const place = layers.indexOf(layer)
    if (place < 0) return
    layers.splice(place, 1)
    const hadFocus = element.contains(document.activeElement) || document.activeElement === document.body
    update()
    if (hadFocus && opener instanceof HTMLElement) opener.focus({ preventScroll: true })
  }
}

/** Keeps users on the page, whatever they tap or press, until the returned function is called. Dialogs still open. */
export const holdPage = (): (() => void) => openLayer(document.createElement('div'), () => {})
