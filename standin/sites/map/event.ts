/**
 * Keeps one set of listeners for all targets; `announce` calls those whose target and name match.
 */
interface Listener {
  target: object
  name: string
  listener: () => void
}

const listeners = new Set<Listener>()

export function announce(target: object, ...names: string[]): void {
  // Walks a copy, so listeners may add or remove entries meanwhile.
  for (const each of [...listeners]) if (each.target === target && names.includes(each.name)) each.listener()
}

export const event = {
  addListener(target: object, name: string, listener: () => void): object {
    const entry = { target, name, listener }
    listeners.add(entry)
    return entry
  },
  removeListener(entry: object): void {
    listeners.delete(entry as Listener)
  },
}
