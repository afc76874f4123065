import { configure } from 'mobx'
import { afterEach, vi } from 'vitest'

// State changes only through a model's own methods; MobX warns, and here a warning fails the test.
configure({ enforceActions: 'always' })
const warn = console.warn
console.warn = (...words: unknown[]) => {
  if (String(words[0]).startsWith('[MobX]')) throw new Error(words.join(' '))
  warn(...words)
}

// After a lost answer pages look for twenty seconds; here once is enough.
vi.mock('~/services/core/async/lookFor', async (load) => {
  const real = await load<typeof import('~/services/core/async/lookFor')>()
  const lookFor = async (...[find]: Parameters<typeof real.lookFor>) => {
    const reply = await find()
    return real.isFound(reply) ? reply : real.unknownOutcome
  }
  return { ...real, lookFor }
})

afterEach(() => {
  localStorage.clear()
  vi.useRealTimers()
})
