import { type ComponentType, useState } from 'react'
import type { FieldCheck } from '~/components/kit/forms/Form'
import { SlotRow } from '~/components/kit/pickers/SlotRow'

interface CityListProps<City> {
  type?: string
  onChange: (city: City) => void
  onBack: () => void
}

interface CityPicker1Props<City> extends FieldCheck<string[]> {
  label?: string
  required?: boolean
  /** One text for each city; an empty one shows a hint. */
  value: string[]
  /** The hint for a single city; without it "请选择" and the label. */
  placeholder?: string
  isEditing?: boolean
  disabled?: boolean
  /** The list that a tap opens, and the product whose cities it offers. */
  list: ComponentType<CityListProps<City>>
  type?: string
  /** The chosen records, each in the place of its text; nothing where none has been chosen yet. */
  onChange?: (cities: (City | undefined)[]) => void
}

/** A row that chooses one city, or the two ends of a journey. */
export function CityPicker1<City>({ list: List, type, onChange, ...row }: CityPicker1Props<City>) {
  const { label = '', value, placeholder = `请选择${label}` } = row
  const [opened, setOpened] = useState<number>()
  const [cities, setCities] = useState<(City | undefined)[]>([])
  const hints = value.length > 1 ? ['出发城市', '到达城市'] : [placeholder]
  return (
    <>
      <SlotRow {...row} slots={value.map((text, index) => ({ text, hint: hints[index] ?? '' }))} onOpen={setOpened} />
      {opened !== undefined && (
        <List
          type={type}
          onChange={(city) => {
            const next = value.map((_, index) => (index === opened ? city : cities[index]))
            setCities(next)
            onChange?.(next)
          }}
          onBack={() => setOpened(undefined)}
        />
      )}
    </>
  )
}
