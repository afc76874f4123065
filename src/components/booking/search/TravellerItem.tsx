import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { CheckBox } from '~/components/kit/forms/CheckBox'
import { Arrow } from '~/components/kit/icons/Arrow'
import { EmployeePicker } from '~/components/travellers/employees/EmployeePicker'
import type { TravellerChoice } from './TravellerChoice'
import styles from './TravellerItem.module.css'

interface TravellerItemProps {
  travellers: TravellerChoice
  /** Whose travel policy the picker explains: flights at home and abroad, hotels, trains. */
  productType: 0 | 1 | 2 | 3
  /** The text while nobody is chosen. */
  placeholder?: string
}

/** For whom a business trip is booked: the user, colleagues, or both. */
export const TravellerItem = observer(({ travellers, productType, placeholder = '选择员工' }: TravellerItemProps) => {
  const [isOpen, setOpen] = useState(false)
  const { names, forMyself, staffData, setStaffData, toggleMyself } = travellers
  return (
    <div className={styles.row}>
      <CheckBox checked={forMyself} label="为自己预订" onChange={toggleMyself} />
      <button
        type="button"
        className={styles.names}
        aria-label={names ? `选择员工 ${names}` : undefined}
        onClick={() => setOpen(true)}
      >
        <span className={names ? undefined : styles.hint}>{names || placeholder}</span>
        <Arrow />
      </button>
      {isOpen && (
        <EmployeePicker
          staffData={staffData}
          productType={productType}
          onChange={setStaffData}
          onBack={() => setOpen(false)}
        />
      )}
    </div>
  )
})
