import type { FieldCheck } from '~/components/kit/forms/Form'
import type { PickerList } from '~/components/kit/pickers/ListPicker'
import { ListPickerItem } from '~/components/kit/pickers/ListPickerItem'
import { type DepartmentBranch, departmentList, readDepartmentTree } from '~/services/company/departmentTree'
import { mapReply } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'

const departments: PickerList<DepartmentBranch> = {
  title: '所属组织',
  placeholder: '查找所属组织',
  rows: async () => mapReply(await readDepartmentTree(AccountInfo.getUserInfo()?.CorpCode ?? ''), departmentList),
  keyOf: ({ DepartmentCode }) => DepartmentCode,
  textOf: ({ Name }) => Name,
  // Only the department's own name is searched: with its parents' names in it, one of these would bring everything
  // below it.
  matches: ({ NameCn }, text) => NameCn.toUpperCase().includes(text.toUpperCase()),
}

interface OrganizeItemProps extends FieldCheck<string | null> {
  label?: string
  /** The name of the department whose code is the value. */
  text?: string
  isEditing?: boolean
  onChange: (department: DepartmentBranch) => void
}

/** A form row that chooses a department of the user's company. */
export const OrganizeItem = (props: OrganizeItemProps) => <ListPickerItem {...props} list={departments} />
