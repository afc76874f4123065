import { storage } from '~/platform/storage'
import type { RelatedCompany } from '~/services/methods/account'
import type { List } from '~/services/methods/List'

const COMPANIES = 'RELATECOMPANY'

/** The companies in which the person has an account, as this device last knew them. */
export const storedCompanies = (): RelatedCompany[] => storage.getList<RelatedCompany>(COMPANIES, { PersonCode: '' })

/** The companies as the backend has answered them: with their codes as texts, also where it writes numbers. */
export const readCompanies = (companies: List<RelatedCompany> | undefined): RelatedCompany[] =>
  (companies ?? []).flatMap((company) =>
    company.PersonCode ? { ...company, PersonCode: String(company.PersonCode) } : [],
  )

export const storeCompanies = (companies?: RelatedCompany[]): void => storage.keep(COMPANIES, companies)
