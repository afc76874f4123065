import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { Latest } from '~/services/latest'
import type { Reply } from '~/services/reply'

export type RowKey = string | number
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

  /** A question will follow in a moment. */
  expect(): void {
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

interface RowSearchOptions<Row> {
  keyOf: (row: Row) => RowKey
  /** Whether a row answers the typed text; not asked when `search` is given. */
  matches: (row: Row, text: string) => boolean
  /** Lets the backend search. */
  search?: (text: string) => Promise<Reply<readonly Row[]>>
  chosen?: readonly Row[]
}

/** What a picker shows and what is ticked in it. Ticks are kept apart from the rows: no search can lose them. */
export class RowSearch<Row> {
  text = ''
  chosen: readonly Row[]
  readonly all = new AskedRows<Row>()
  readonly found = new AskedRows<Row>()
  #timer?: ReturnType<typeof setTimeout>
  readonly #options: RowSearchOptions<Row>

  constructor(options: RowSearchOptions<Row>) {
    this.#options = options
    this.chosen = options.chosen ?? []
    makeAutoObservable(this, { chosen: observableRef }, { autoBind: true })
  }

  get isSearching(): boolean {
    return this.text !== ''
  }

  /** Where the shown rows come from. */
  get source(): AskedRows<Row> {
    return this.isSearching && this.#options.search ? this.found : this.all
  }

  get rows(): readonly Row[] {
    const { rows } = this.source
    if (!this.isSearching || this.#options.search) return rows
    return rows.filter((row) => this.#options.matches(row, this.text))
  }

  /** The backend is asked when the typing pauses. */
  type(text: string): void {
    const word = text.trim()
    this.text = word
    clearTimeout(this.#timer)
    const { search } = this.#options
    if (!word) this.found.clear()
    else if (search) {
      this.found.expect()
      this.#timer = setTimeout(() => void this.found.ask(() => search(word)), 300)
    }
  }

  isChosen(row: Row): boolean {
    return this.chosen.some((other) => this.#options.keyOf(other) === this.#options.keyOf(row))
  }

  toggle(row: Row): void {
    const { keyOf } = this.#options
    this.chosen = this.isChosen(row)
      ? this.chosen.filter((other) => keyOf(other) !== keyOf(row))
      : [...this.chosen, row]
  }
}
