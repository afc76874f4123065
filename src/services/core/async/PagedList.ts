import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { guarded, type Reply, readRows } from '~/services/core/backend/reply'
import { Latest } from './Latest'

interface PagedListOptions<Row> {
  /**
   * Reads one page, counted from 1. The reply's `rowCount` is the total; 0 means that the method has none. Where it
   * counts pages instead, `isLast` ends the list. Where it counts neither, a page without new rows does.
   */
  read: (page: number) => Promise<Reply<readonly Row[] | null> & { isLast?: boolean }>
  /** Tells rows apart: a row that moved to the next page while the user scrolled stands once. */
  keyOf: (row: Row) => string | number
  /** Leaves rows out that the backend cannot, but counts. */
  isShown?: (row: Row) => boolean
}

/** A list that grows while the user scrolls. Failed and empty are different states, and a failed page can be retried. */
export class PagedList<Row> {
  rows: readonly Row[] = []
  state: 'idle' | 'loading' | 'ready' | 'failed' | 'finished' = 'idle'
  total = 0
  /** Why the last page did not come. */
  message = ''
  /** How many of the stored rows were read, less those that the user has taken away since; 0 begins anew. */
  #passed = 0
  #pageSize = 1
  readonly #question = new Latest()
  readonly #options

  constructor(options: PagedListOptions<Row>) {
    this.#options = options
    makeAutoObservable(this, { rows: observableRef }, { autoBind: true })
  }

  get isEmpty(): boolean {
    return this.state === 'finished' && this.rows.length === 0
  }

  /** The rows are those of the question before. */
  get isReloading(): boolean {
    return this.state === 'loading' && this.#passed === 0 && this.rows.length > 0
  }

  /** Another question: another word, another filter. Rows that answer the old one do not outlive a failure. */
  async restart(): Promise<void> {
    await this.reload()
    if (this.state === 'failed') this.revise(() => [])
  }

  /** The same question anew, as after a pull to refresh. The rows stay until the first new page is there. */
  reload(): Promise<void> {
    this.#passed = 0
    this.state = 'loading'
    return this.#readNext()
  }

  /** The next page; also the retry of one that failed. */
  async loadMore(): Promise<void> {
    if (this.state === 'loading' || this.state === 'finished') return
    this.state = 'loading'
    await this.#readNext()
  }

  /** What the user has done to the loaded rows: the next page follows those that are left, and moves none of them. */
  revise(change: (rows: readonly Row[]) => readonly Row[]): void {
    const left = change(this.rows)
    const gone = this.rows.length - left.length
    this.rows = left
    if (gone === 0) return
    this.total = Math.max(0, this.total - gone)
    // Later rows have moved up, onto pages that were read before.
    this.#passed &&= Math.max(1, this.#passed - gone)
  }

  async #readNext(): Promise<void> {
    const isCurrent = this.#question.begin()
    const { length } = this.rows
    const passed = this.#passed
    const page = Math.floor(passed / this.#pageSize) + 1
    const reply = await guarded(() => this.#options.read(page))
    if (!isCurrent()) return
    // The user has taken rows away meanwhile: the page may still hold them, or lack the one that has moved up.
    if (reply.ok && this.rows.length < length) return this.#readNext()
    let isHidden = false
    runInAction(() => {
      if (!reply.ok) {
        this.state = 'failed'
        this.message = reply.message
        return
      }
      const before = passed === 0 ? [] : this.rows
      const known = new Set(before.map(this.#options.keyOf))
      const received = reply.value ?? []
      if (passed === 0) this.#pageSize = Math.max(1, received.length)
      this.#passed = page * this.#pageSize
      const fresh = readRows(received, (row) => (known.has(this.#options.keyOf(row)) ? undefined : row))
      const shown = fresh.filter((row) => this.#options.isShown?.(row) !== false)
      isHidden = reply.rowCount > 0 && fresh.length > 0 && shown.length === 0
      this.rows = [...before, ...shown]
      this.total = reply.rowCount
      const isAll = reply.rowCount > 0 && this.#passed >= reply.rowCount
      const isRepeated = !reply.rowCount && reply.isLast === undefined && fresh.length === 0
      this.state = reply.isLast || received.length === 0 || isAll || isRepeated ? 'finished' : 'ready'
    })
    // A page that was read again and has brought nothing new, or one of which nothing is shown: without the next one the
    // list would seem to end.
    const isReread = passed % this.#pageSize > 0 && this.rows.length === length
    if ((isReread || isHidden) && this.state === 'ready') await this.loadMore()
  }
}
