/**
 * Calls back when the page is drawn and can be tapped: what the user does not wait for must not hold that up. Returns
 * the way to call it off.
 */
export function afterDrawing(callback: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  const frame = requestAnimationFrame(() => {
    timer = setTimeout(callback, 50)
  })
  return () => {
    cancelAnimationFrame(frame)
    clearTimeout(timer)
  }
}
