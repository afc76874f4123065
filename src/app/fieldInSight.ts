/** The keyboard makes the view lower, and bars stay at its edges: the field that is typed into must not lie under one. */
export function keepFieldInSight(): void {
  function uncover(): void {
    const field = document.activeElement
    if (!field?.matches(':read-write')) return
    const { left, width, top, height } = field.getBoundingClientRect()
    const isSeen = (share: number) => document.elementFromPoint(left + width / 2, top + height * share) === field
    if (!isSeen(0.25) || !isSeen(0.75)) field.scrollIntoView({ block: 'center' })
  }
  addEventListener('resize', uncover)
  // The tap that has led here ends first.
  addEventListener('focusin', () => requestAnimationFrame(uncover))
}
