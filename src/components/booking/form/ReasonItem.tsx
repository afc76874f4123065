/*
 * Shows a reason as plain text, or while editing as a picker, with an input below it once
 * OWN_REASON is chosen. It keeps no state: the parent passes id and text, and must store what
 * onChange reports.
 */
import type { Form } from '~/components/kit/forms/Form'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { InputItem } from '~/components/kit/forms/InputItem'
import { ListPickerItem } from '~/components/kit/pickers/ListPickerItem'
import { OWN_REASON, type ReasonOption } from '~/services/booking/bookingForm'
import { sameId } from '~/services/core/values/ids'

interface ReasonItemProps {
  label: string
  form: Form
  isEditing: boolean
  options: readonly ReasonOption[]
  id: number | null
  text: string | null
  /**
   * A listed reason reports its label as text; picking OWN_REASON reports null, so the input
   * doesn't start with the previous label.
   */
  onChange: (id: number, text: string | null) => void
}

/** One of the company's reasons, or the user's own. */
export function ReasonItem({ label, form, isEditing, options, id, text, onChange }: ReasonItemProps) {
  // Only text is shown here, so an id without its text would display no reason.
  if (!isEditing) return <InfoItem label={label} {...form.getField(text)} />
  return (
    <>
      <ListPickerItem
        {...form.getField(id)}
        label={label}
        text={options.find(({ value }) => sameId(value, id))?.label ?? ''}
        placeholder="选择原因"
        list={{ title: label, rows: options, keyOf: ({ value }) => value, textOf: ({ label }) => label }}
        onChange={({ value, label }) => onChange(value, value === OWN_REASON ? null : label)}
      />
      {id === OWN_REASON && (
        <InputItem
          {...form.getField(text ?? '')}
          label="新增原因"
          onChange={(written) => onChange(OWN_REASON, written)}
        />
      )}
    </>
  )
}
