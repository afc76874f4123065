/*
 * Shows an area as a form row and opens a sheet with three wheels to choose another. The sheet
 * reads the regions, turns the area's codes into one index per wheel, and works on these indexes
 * while the wheels turn. Only confirming turns them back into an area for `onChange`; closing
 * drops them.
 */
import { useEffect, useState } from 'react'
import type { FieldCheck } from '~/components/kit/forms/Form'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { WheelSheet } from '~/components/kit/pickers/WheelSheet'
import { showToast } from '~/platform/overlay'
import type { Area } from '~/services/methods/company'
import { areaAt, areaText, columnsAt, placesOf, type Region, readRegions, turn } from './regions'

/**
 * The form checks a string, but this row takes the area itself, so the string `value` is left out
 * and declared anew.
 */
interface AreaItemProps extends Omit<FieldCheck<string>, 'value'> {
  label?: string
  required?: boolean
  placeholder?: string
  value?: Area
  /** The text between the three names in the row. */
  separator?: string
  /** Where the regions come from; without it those that ship with the app. */
  read?: () => Promise<Region[]>
  onChange: (area: Area) => void
}

/** A row that chooses province, city and district. */
export function AreaItem({
  label = '选择地区',
  placeholder = '省/市/区',
  value,
  separator,
  read,
  onChange,
  ...row
}: AreaItemProps) {
  // The sheet is mounted only while open, so each opening reads the regions again and starts from
  // the current `value`.
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <InfoItem
        {...row}
        {...{ label, placeholder }}
        value={areaText(value, separator)}
        isEditing
        onClick={() => setOpen(true)}
      />
      {isOpen && (
        <AreaSheet title={label} value={value} read={read} onChange={onChange} onClose={() => setOpen(false)} />
      )}
    </>
  )
}

interface AreaSheetProps extends Pick<AreaItemProps, 'value' | 'read' | 'onChange'> {
  title: string
  onClose: () => void
}

function AreaSheet({ title, value, read = readRegions, onChange, onClose }: AreaSheetProps) {
  // Undefined until the read succeeds; meanwhile there are no wheels and confirming does nothing.
  const [regions, setRegions] = useState<Region[]>()
  const [places, setPlaces] = useState([0, 0, 0])
  // Read once: the wheels begin at the value and then go their own way.
  useEffect(() => {
    read().then(
      (provinces) => {
        setRegions(provinces)
        // Needs the tree just read: an index has no meaning without it.
        setPlaces(placesOf(provinces, value))
      },
      () => {
        onClose()
        showToast({ title: '地区加载失败，请检查网络后重试' })
      },
    )
  }, [])
  return (
    <WheelSheet
      title={title}
      names={['省', '市', '区县']}
      wheels={
        regions &&
        columnsAt(regions, places).map((column) => column.map(({ text }, place) => ({ label: text, value: place })))
      }
      value={places}
      onTurn={(next) => setPlaces(turn(places, next))}
      onConfirm={() => regions && onChange(areaAt(regions, places))}
      onClose={onClose}
    />
  )
}
