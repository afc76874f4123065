import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import { EmployeeItem } from '~/components/trains/passengers/EmployeeItem'
import { hasRight } from '~/services/core/session/permissions'
import { globalData } from '~/services/trains/globalData'
import { codeOf, fromPassenger, isEmployee } from '~/services/trains/passengers/trainTravellers'
import type { TrainTraveller } from '~/services/trains/trainBooking'
import type { TrainBookingStore } from './TrainBookingStore'

const PassengerList = lazyPopup('选择旅客', () => import('~/components/trains/passengers/PassengerList'))
const PassengerEdit = lazyPopup('编辑乘客', () => import('~/components/trains/passengers/PassengerEdit'))

/** The employees who were chosen at the search, and travellers who were added since. */
export const Travellers = observer(({ store }: { store: TrainBookingStore }) => {
  const [isChoosing, setChoosing] = useState(false)
  const [edited, setEdited] = useState<TrainTraveller>()
  const { employees, items, recordID, isChange, isPrivate } = store.booking.filter
  const staff = employees.filter(isEmployee)
  const others = employees.filter((traveller) => !isEmployee(traveller))
  const takesOthers = !recordID && !isChange && (isPrivate || hasRight('BookingFor_ExternalTraveler'))
  const card = (travellers: TrainTraveller[]) => ({
    text: `已选择${travellers.length}人`,
    employees: travellers,
    CabinLevel: items.type,
    onEdit: isChange ? undefined : setEdited,
  })
  return (
    <>
      {staff.length > 0 && <EmployeeItem title="出差员工" {...card(staff)} />}
      {takesOthers && (
        <EmployeeItem
          title="非员工旅客"
          {...card(others)}
          flag={items.flag}
          onClick={() => setChoosing(true)}
          onDel={(traveller) => store.handlePassengerDel([codeOf(traveller)])}
        />
      )}
      {isChoosing && (
        <PassengerList
          selectPassengers={items.flag === globalData.ticketTypesEnums.EXEMPTVERIFIBUY ? others.map(codeOf) : []}
          onBack={() => setChoosing(false)}
          onClick={(records, unticked) => {
            setChoosing(false)
            store.handlePassengerDel(unticked)
            store.compontPassenger(records.map(fromPassenger))
          }}
        />
      )}
      {edited && (
        <PassengerEdit
          traveller={edited}
          onBack={() => setEdited(undefined)}
          save={(saved) => {
            setEdited(undefined)
            if (saved) store.compontPassenger([saved])
          }}
        />
      )}
    </>
  )
})
