import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { amountText, yuan } from '~/services/core/values/money'
import styles from './AmountRows.module.css'

/** An amount and for how many people it counts: "￥680 X2人". */
export const timesPersons = (amount: number | string | null | undefined, count: number): string =>
  `${yuan(amount)} X${amountText(count)}人`

/** From one city or station to another, within a text. */
export const Route = ({ from, to }: { from?: string; to?: string }) => (
  <>
    {from}
    <Iconfont icon="change-arrow" className={styles.arrow} />
    {to}
  </>
)

export type AmountRow = readonly [label: string, value: string, look?: 'sum' | 'red' | 'struck']

interface AmountRowsProps {
  title?: ReactNode
  /** False leaves a row out. */
  rows: readonly (AmountRow | false)[]
}

/** A block of a sheet that explains an amount. */
export const AmountRows = ({ title, rows }: AmountRowsProps) => (
  <section className={styles.block}>
    {title && <h3 className={styles.title}>{title}</h3>}
    <dl>
      {rows.map(
        (row, place) =>
          row && (
            <div key={place} className={classes(styles.row, row[2] && styles[row[2]])}>
              <dt>{row[0]}</dt>
              <dd>{row[1]}</dd>
            </div>
          ),
      )}
    </dl>
  </section>
)
