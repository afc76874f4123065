import { useState } from 'react'
import type { FieldCheck } from '~/components/kit/forms/Form'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { CityList, type CityListProps } from '~/components/places/CityList'

interface CityItemProps extends FieldCheck<string>, Pick<CityListProps, 'type' | 'onChange'> {
  label?: string
  /** A small text under the label. */
  note?: string
  required?: boolean
  /** What the user reads, where more than the value is to be checked. */
  text?: string
  placeholder?: string
  isEditing?: boolean
}

/** A form row that chooses a city. */
export function CityItem({ type, isEditing = true, onChange, ...row }: CityItemProps) {
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <InfoItem {...row} isEditing={isEditing} onClick={() => setOpen(true)} />
      {isOpen && <CityList type={type} onChange={onChange} onBack={() => setOpen(false)} />}
    </>
  )
}
