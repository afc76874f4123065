import { useState } from 'react'
import { NoData } from '~/components/kit/lists/NoData'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { BlockItem } from './BlockItem'
import type { FieldCheck } from './Form'
import { InfoItem } from './InfoItem'

interface PickerItemProps<Entry> extends FieldCheck<string | number | null> {
  label?: string
  required?: boolean
  range: readonly Entry[]
  /** The member that is shown. */
  rangeKey?: string & keyof Entry
  /** The member that is compared with the row's value; a number and its text are equal. */
  valueKey?: string & keyof Entry
  /** Without it "请选择" and the label. */
  placeholder?: string
  /** False shows the chosen entry only. */
  isEditing?: boolean
  disabled?: boolean
  align?: 'left' | 'right'
  onChange?: (entry: Entry) => void
}

/** A row that offers a few entries in a sheet. For long lists there is the `ListPicker`. */
export function PickerItem<Entry extends object>({
  range,
  rangeKey = 'label' as never,
  valueKey = 'value' as never,
  isEditing = true,
  onChange,
  ...row
}: PickerItemProps<Entry>) {
  const [isOpen, setOpen] = useState(false)
  const chosen = range.find((entry) => String(entry[valueKey]) === String(row.value))
  const title = row.label?.replace(/[:：]$/, '') || row.placeholder

  return (
    <>
      <InfoItem
        {...row}
        text={chosen ? String(chosen[rangeKey] ?? '') : ''}
        isEditing={isEditing}
        onClick={() => setOpen(true)}
      />
      {isOpen && (
        <FloatLayout defaultPopup title={title} onClose={() => setOpen(false)}>
          {range.map((entry) => (
            <BlockItem
              key={String(entry[valueKey])}
              label={String(entry[rangeKey] ?? '')}
              isSelected={entry === chosen}
              autoFocus={entry === chosen}
              showMark={false}
              onSelect={() => {
                setOpen(false)
                onChange?.(entry)
              }}
            />
          ))}
          {range.length === 0 && <NoData />}
        </FloatLayout>
      )}
    </>
  )
}
