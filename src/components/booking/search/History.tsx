/*
 * Draws earlier searches as buttons, or nothing when there are none; the caller owns the records
 * and decides what choosing or clearing does.
 */
import { Button } from '~/components/kit/buttons/Button'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './History.module.css'

interface HistoryProps<Search> {
  /**
   * Each record's JSON is its React key, so two equal records would clash.
   */
  records: readonly Search[]
  textOf: (record: Search) => string
  clearText?: string
  onChoose: (record: Search) => void
  onClear: () => void
}

/** Earlier searches: a tap fills the form. */
export function History<Search>({ records, textOf, clearText = '清空历史', onChoose, onClear }: HistoryProps<Search>) {
  if (records.length === 0) return null
  return (
    <section className={styles.history} aria-label="历史搜索">
      {records.map((record) => (
        <button
          key={JSON.stringify(record)}
          type="button"
          className={styles.earlier}
          onClick={() => {
            onChoose(record)
            // The list can be scrolled well down the page, so this brings the top back into view
            // after the choice.
            scrollTo({ top: 0, behavior: 'smooth' })
          }}
        >
          <Iconfont icon="earlier-search" size={18} />
          {textOf(record)}
        </button>
      ))}
      <Button kind="link" className={styles.clear} onClick={onClear}>
        {clearText}
      </Button>
    </section>
  )
}
