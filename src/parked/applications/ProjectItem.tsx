/*
 * Builds a form row around the kit's list picker, whose rows are read from the backend through
 * CostInfo.
 */
import type { FieldCheck } from '~/components/kit/forms/Form'
import type { PickerList } from '~/components/kit/pickers/ListPicker'
import { ListPickerItem } from '~/components/kit/pickers/ListPickerItem'
import { CostInfo } from '~/services/company/company'
import { mapReply } from '~/services/core/backend/reply'
import type { ResultOf } from '~/services/methods'

/**
 * Derived from the backend method's reply type, so a change to that type shows up here when types
 * are checked.
 */
type Project = NonNullable<ResultOf<'QelApi.Qel.Cost.ProjectMTRGetAll'>['ProjectList']>[number]

const list: PickerList<Project> = {
  title: '项目选择',
  placeholder: '请输入关键字搜索',
  groups: [{ title: '项目薄', rows: [], header: true }],
  // A reply without a ProjectList yields an empty list, so the picker gets an array to work with.
  rows: async () => mapReply(await CostInfo.getProjectMTRAll({}), ({ ProjectList }) => ProjectList ?? []),
  keyOf: ({ Name }) => Name,
  textOf: ({ Name }) => Name,
}

interface ProjectItemProps extends FieldCheck<string | null> {
  label?: string
  required?: boolean
  isEditing?: boolean
  /**
   * Hands over the whole project, although the row's own value is a name alone.
   */
  onChange: (project: Project) => void
}

/** A form row that chooses one of the company's projects; its value is the project's name. */
export const ProjectItem = ({ label = '项目', required = true, ...row }: ProjectItemProps) => (
  <ListPickerItem {...row} label={label} required={required} list={list} />
)
