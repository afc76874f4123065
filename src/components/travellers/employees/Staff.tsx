/*
 * Lets the user tick colleagues on a popup page and hands them back together. One `Employee`
 * store, built when the picker mounts, feeds the search box, the recent people, the chosen rows,
 * the list and the filter button, and each of these changes the selection or the list through that
 * store. `onChange` is called only from the confirm button; going back calls `onBack` alone.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { CheckBox } from '~/components/kit/forms/CheckBox'
import { SearchItem } from '~/components/kit/forms/SearchItem'
import { NoData } from '~/components/kit/lists/NoData'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { ChosenRows } from '~/components/kit/pickers/ChosenRows'
import pickerStyles from '~/components/kit/pickers/ListPicker.module.css'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { AccountRecord } from '~/services/methods/account'
import type { TravellerSelection } from '~/services/travellers/travellers'
import { Employee } from './Employee'
import { StaffActions } from './StaffActions'
import { StaffRow } from './StaffRow'
import styles from './staff.module.css'

interface StaffProps {
  /** Whom the page has chosen so far. */
  staffData: TravellerSelection
  /** Whose policy rules are explained: 0 flights at home, 1 abroad, 2 hotels, 3 trains. */
  productType?: number
  onBack: () => void
  /** Everybody chosen, when the user confirms; `onBack` follows. */
  onChange?: (employees: TravellerSelection) => void
}

const Picker = observer(({ staffData, productType, onBack, onChange, user }: StaffProps & { user: AccountRecord }) => {
  // The initializer runs once per mount, so later changes of `staffData`, `user` or `productType`
  // do not reach the store. A new selection needs a new mount.
  const [store] = useState(() => new Employee(staffData, user, productType))
  // React calls `open` without a receiver and treats what it returns as the clean-up, so it must
  // stay bound and may return nothing but a function.
  useEffect(store.open, [store])
  // A missing `PSOPassengerList` differs from an empty one: while it is missing the chosen rows
  // are held back, whereas an empty one merely leaves out the recent people.
  const { PSOPassengerList, checkedData } = store

  function confirm(): void {
    // The owner gets the selection before it is asked to close, while the picker is still mounted.
    onChange?.(store.checkedData)
    onBack()
  }

  return (
    <PopupPage
      title="选择员工"
      onBack={onBack}
      rightContent={<StaffActions store={store} onClose={onBack} />}
      head={
        <div className={pickerStyles.head}>
          <SearchItem placeholder="请输入员工姓名进行搜索" onInput={store.onInput} onConfirm={store.onSearch} />
          {PSOPassengerList && PSOPassengerList.length > 0 && (
            <fieldset className={styles.recent} aria-label="最近出行">
              {PSOPassengerList.map((person) => (
                <CheckBox
                  key={person.PersonCode}
                  checked={store.isChecked(person)}
                  disabled={!store.canCheck(person)}
                  onChange={() => store.onChecked(person)}
                >
                  <span className={styles.recentName}>{person.PersonName}</span>
                </CheckBox>
              ))}
            </fieldset>
          )}
          <ChosenRows
            // They would be pushed by those above them.
            rows={PSOPassengerList ? checkedData : []}
            keyOf={({ PersonCode }) => PersonCode}
            textOf={({ PersonName }) => PersonName}
            onRemove={store.onChecked}
          />
        </div>
      }
      className={pickerStyles.list}
      footer={
        <BottomBar>
          <Button onClick={confirm}>确定</Button>
        </BottomBar>
      }
    >
      <PagedListView
        list={store.employeeList}
        renderEmpty={<NoData />}
        renderRow={(person) => <StaffRow store={store} person={person} />}
      />
    </PopupPage>
  )
})

/** A session that has run out leads to the login page by itself. */
export default function Staff(props: StaffProps) {
  // Read once, so the user cannot change under an open picker. `Picker` is a component of its own
  // because its store needs a user, and hooks may not follow an early return.
  const [user] = useState(() => AccountInfo.getUserInfo())
  return user ? <Picker {...props} user={user} /> : null
}
