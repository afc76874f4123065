/*
 * Lists the searches kept in the store as buttons, with a link that empties the list. It holds no
 * state of its own: as an observer it redraws when `store.records` is replaced, and it vanishes
 * once `clearHistory` leaves no records.
 */
import { observer } from 'mobx-react-lite'
import { Button } from '~/components/kit/buttons/Button'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { useDrawn } from '~/components/kit/useDrawn'
import styles from './flightIndex.module.css'
import { getHistoryItemText, type SearchAirRequest } from './SearchAirRequest'

/** Earlier searches: a tap fills the form. */
export const History = observer(({ store }: { store: SearchAirRequest }) => {
  // The form is drawn first.
  const isDrawn = useDrawn()
  if (!isDrawn || store.records.length === 0) return null
  return (
    <section className={styles.history} aria-label="历史搜索">
      {store.records.map((record) => (
        <button
          key={JSON.stringify(record)}
          type="button"
          className={styles.earlier}
          onClick={() => {
            // `setCurrentHistory` raises a day that is over to the first bookable one and picks
            // the cabin anew, so the form may differ from the line tapped.
            store.setCurrentHistory(record)
            scrollTo({ top: 0, behavior: 'smooth' })
          }}
        >
          <Iconfont icon="earlier-search" size={18} />
          {getHistoryItemText(record)}
        </button>
      ))}
      <Button kind="link" className={styles.clear} onClick={store.clearHistory}>
        清空历史
      </Button>
    </section>
  )
})
