/*
 * Draws a popup in which employees are ticked, either by walking down the departments or by typing
 * a name. One StaffPickerStore per mounted picker holds the trail, the departments, the employees
 * and the ticks, and both components observe it. Typing replaces the department view with the
 * employees found and hides the trail. Ticks stay in the store until the confirm button hands them
 * to the owner; leaving by the back action hands over nothing.
 */
import { observer } from 'mobx-react-lite'
import { Fragment, useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { BlockItem } from '~/components/kit/forms/BlockItem'
import { SearchItem } from '~/components/kit/forms/SearchItem'
import { Arrow } from '~/components/kit/icons/Arrow'
import { ListView } from '~/components/kit/lists/ListView'
import pickerStyles from '~/components/kit/pickers/ListPicker.module.css'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import type { EmployeeRecord } from '~/services/methods/company'
import { StaffPickerStore } from './StaffPickerStore'
import styles from './staff.module.css'

interface StaffProps {
  /** Called after the picker has asked its owner to close it. */
  onChange: (employees: readonly EmployeeRecord[]) => void
  onBack: () => void
}

/**
 * The first button leads to the whole company and each further one to an opened department. With
 * the trail D1, D2, the D1 button calls goBack(1), which keeps D1 alone. The button of the current
 * level is disabled.
 */
const Trail = observer(function Trail({ store }: { store: StaffPickerStore }) {
  const { trail, goBack } = store
  return (
    <nav className={styles.trail} aria-label="部门">
      <Button kind="link" disabled={trail.length === 0} onClick={() => goBack(0)}>
        通讯录
      </Button>
      {trail.map(({ DepartmentCode, NameCn }, index) => (
        <Fragment key={DepartmentCode}>
          /
          <Button kind="link" disabled={index === trail.length - 1} onClick={() => goBack(index + 1)}>
            {NameCn}
          </Button>
        </Fragment>
      ))}
    </nav>
  )
})

/** Chooses colleagues department by department, or by name. */
export const Staff = observer(function Staff({ onChange, onBack }: StaffProps) {
  // The initializer runs once per mount, so the ticks and the trail outlive renders.
  const [store] = useState(() => new StaffPickerStore())
  // Passed without its store, which works because the store binds its methods. It returns nothing,
  // so the effect has no cleanup.
  useEffect(store.load, [store])
  const { departments, people, subDepartments, canCheck, open } = store
  const { isSearching, source } = people
  const isTop = store.trail.length === 0 && !isSearching
  // Loading, failure and retry must belong to the request behind the visible rows. At the top
  // these are departments; in a department or a search they are employees.
  const asked = isTop ? departments : source

  // With nothing ticked the owner receives an empty list, as the button is not disabled.
  function confirm(): void {
    onBack()
    onChange(people.chosen)
  }

  // The list mixes departments and employees, told apart by the PersonName key: an employee is
  // ticked, a department is opened. During a search the departments are left out. An employee whom
  // canCheck refuses is shown but not operable.
  return (
    <PopupPage
      title="员工选择"
      onBack={onBack}
      head={
        <div className={pickerStyles.head}>
          <SearchItem placeholder="输入员工姓名搜索" onInput={people.type} />
          {!isSearching && <Trail store={store} />}
        </div>
      }
      className={styles.list}
      footer={
        <BottomBar start={`已选：${people.chosen.length}`}>
          <Button onClick={confirm}>确定</Button>
        </BottomBar>
      }
    >
      <ListView
        data={isSearching ? people.rows : [...subDepartments, ...people.rows]}
        isLoading={asked.state === 'loading'}
        failure={asked.state === 'failed' ? asked.message : undefined}
        onRetry={asked.retry}
        renderRow={(row) =>
          'PersonName' in row ? (
            <BlockItem
              showMark={false}
              label={row.PersonName}
              isSelected={people.isChosen(row)}
              operable={canCheck(row)}
              onSelect={() => people.toggle(row)}
            />
          ) : (
            <BlockItem
              showIcon={false}
              label={row.NameCn}
              extraContent={
                <span className={styles.below}>
                  下级
                  <Arrow />
                </span>
              }
              onSelect={() => open(row)}
            />
          )
        }
      />
    </PopupPage>
  )
})
