import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Card } from '~/components/kit/display/Card'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import type { TravellersTrip, TravellingEmployee } from './records'
import { TravellerRow } from './TravellerRow'

const StaffEdit = lazyPopup('编辑旅客', () => import('./StaffEdit'))

interface SelectStaffProps extends TravellersTrip {
  employees: readonly TravellingEmployee[]
  /** False only shows them, with their extras. */
  isEditing?: boolean
  /** Called with the whole list, after one of the employees was corrected. */
  onChange: (employees: TravellingEmployee[]) => void
}

/** The card of a booking's travelling employees, who were chosen before. */
export const SelectStaff = observer(({ employees, isEditing = true, onChange, ...trip }: SelectStaffProps) => {
  const [edited, setEdited] = useState<TravellingEmployee>()
  return (
    <Card title="出差员工" text={`已选择${employees.length}人`} rows>
      {employees.map((employee) => (
        <TravellerRow
          key={employee.PersonCode}
          traveller={employee}
          trip={trip}
          isEditing={isEditing}
          onEdit={() => setEdited(employee)}
        />
      ))}
      {edited && (
        <StaffEdit
          employee={edited}
          trip={trip}
          onBack={() => setEdited(undefined)}
          onConfirm={(saved) => {
            setEdited(undefined)
            onChange(employees.map((employee) => (employee.PersonCode === saved.PersonCode ? saved : employee)))
          }}
        />
      )}
    </Card>
  )
})
