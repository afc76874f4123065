import { PASSWORD, SMS_CODE } from '../data/demo'

/** How the railway answers a login: 100 in, 472 phone check, 474 face check in its own app, 475 locked, 500 failed. */
type LoginAnswer = '100' | '472' | '474' | '475' | '500'

interface Check {
  name: string
  isRight: boolean
  questions: number
}

/** The railway's own accounts. Any name gets in with the demo password; "rail472" and its like get the other answers. */
export class Railway {
  readonly #opened = new Set<string>()
  readonly #checks = new Map<string, Check>()
  readonly #saved = new Map<string, { AccountNr: string; PWD: string }[]>()

  login(name: string, password: string): LoginAnswer | undefined {
    if (!name || password !== PASSWORD) return undefined
    const [, answer = '100'] = /^rail(472|474|475|500)$/.exec(name) ?? []
    return this.#opened.has(name) ? '100' : (answer as LoginAnswer)
  }

  phoneOf(name: string): string {
    return /^\d{11}$/.test(name) ? name : '13900000472'
  }

  /** Opens an account that waited for a check. */
  open(name: string, code: string): boolean {
    if (code === SMS_CODE) this.#opened.add(name)
    return code === SMS_CODE
  }

  /** A check that the railway decides later: it is pending for two questions. */
  startCheck(name: string, code: string): string {
    const id = `TC${700_001 + this.#checks.size}`
    this.#checks.set(id, { name, isRight: this.open(name, code), questions: 0 })
    return id
  }

  /** Undefined for a check that nobody has started. */
  outcome(id: string): 'pending' | 'good' | 'refused' | undefined {
    const check = this.#checks.get(id)
    if (!check) return undefined
    check.questions += 1
    return check.questions < 3 ? 'pending' : check.isRight ? 'good' : 'refused'
  }

  /** What people let the service remember; readers take the last one. */
  savedOf(personCode: string) {
    return this.#saved.get(personCode) ?? []
  }

  save(personCode: string, AccountNr: string, PWD: string): void {
    const others = this.savedOf(personCode).filter((saved) => saved.AccountNr !== AccountNr)
    this.#saved.set(personCode, [...others, { AccountNr, PWD }])
  }
}
