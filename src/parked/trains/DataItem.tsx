/*
 * Opens the company list that belongs to the title of a form row. `lists` pairs each title with
 * the call that loads the rows and the field that serves as text; `DataItem` looks up its title
 * and hands both to `ListPickerItem`.
 */
import type { ComponentProps } from 'react'
import type { PickerList } from '~/components/kit/pickers/ListPicker'
import { ListPickerItem } from '~/components/kit/pickers/ListPickerItem'
import type { Reply } from '~/services/core/backend/reply'
import { employeeEditStore, employeeStore } from '~/services/trains/passengers/employeeStore'

/**
 * Tying `field` to the row type makes a misspelt field fail to compile; a text missing at run time
 * becomes empty.
 */
const kind = <Row extends Record<Field, string>, Field extends string>(
  rows: () => Promise<Reply<readonly Row[]>>,
  field: Field,
) => ({ rows, textOf: (row: Row): string => row[field] ?? '' })

const lists = {
  国籍: kind(employeeEditStore.get_nationality, 'CName'),
  组织: kind(employeeStore.get_company, 'NameCn'),
  差旅政策: kind(employeeStore.get_policyReason, 'ReasonContent'),
  审批规则: kind(employeeEditStore.get_approves, 'Name'),
  成本中心: kind(employeeEditStore.get_cost, 'CostName'),
  员工角色: kind(employeeEditStore.get_roles, 'RoleName'),
  出差原因: kind(employeeEditStore.get_travel_reason, 'ReasonContent'),
}

type Title = keyof typeof lists
type RowOf<T extends Title> = Parameters<(typeof lists)[T]['textOf']>[0]

type DataItemProps<T extends Title> = Omit<ComponentProps<typeof ListPickerItem<RowOf<T>>>, 'list'> & {
  /** Which list it opens. */
  title: T
}

/** A row of a train form that chooses from a list of the company; its `value` is the text of the chosen entry. */
export function DataItem<T extends Title>({ title, ...row }: DataItemProps<T>) {
  // TypeScript cannot link a lookup by a generic title to its row type, so the cast does.
  const { rows, textOf } = lists[title] as Pick<PickerList<RowOf<T>>, 'rows' | 'textOf'>
  // The text is also the key, so entries with equal texts share one key.
  return (
    <ListPickerItem
      {...row}
      list={{ title: `选择${title}`, placeholder: '请输入关键字', rows, textOf, keyOf: textOf }}
    />
  )
}
