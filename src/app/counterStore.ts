import { makeAutoObservable } from 'mobx'

/** The smallest store there is, for trying things out: no page reads it, so none loads it. */
class CounterStore {
  counter = 0

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  counterStore() {
    this.counter++
  }

  increment() {
    this.counter++
  }

  decrement() {
    this.counter--
  }

  incrementAsync() {
    setTimeout(this.increment, 1000)
  }
}

export const counterStore = new CounterStore()
