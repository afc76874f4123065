import { isPhone } from '~/services/account/contacts'
import type { EmployeeRecord } from '~/services/methods/company'

export interface HotelGuest {
  /** The guest is named in Latin letters. */
  checked: boolean
  /** The traveller's code; missing for a guest who was typed in. */
  PersonCode?: string
  Name: string
  PersonLastNameEN: string
  PersonFirstNameEN: string
  Phone: string
}

/** The guests of each room: one or two. */
export type Rooms = readonly (readonly HotelGuest[])[]

/** A guest who is still to be typed in: for a hotel abroad in Latin letters. */
export const blankGuest = (isAbroad = false): HotelGuest => ({
  checked: isAbroad,
  Name: '',
  PersonLastNameEN: '',
  PersonFirstNameEN: '',
  Phone: '',
})

const toGuest = (employee: EmployeeRecord, isAbroad: boolean): HotelGuest => ({
  checked: isAbroad && Boolean(employee.PersonLastNameEN?.trim() && employee.PersonFirstNameEN?.trim()),
  PersonCode: employee.PersonCode,
  Name: employee.PersonName ?? '',
  PersonLastNameEN: employee.PersonLastNameEN ?? '',
  PersonFirstNameEN: employee.PersonFirstNameEN ?? '',
  Phone: employee.Annts?.find(({ Name }) => isPhone(Name))?.Value ?? '',
})

/**
 * Puts the travellers into their rooms, one room after the other. The places that are left get blank guests to be typed
 * in.
 */
export const setRoomInfos = (
  employees: readonly EmployeeRecord[],
  rooms: number,
  adults: number,
  isAbroad = false,
): Rooms =>
  Array.from({ length: rooms }, (_, room) =>
    Array.from({ length: adults }, (_, place) => {
      const employee = employees[room * adults + place]
      return employee ? toGuest(employee, isAbroad) : blankGuest(isAbroad)
    }),
  )

/** The guest's name as the hotel gets it: in Latin letters "family name/given name". */
export const guestName = ({ checked, Name, PersonLastNameEN, PersonFirstNameEN }: HotelGuest): string =>
  (checked ? [PersonLastNameEN, PersonFirstNameEN] : [Name]).flatMap((part) => part.trim() || []).join('/')
