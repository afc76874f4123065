import { currentPage, type PageUrl } from '~/platform/navigation'
import { HandOff } from '~/services/core/navigation/HandOff'
import type { EmployeeRecord } from '~/services/methods/company'
import type { FlightSearchCondition, HotelSearchCondition } from './searchConditions'

/** A search that another page has prepared, and the employees for whom it is. */
interface PlannedSearch {
  store: FlightSearchCondition | HotelSearchCondition
  staffData: EmployeeRecord[]
}

const handOff = new HandOff<PlannedSearch>('PlannedSearch')

/** Opens the search of a product with its form filled in; the user can change all of it. */
export const openPlannedSearch = (page: PageUrl, planned: PlannedSearch): Promise<boolean> =>
  handOff.open(page, planned)

/** Whether the search page was opened by `openPlannedSearch`. */
export const isPlannedSearch = (): boolean => currentPage().query.PlannedSearch !== undefined

export const readPlannedSearch = async (): Promise<PlannedSearch | undefined> =>
  isPlannedSearch() ? handOff.read() : undefined
