import { storage } from '~/platform/storage'

/** A company that somebody registers on this phone, until it can book. */
export interface NewCompany {
  name: string
  /** The company's code. It comes with the answer to the registration, which may be lost. */
  code?: string
  /** When the registration was sent, in milliseconds since 1970. */
  since: number
  /** The data sources that it still lacks. */
  missing: string[]
}

const keyOf = (phone: string) => `newCompany/${phone}`

/** Keeps such a company on the phone, under the mobile number of whoever registers it. */
export const newCompany = {
  get: (phone: string): NewCompany | undefined =>
    storage.get<NewCompany>(keyOf(phone), { name: '', since: 0, missing: [''] }),
  keep: (phone: string, company: NewCompany): void => storage.keep(keyOf(phone), company),
  drop: (phone: string): void => storage.remove(keyOf(phone)),
}
