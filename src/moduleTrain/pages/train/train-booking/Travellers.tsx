import { observer } from 'mobx-react-lite'
import { EmployeeItem } from '~/components/trains/passengers/EmployeeItem'
import { hasRight } from '~/services/core/session/permissions'
import { isEmployee } from '~/services/trains/trainTravellers'
import type { TrainBookingStore } from './TrainBookingStore'

/** The employees who were chosen at the search, and whoever comes along. */
export const Travellers = observer(({ store }: { store: TrainBookingStore }) => {
  const { employees, items, recordID, isChange, isPrivate } = store.booking.filter
  const staff = employees.filter(isEmployee)
  const others = employees.filter((traveller) => !isEmployee(traveller))
  const takesOthers = !recordID && !isChange && (isPrivate || hasRight('BookingFor_ExternalTraveler'))
  return (
    <>
      {staff.length > 0 && (
        <EmployeeItem title="出差员工" text={`已选择${staff.length}人`} employees={staff} CabinLevel={items.type} />
      )}
      {takesOthers && (
        <EmployeeItem title="非员工旅客" text={`已选择${others.length}人`} employees={others} CabinLevel={items.type} />
      )}
    </>
  )
})
