import { isPhone } from '~/services/account/contacts'
import type { EmployeeRecord } from '~/services/methods/company'

export interface HotelGuest {
  /** Named in Latin letters. */
  checked: boolean
  /** None for somebody who was typed in. */
  PersonCode?: string
  Name: string
  PersonLastNameEN: string
  PersonFirstNameEN: string
  Phone: string
}

/** One or two guests in each room. */
export type Rooms = readonly (readonly HotelGuest[])[]

export const blankGuest: HotelGuest = {
  checked: false,
  Name: '',
  PersonLastNameEN: '',
  PersonFirstNameEN: '',
  Phone: '',
}

const toGuest = (employee: EmployeeRecord): HotelGuest => ({
  checked: false,
  PersonCode: employee.PersonCode,
  Name: employee.PersonName ?? '',
  PersonLastNameEN: employee.PersonLastNameEN ?? '',
  PersonFirstNameEN: employee.PersonFirstNameEN ?? '',
  Phone: employee.Annts?.find(({ Name }) => isPhone(Name))?.Value ?? '',
})

/** The travellers fill room after room; the places that are left get guests to be typed in. */
export const setRoomInfos = (employees: readonly EmployeeRecord[], rooms: number, adults: number): Rooms =>
  Array.from({ length: rooms }, (_, room) =>
    Array.from({ length: adults }, (_, place) => {
      const employee = employees[room * adults + place]
      return employee ? toGuest(employee) : blankGuest
    }),
  )

/** "family name/given name" in Latin letters. */
export const guestName = ({ checked, Name, PersonLastNameEN, PersonFirstNameEN }: HotelGuest): string =>
  (checked ? [PersonLastNameEN, PersonFirstNameEN] : [Name]).flatMap((part) => part.trim() || []).join('/')
