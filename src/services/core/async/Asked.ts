import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { guarded, type Reply } from '~/services/core/backend/reply'
import { Latest } from './Latest'

export type Question<T> = () => Promise<Reply<T>>

/** One record that is asked for. Of several questions only the newest counts; until it is answered the old value stays. */
export class Asked<T> {
  value: T | undefined = undefined
  state: 'idle' | 'loading' | 'ready' | 'failed' = 'idle'
  /** Why the record did not come. */
  message = ''
  readonly #latest = new Latest()
  #question?: Question<T>

  /** The question is handed over here where it is always the same. */
  constructor(question?: Question<T>) {
    this.#question = question
    makeAutoObservable(this, { value: observableRef }, { autoBind: true })
  }

  /** Asks another question. Answers the record; nothing after a failure, or when a newer question has overtaken it. */
  ask(question: Question<T>): Promise<T | undefined> {
    this.#question = question
    return this.load()
  }

  /** Asks the known question: for the first time, anew, or after a failure. */
  async load(): Promise<T | undefined> {
    if (!this.#question) return undefined
    this.state = 'loading'
    const isCurrent = this.#latest.begin()
    const reply = await guarded(this.#question)
    if (!isCurrent()) return undefined
    if (reply.ok) {
      this.set(reply.value)
      return reply.value
    }
    runInAction(() => {
      this.state = 'failed'
      this.message = reply.message
    })
    return undefined
  }

  /** A question will follow in a moment: the answer to the one before no longer counts. */
  expect(): void {
    this.#latest.cancel()
    this.state = 'loading'
  }

  set(value: T): void {
    this.value = value
    this.state = 'ready'
  }

  /** Forgets the value, and whatever answer is on its way. */
  clear(): void {
    this.#latest.cancel()
    this.value = undefined
    this.state = 'idle'
  }
}
