type Listener = (data: object) => void

const listeners = new Map<string, Listener[]>()

/** Events by name, within one document: pages in other views do not hear them. */
export const Event = {
  on(name: string, listener: Listener): void {
    listeners.set(name, [...(listeners.get(name) ?? []), listener])
  },

  once(name: string, listener: Listener): void {
    Event.on(name, function first(data) {
      Event.off(name, first)
      listener(data)
    })
  },

  /** Calls all listeners that are there when it begins, in their order. */
  emit(name: string, data: object): void {
    for (const listener of listeners.get(name) ?? []) listener(data)
  },

  off(name: string, listener: Listener): void {
    listeners.set(name, listeners.get(name)?.filter((each) => each !== listener) ?? [])
  },
}
