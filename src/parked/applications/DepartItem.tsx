/*
 * Lets a form choose a department from a tree and shows the choice as a path of names. The
 * departments are asked for on mount and not on opening, because the closed row already needs them
 * for its path. The popup follows the state of that request: a retry after a failure, a skeleton
 * while loading, and the tree once the rows are there.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import type { FieldCheck } from '~/components/kit/forms/Form'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { TreeSelect } from '~/components/kit/pickers/TreeSelect'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { AskedRows } from '~/services/core/async/AskedRows'
import { mapReply } from '~/services/core/backend/reply'
import { expenseApi } from '~/services/expense/expense'
import type { ExpenseDepartment } from '~/services/methods/expense'
import { pathTo } from './departmentPath'

/**
 * The text `value` of the field check is left out, because the value here is a department with a
 * code and a name.
 */
interface DepartItemProps extends Omit<FieldCheck<string>, 'value'> {
  label?: string
  /** The chosen department. */
  value?: Pick<ExpenseDepartment, 'code' | 'name'>
  isEditing?: boolean
  onChange: (department: ExpenseDepartment) => void
}

/**
 * A successful reply without a list counts as one with no departments; a failure is left for
 * `AskedRows` to report.
 */
const readDepartments = async () =>
  mapReply(await expenseApi.organization.getDeparmentList({ isForBooking: false }), ({ list }) => list ?? [])

/** A form row that chooses a department of the expense system, and shows where it stands in the company. */
export const DepartItem = observer(function DepartItem({
  label,
  value,
  isEditing = true,
  onChange,
  ...row
}: DepartItemProps) {
  // Created once per mount, so that the rows and their state outlast each render.
  const [departments] = useState(() => new AskedRows<ExpenseDepartment>())
  const [isOpen, setOpen] = useState(false)
  // An effect may return nothing but a clean-up function, so `void` drops whatever `ask` returns.
  useEffect(() => void departments.ask(readDepartments), [departments])
  const { rows, state, message, retry } = departments
  // With the rows there, the path leads through the tree, as in "A/B/C". Until then, or if they
  // failed to load, the chosen department stands alone as "C", and with nothing chosen the row is
  // empty.
  const path = rows.length > 0 ? pathTo(rows, value?.code) : value ? [value] : []
  return (
    <>
      <InfoItem
        {...row}
        required
        label={label}
        value={path.map(({ name }) => name).join('/')}
        isEditing={isEditing}
        onClick={() => setOpen(true)}
      />
      {isOpen && (
        <PopupPage title="部门选择" onBack={() => setOpen(false)}>
          {state === 'failed' && <FailedState text={message} onRetry={retry} />}
          {state === 'loading' && <Skeleton rows={8} avatar={false} action={false} lines={1} />}
          {state === 'ready' && (
            <TreeSelect
              treeList={rows}
              value={value?.code}
              onChange={(department) => {
                setOpen(false)
                onChange(department)
              }}
            />
          )}
        </PopupPage>
      )}
    </>
  )
})
