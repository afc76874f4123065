import type { ReactNode } from 'react'
import type { FieldCheck } from '~/components/kit/forms/Form'
import type { PickerList } from '~/components/kit/pickers/ListPicker'
import { ListPickerItem } from '~/components/kit/pickers/ListPickerItem'
import { costGetList } from '~/services/company/costCenters'
import type { CostCenterRecord } from '~/services/methods/company'

const list: PickerList<CostCenterRecord> = {
  title: '成本中心',
  placeholder: '查找成本中心',
  rows: costGetList,
  keyOf: ({ CostID }) => CostID,
  textOf: ({ CostName }) => CostName,
}

interface CostCenterItemProps extends FieldCheck<number | null> {
  label?: string
  required?: boolean
  /** The name of the cost centre; `value` is its id. */
  text?: string | null
  placeholder?: string
  /** False only shows it: an application has settled who pays. */
  isEditing?: boolean
  /** Drawn under the row; taps on it do not open the list. */
  below?: ReactNode
  onChange: (record: CostCenterRecord) => void
}

/** A form row that chooses one of the company's cost centres. */
export const CostCenterItem = ({ label = '成本中心', text, ...row }: CostCenterItemProps) => (
  <ListPickerItem {...row} label={label} text={text ?? ''} list={list} />
)
