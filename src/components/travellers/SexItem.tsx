import { RadioItem } from '~/components/kit/forms/RadioItem'

const sexes = [
  { value: 1, label: '男' },
  { value: 0, label: '女' },
]

/** The row that asks for the sex. Neither is ticked while it is not known. */
export const SexItem = ({ value, onChange }: { value?: number; onChange: (sex: number) => void }) => (
  <RadioItem label="性别" list={sexes} value={value ?? null} onChange={(chosen) => onChange(chosen.value)} />
)
