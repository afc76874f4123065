import type { Form } from '~/components/kit/forms/Form'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { InputItem } from '~/components/kit/forms/InputItem'
import { PickerItem } from '~/components/kit/forms/PickerItem'
import { OWN_REASON, type ReasonOption } from '~/services/booking/bookingForm'

interface ReasonItemProps {
  label: string
  form: Form
  isEditing: boolean
  options: readonly ReasonOption[]
  id: number | null
  text: string | null
  onChange: (id: number, text: string | null) => void
}

/** One of the company's reasons, or the user's own. */
export function ReasonItem({ label, form, isEditing, options, id, text, onChange }: ReasonItemProps) {
  if (!isEditing) return <InfoItem label={label} {...form.getField(text)} />
  return (
    <>
      <PickerItem
        {...form.getField(id)}
        label={label}
        placeholder="选择原因"
        range={options}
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
