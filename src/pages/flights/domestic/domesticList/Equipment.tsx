import { observer } from 'mobx-react-lite'
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import type { DomesticList } from './DomesticList'
import styles from './domesticList.module.css'

/** Narrows both columns to sizes of aircraft with one tap. */
export const Equipment = observer(({ page }: { page: DomesticList }) => {
  const labels = page.columns.go.found.AllAircraftLabels ?? []
  if (labels.length + page.aircraft.length < 2) return null
  return (
    <Chips scroll className={styles.equipment}>
      {[...new Set([...labels, ...page.aircraft])].map((label) => (
        <Chip key={label} isChosen={page.aircraft.includes(label)} onClick={() => page.toggleAircraft(label)}>
          {label}
        </Chip>
      ))}
    </Chips>
  )
})
