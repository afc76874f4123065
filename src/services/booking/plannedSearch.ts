import { currentPage, type PageUrl } from '~/platform/navigation'
import { HandOff } from '~/services/core/navigation/HandOff'
import type { EmployeeRecord } from '~/services/methods/company'
import type { FlightSearchCondition, HotelSearchCondition } from './searchConditions'

/** A search that another page has prepared, and for whom. */
interface PlannedSearch {
  store: FlightSearchCondition | HotelSearchCondition
  staffData: EmployeeRecord[]
}

const handOff = new HandOff<PlannedSearch>('PlannedSearch')

/** Opens the search of a product with its form filled in; the user can change all of it. */
export const openPlannedSearch = (page: PageUrl, planned: PlannedSearch): Promise<boolean> =>
  handOff.open(page, planned)

/** The search page was opened so. */
export const isPlannedSearch = (): boolean => currentPage().query.PlannedSearch !== undefined

export const readPlannedSearch = async (): Promise<PlannedSearch | undefined> =>
  isPlannedSearch() ? handOff.read() : undefined
