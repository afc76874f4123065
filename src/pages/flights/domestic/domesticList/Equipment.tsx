import { observer } from 'mobx-react-lite'
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import type { DomesticList } from './DomesticList'
import styles from './domesticList.module.css'

/** Chips that narrow both directions to sizes of aircraft. */
export const Equipment = observer(({ page }: { page: DomesticList }) => {
  const labels = [...new Set([...(page.columns.go.found.AllAircraftLabels ?? []), ...page.aircraft])]
  // A single size is no choice: it is shown only to be unticked.
  if (labels.length < 2 && page.aircraft.length === 0) return null
  return (
    <Chips scroll className={styles.equipment}>
      {labels.map((label) => (
        <Chip key={label} isChosen={page.aircraft.includes(label)} onClick={() => page.toggleAircraft(label)}>
          {label}
        </Chip>
      ))}
    </Chips>
  )
})
