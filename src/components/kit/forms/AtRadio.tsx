import { AtCheckbox, type ListOption } from './AtCheckbox'

interface AtRadioProps<Value> {
  options: readonly ListOption<Value>[]
  /** A number and its text are equal. */
  value?: Value
  onClick: (value: Value) => void
}

/** Rows of which one is ticked. */
export const AtRadio = <Value extends string | number>({ options, value, onClick }: AtRadioProps<Value>) => (
  <AtCheckbox
    options={options.map((option) => ({ ...option, checked: String(option.value) === String(value) }))}
    onChange={(option) => onClick(option.value)}
  />
)
