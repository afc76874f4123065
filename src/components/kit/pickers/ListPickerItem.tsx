import { type ReactNode, useState } from 'react'
import type { FieldCheck } from '~/components/kit/forms/Form'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import type { ListPicker as Picker, PickerList } from './ListPicker'
import type { RowKey } from './RowSearch'

const ListPicker = lazySheet(async () => ({ default: (await import('./ListPicker')).ListPicker })) as typeof Picker

interface ListPickerItemProps<Row> extends FieldCheck<RowKey | null> {
  label?: string
  required?: boolean
  /** What the user reads, where the value is the key of a row. */
  text?: string
  /** Without it "请选择" and the label. */
  placeholder?: string
  /** False only shows what is chosen. */
  isEditing?: boolean
  disabled?: boolean
  /** Under the row, with a tap of its own. */
  below?: ReactNode
  /** The list that a tap opens. Each opening reads it anew. */
  list: PickerList<Row>
  onChange: (row: Row) => void
}

/** A form row that chooses one entry of a long list: cost centre, department, project, nationality … */
export function ListPickerItem<Row>({ list, isEditing = true, onChange, ...row }: ListPickerItemProps<Row>) {
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <InfoItem {...row} isEditing={isEditing} onClick={() => setOpen(true)} />
      {isOpen && <ListPicker {...list} value={row.value} onChange={onChange} onClose={() => setOpen(false)} />}
    </>
  )
}
