import { currentPage, type PageUrl } from '~/platform/navigation'
import { HandOff } from '~/services/core/navigation/HandOff'
import type { EmployeeRecord } from '~/services/methods/company'
import type { RequestNoteCondition } from './convertCondition'
import type { FlightSearchCondition, HotelSearchCondition } from './searchConditions'

/** The search for a trip of an application of the older kind, and the employees for whom it is. */
export interface PlannedSearch extends Pick<RequestNoteCondition, 'BTANr' | 'info'> {
  store: FlightSearchCondition | HotelSearchCondition
  staffData: EmployeeRecord[]
}

const handOff = new HandOff<PlannedSearch>('PlannedSearch')

/** Opens the search of a product for such a trip. */
export const openPlannedSearch = (page: PageUrl, planned: PlannedSearch): Promise<boolean> =>
  handOff.open(page, planned)

/** Whether the search page was opened by `openPlannedSearch`. */
export const isPlannedSearch = (): boolean => currentPage().query.PlannedSearch !== undefined

export const readPlannedSearch = async (): Promise<PlannedSearch | undefined> =>
  isPlannedSearch() ? handOff.read() : undefined
