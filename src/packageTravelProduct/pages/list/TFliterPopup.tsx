/*
 * Lets the user narrow the product list by category, label and destination, one tab for each. The
 * options come from the shared commonStore, while the ticks live in a FilterSelection of this
 * popup that starts from the last confirmed choice. Taps change just that selection; confirming
 * closes the popup and hands the chosen values to the list.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Accordion } from '~/components/kit/display/Accordion'
import { type FilterChoice, type FilterOption, FilterSelection } from '~/components/kit/filters/FilterSelection'
import { FilterSheet } from '~/components/kit/filters/FilterSheet'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { AskedView } from '~/components/kit/lists/AskedView'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { groupBy } from '~/services/core/values/lists'
import type { ProductDest } from '~/services/methods/travel'
import { commonStore } from '~/services/tours/commonStore'
import type { FilterKey } from './TravelProductList'

interface TFliterPopupProps {
  selectedItems: FilterChoice<FilterKey>
  onChange: (selection: FilterChoice<FilterKey>) => void
  onClose: () => void
}

/**
 * These are the store's own objects, not their values, so taking them out once is fine: value is
 * read at render time, when the lists may have arrived.
 */
const { categoryData, labels, productDests } = commonStore

/**
 * The position in this array is the tab's number, and key is the name under which the selection
 * and optionsOf file the values. A new FilterKey needs an entry here and in optionsOf.
 */
const menus = [
  { key: 'categories', title: '产品类型', list: categoryData },
  { key: 'labels', title: '主题标签', list: labels },
  { key: 'destination', title: '目的地', list: productDests },
] as const

/**
 * Destinations without a city name would give rows without text, so they are left out of both the
 * rows and the options.
 */
const named = () => (productDests.value ?? []).filter(({ CityName }) => CityName)
const cityOption = ({ CityCode, CityName }: ProductDest): FilterOption => ({ label: CityName, value: CityCode })

/**
 * Values are text, so numeric IDs are converted here and menuSearch turns them back: 12 becomes
 * "12" and then 12 again. Categories are copied before sorting, because sort would otherwise
 * reorder the store's own array.
 */
const optionsOf = (): Record<FilterKey, FilterOption[]> => ({
  categories: [...(categoryData.value ?? [])]
    .sort((one, other) => one.ID - other.ID)
    .map(({ ID, CName }) => ({ label: CName, value: String(ID) })),
  labels: (labels.value ?? []).map(({ ID, Name }) => ({ label: Name, value: String(ID) })),
  destination: named().map(cityOption),
})

/** Kinds, themes and one destination. The list takes them over only with "确定". */
export default observer(({ selectedItems, onChange, onClose }: TFliterPopupProps) => {
  // The options may arrive after the popup has opened, so the selection begins without them.
  const [selection] = useState(() => new FilterSelection<FilterKey>([], selectedItems))
  const [activeTab, setActiveTab] = useState(0)
  // Loads what has no value yet. Lists that have arrived are reused when the popup opens again,
  // and one that failed before is asked for again.
  useEffect(() => {
    for (const { list } of menus) if (!list.value) void list.load()
  }, [])
  const options = optionsOf()
  const { key, list } = menus[activeTab] ?? menus[0]

  // Just one destination can be chosen, as menuSearch passes on the first alone. With A chosen, a
  // tap on B clears A and then adds B; a second tap on B skips the clearing and toggles it off.
  // Categories and labels toggle freely.
  function handleItem(value: string): void {
    if (key === 'destination' && !selection.isChosen(key, value)) selection.unlimit(key)
    selection.toggle(key, value)
  }

  const row = (label: string, isChecked: boolean, onTap: () => void) => (
    <CheckItem key={label} position="right" transparent checked={isChecked} onChange={onTap}>
      {label}
    </CheckItem>
  )
  const optionRow = ({ label, value }: FilterOption) =>
    row(label, selection.isChosen(key, value), () => handleItem(value))

  // Cities are grouped by country, and the accordion flag is set for the country with the chosen
  // city. This tab has no row for "全部"; tapping the chosen city again lifts the limit. The other
  // tabs begin with that row.
  const rows =
    key === 'destination'
      ? groupBy(named(), ({ CountryName }) => CountryName).map((cities) => (
          <Accordion
            key={cities[0].CountryName}
            title={cities[0].CountryName}
            accordion={cities.some(({ CityCode }) => selection.isChosen(key, CityCode))}
          >
            {cities.map(cityOption).map(optionRow)}
          </Accordion>
        ))
      : [row('全部', selection.isUnlimited(key), () => selection.unlimit(key)), ...options[key].map(optionRow)]

  // The selected entries are gathered from all three tabs, not just the open one. A choice whose
  // options have not arrived has no label yet, so it is missing there but remains in the
  // selection.
  return (
    <FilterSheet
      tabs={menus.map(({ title }) => title)}
      tab={activeTab}
      onTab={setActiveTab}
      selected={menus.flatMap((menu) =>
        options[menu.key]
          .filter(({ value }) => selection.isChosen(menu.key, value))
          .map(({ label, value }) => ({ text: label, onRemove: () => selection.toggle(menu.key, value) })),
      )}
      onClear={selection.clear}
      onConfirm={() => {
        onClose()
        onChange(selection.chosen)
      }}
      onClose={onClose}
    >
      <AskedView<unknown> asked={list} placeholder={<Skeleton rows={5} avatar={false} lines={1} />}>
        {() => rows}
      </AskedView>
    </FilterSheet>
  )
})
