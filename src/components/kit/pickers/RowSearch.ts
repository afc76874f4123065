import { makeAutoObservable, observableRef } from 'mobx'
import { AskedRows } from '~/services/core/async/AskedRows'
import type { Reply } from '~/services/core/backend/reply'

export type RowKey = string | number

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
