import { configure } from 'mobx'
import { afterEach, vi } from 'vitest'

// State changes only through a model's own methods; MobX warns, and here a warning fails the test.
configure({ enforceActions: 'always' })
const warn = console.warn
console.warn = (...words: unknown[]) => {
  if (String(words[0]).startsWith('[MobX]')) throw new Error(words.join(' '))
  warn(...words)
}

afterEach(() => {
  localStorage.clear()
  vi.useRealTimers()
})
