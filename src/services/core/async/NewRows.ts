import type { Answered, Reply } from '~/services/core/backend/reply'
import { mapReply, refused } from '~/services/core/backend/reply'
import { PATIENCE } from './aside'
import { within } from './within'

/**
 * What has come into a list since the form was opened: only a new row can be what the form has sent. `begin` reads the
 * list of before.
 */
export class NewRows<Row> {
  /** The keys of what was there before; missing while that is not known. */
  known?: string[]
  #asked?: Promise<Answered<string[]> | undefined>
  readonly #read
  readonly #keyOf

  constructor(read: () => Promise<Reply<Row[]>>, keyOf: (row: Row) => string | number | undefined) {
    this.#read = read
    this.#keyOf = (row: Row) => String(keyOf(row))
  }

  /** Called when the form opens, and again before it is sent: that waits for the list, and asks once more after a failure. */
  async begin(): Promise<void> {
    if (this.known) return
    this.#asked ??= this.#keys()
    // A list that comes later may hold what was sent meanwhile.
    const keys = await within(PATIENCE, this.#asked)
    if (keys) this.known ??= keys.value
  }

  async #keys(): Promise<Answered<string[]> | undefined> {
    const reply = mapReply(await this.#read(), (rows) => rows.map(this.#keyOf))
    if (reply.ok) return reply
    this.#asked = undefined
    return undefined
  }

  /** The rows that are new. Without the list of before none is known to be, and asking again would not help. */
  async read(): Promise<Reply<Row[]>> {
    const { known } = this
    if (!known) return refused('未找到相关数据')
    return mapReply(await this.#read(), (rows) => rows.filter((row) => !known.includes(this.#keyOf(row))))
  }
}
