/**
 * A web view multiplies type by the size that the user has set in the system, and the whole layout follows the type of
 * the root: prices and dates would leave the screen. `tokens.css` gives the root its size; what became of it is measured
 * here, and taken back.
 */
export function keepTypeSize(): void {
  const root = document.documentElement
  const correct = () => {
    root.style.removeProperty('--type-size')
    const given = Math.min(40, Math.max(20, innerWidth / 16))
    const enlarged = Number.parseFloat(getComputedStyle(root).fontSize) / given
    if (Math.abs(enlarged - 1) > 0.01) root.style.setProperty('--type-size', String(1 / enlarged))
  }
  addEventListener('resize', correct)
  correct()
}
