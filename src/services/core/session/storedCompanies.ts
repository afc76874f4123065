import { storage } from '~/platform/storage'
import type { RelatedCompany } from '~/services/methods/account'

const COMPANIES = 'RELATECOMPANY'

/** The companies in which the person has an account, as this device last knew them. */
export const storedCompanies = (): RelatedCompany[] => storage.getList<RelatedCompany>(COMPANIES, { PersonCode: '' })

export const storeCompanies = (companies?: RelatedCompany[]): void => storage.keep(COMPANIES, companies)
