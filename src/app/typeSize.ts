import { remSize } from '~/platform/units'

/** Type has the size of the design, whatever is set in the system: the build multiplies it by what is set here. */
export function keepTypeSize(): void {
  const root = document.documentElement
  const correct = () => {
    const enlarged = Number.parseFloat(getComputedStyle(root).fontSize) / remSize()
    root.style.setProperty('--type-size', Math.abs(enlarged - 1) > 0.01 ? String(1 / enlarged) : '1')
  }
  addEventListener('resize', correct)
  correct()
}
