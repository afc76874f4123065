import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import type { Reply } from '~/services/core/backend/reply'
import { Latest } from './Latest'

type Ask<Row> = () => Promise<Reply<readonly Row[]>>

/** Rows that are asked for. Of several questions only the newest counts; until it is answered the old rows stay. */
export class AskedRows<Row> {
  rows: readonly Row[] = []
  state: 'idle' | 'loading' | 'ready' | 'failed' = 'idle'
  /** Why the rows did not come. */
  message = ''
  readonly #question = new Latest()
  #ask?: Ask<Row>

  constructor() {
    makeAutoObservable(this, { rows: observableRef }, { autoBind: true })
  }

  /** A question will follow in a moment: the answer to the one before no longer counts. */
  expect(): void {
    this.#question.cancel()
    this.state = 'loading'
  }

  async ask(ask: Ask<Row>): Promise<void> {
    this.#ask = ask
    this.state = 'loading'
    const isCurrent = this.#question.begin()
    const reply = await ask()
    if (!isCurrent()) return
    runInAction(() => {
      if (reply.ok) this.set(reply.value ?? [])
      else {
        this.state = 'failed'
        this.message = reply.message
      }
    })
  }

  retry(): void {
    if (this.#ask) void this.ask(this.#ask)
  }

  set(rows: readonly Row[]): void {
    this.rows = rows
    this.state = 'ready'
  }

  clear(): void {
    this.#question.cancel()
    this.rows = []
    this.state = 'idle'
  }
}
