import { Asked, type Question } from './Asked'

const none: readonly never[] = []

/** A list that comes as a whole: `Asked`, with no rows in place of no value. */
export class AskedRows<Row> {
  readonly #asked = new Asked<readonly Row[] | null>()

  get rows(): readonly Row[] {
    return this.#asked.value ?? none
  }

  get state() {
    return this.#asked.state
  }

  /** Why the rows did not come. */
  get message(): string {
    return this.#asked.message
  }

  ask = async (question: Question<readonly Row[] | null>): Promise<void> => void (await this.#asked.ask(question))
  retry = (): void => void this.#asked.load()
  set = (rows: readonly Row[]): void => this.#asked.set(rows)
  expect = this.#asked.expect
  clear = this.#asked.clear
}
