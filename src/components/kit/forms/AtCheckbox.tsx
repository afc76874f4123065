import { CheckItem } from './CheckItem'

export interface ListOption<Value = string | number> {
  label: string
  value: Value
  checked?: boolean
  disabled?: boolean
}

interface AtCheckboxProps<Option> {
  options: readonly Option[]
  /** False only shows what is ticked. */
  isEditing?: boolean
  /** The owner flips its `checked`. */
  onChange: (option: Option) => void
}

/** Rows of which any number are ticked. */
export const AtCheckbox = <Option extends ListOption>({ options, isEditing, onChange }: AtCheckboxProps<Option>) => (
  <div>
    {options.map((option) => (
      <CheckItem
        key={option.value}
        position="right"
        transparent
        checked={option.checked}
        disabled={option.disabled}
        isEditing={isEditing}
        onChange={() => onChange(option)}
      >
        {option.label}
      </CheckItem>
    ))}
  </div>
)
