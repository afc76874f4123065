/*
 * Draws the filter popup over a draft of the choice. Ticks, removals and clearing all go to one
 * `FilterSelection`, which replaces its `chosen` value; the observer then redraws the rows and the
 * list of chosen entries. The props hear of it only on confirmation, so closing the sheet
 * otherwise drops the draft. The current tab is local state and picks the group whose sets are
 * listed.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import styles from './FilterOptions.module.css'
import { type FilterChoice, type FilterGroup, FilterSelection } from './FilterSelection'
import { FilterSheet } from './FilterSheet'

export interface FliterPopupProps<Key extends string> {
  condition: readonly FilterGroup<Key>[]
  chosen?: FilterChoice<Key>
  /** Called when the user has confirmed; the popup has already asked its owner to close it. */
  onChange: (chosen: FilterChoice<Key>) => void
  onClose: () => void
}

export default observer(<Key extends string>({ condition, chosen, onChange, onClose }: FliterPopupProps<Key>) => {
  // The initializer runs once per mount, so redraws keep the draft and a later change of
  // `condition` or `chosen` does not reach it.
  const [selection] = useState(() => new FilterSelection(condition, chosen))
  const [tab, setTab] = useState(0)

  const row = (label: string, isChecked: boolean, onTap: () => void, icon?: string) => (
    <CheckItem key={label} position="right" transparent checked={isChecked} onChange={onTap}>
      {icon && <img className={styles.icon} src={icon} alt="" />}
      {label}
    </CheckItem>
  )

  return (
    <FilterSheet
      tabs={condition.map(({ label }) => label)}
      tab={tab}
      onTab={setTab}
      selected={selection.selected.map(({ key, value, text }) => ({
        text,
        onRemove: () => selection.toggle(key, value),
      }))}
      onClear={selection.clear}
      onConfirm={() => {
        onClose()
        // Runs even if nothing was ticked; the owner then gets back the very object it passed as
        // `chosen`, or an empty one if it passed none.
        onChange(selection.chosen)
      }}
      onClose={onClose}
    >
      {condition[tab]?.sets.map(({ key, label, options }) => (
        <section key={key} aria-label={label}>
          {label && <h3 className={styles.label}>{label}</h3>}
          {row('不限', selection.isUnlimited(key), () => selection.unlimit(key))}
          {options.map((option) =>
            row(
              option.label,
              selection.isChosen(key, option.value),
              () => selection.toggle(key, option.value),
              option.icon,
            ),
          )}
        </section>
      ))}
    </FilterSheet>
  )
})
