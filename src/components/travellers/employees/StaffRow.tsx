import { observer } from 'mobx-react-lite'
import { classes } from '~/components/kit/classes'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { isDoubleTap } from '~/platform/layers'
import type { EmployeeRecord } from '~/services/methods/company'
import { readSex } from '~/services/travellers/travellers'
import type { Employee } from './Employee'
import styles from './staff.module.css'

interface StaffRowProps {
  store: Employee
  person: EmployeeRecord
}

/** Enough of the identity number to tell two people of one name apart. */
function cardOf({ Proofs }: EmployeeRecord): string {
  const number = Proofs?.find(({ Name }) => Name === 'ID')?.Value
  return number ? `${number.slice(0, 2)}***${number.slice(-4)}` : ''
}

/** A colleague in the list; once they are ticked, their policy can be read, in a place that was kept free for it. */
export const StaffRow = observer(({ store, person }: StaffRowProps) => {
  const isChecked = store.isChecked(person)
  return (
    <CheckItem
      wide
      align="start"
      checked={isChecked}
      disabled={!store.canCheck(person)}
      onChange={() => store.onChecked(person)}
    >
      <p className={styles.name}>
        {person.PersonName} <span className={styles.sex}>{['女', '男'][readSex(person.Sex) ?? -1]}</span>
      </p>
      <p className={styles.facts}>
        <span>{person.DepartmentName}</span>
        <button
          type="button"
          className={classes(styles.policy, !isChecked && styles.unseen)}
          onClick={() => isDoubleTap() || store.showPolicy(person)}
        >
          <span>{person.PolicyID ? person.PolicyName : '无差旅政策'}</span>
          <Iconfont icon="info" />
        </button>
        <span className={styles.card}>{cardOf(person)}</span>
      </p>
    </CheckItem>
  )
})
