import { storage } from '~/platform/storage'
import { HandOff } from '~/services/core/navigation/HandOff'

/** A company that somebody registers on this phone, until it can book. */
export interface NewCompany {
  name: string
  /** The company's code. It comes with the answer to the registration, which may be lost. */
  code?: string
  /** The data sources that it still lacks. */
  missing: string[]
}

/** Left once every data source was saved or refused: the refused ones are asked for again after the next sign-in. */
export const settledSources = new HandOff<true>('SettledSources')

const keyOf = (phone: string) => `newCompany/${phone}`

/** Keeps such a company on the phone, under the mobile number of whoever registers it. */
export const newCompany = {
  get: (phone: string): NewCompany | undefined => storage.get<NewCompany>(keyOf(phone), { name: '', missing: [''] }),
  keep: (phone: string, company: NewCompany): void => storage.keep(keyOf(phone), company),
  drop: (phone: string): void => storage.remove(keyOf(phone)),
}
