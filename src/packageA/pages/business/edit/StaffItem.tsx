/*
 * Lists the travellers of the application and lets the user add or remove them. The list lives in
 * the edit model; this component holds only whether the picker is open. Both the picker's result
 * and a removal go to the model, and the new list comes back through the observer.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { ChosenRows } from '~/components/kit/pickers/ChosenRows'
import { EmployeePicker } from '~/components/travellers/employees/EmployeePicker'
import type { Edit } from './Edit'
import styles from './edit.module.css'

/** Who travels under the application. */
export const StaffItem = observer(function StaffItem({ edit }: { edit: Edit }) {
  // The picker is mounted only while this is true, so each opening starts from the travellers of
  // that moment.
  const [isOpen, setOpen] = useState(false)
  const { Participants } = edit.detail
  // `StaffCode` identifies a traveller throughout: as row key, as argument for removal and as the
  // picker's `PersonCode`.
  return (
    <>
      <div>
        <InfoItem required label="出差人">
          <Button kind="link" onClick={() => setOpen(true)}>
            <Iconfont icon="add" />
            添加出差人
          </Button>
        </InfoItem>
        {Participants.length > 0 && (
          <div className={styles.chips}>
            <ChosenRows
              rows={Participants}
              keyOf={({ StaffCode }) => StaffCode}
              textOf={({ UserName }) => UserName}
              onRemove={({ StaffCode }) => edit.removeTraveller(StaffCode)}
            />
          </div>
        )}
      </div>
      {isOpen && (
        <EmployeePicker
          staffData={Participants.map(({ StaffCode, UserName, UserCode, PolicyID }) => ({
            PersonCode: StaffCode,
            PersonName: UserName,
            AccountCode: UserCode,
            PolicyID,
          }))}
          onChange={edit.setTravellers}
          onBack={() => setOpen(false)}
        />
      )}
    </>
  )
})
