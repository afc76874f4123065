import { Tips } from '~/components/kit/display/Tips'
import styles from './TrainRefund.module.css'

interface RuleTableProps {
  head: string[]
  /** What costs something stands out in the last column. */
  rows: readonly (readonly string[])[]
}

export const RuleTable = ({ head, rows }: RuleTableProps) => (
  <table className={styles.table}>
    <thead>
      <tr>
        {head.map((text) => (
          <th key={text}>{text}</th>
        ))}
      </tr>
    </thead>
    <tbody>
      {rows.map((cells) => (
        <tr key={cells[0]}>
          {cells.map((text, column) => (
            <td key={text} className={column === cells.length - 1 && text !== '无' ? styles.fee : undefined}>
              {text}
            </td>
          ))}
        </tr>
      ))}
    </tbody>
  </table>
)

/** The share of the fare that a refund costs, by the time left until departure. */
export const refundFees = [
  ['退票时间≥8天', '无'],
  ['48小时≤退票时间＜8天', '5%'],
  ['24小时≤退票时间＜48小时', '10%'],
  ['退票时间≤24小时', '20%'],
] as const

export const refundTiers =
  '开车前8天（含）以上不收取；开车前48小时（含）以上、不足8天的，按票价的5%收取；开车前24小时（含）以上、不足48小时的，按票价的10%收取；开车前不足24小时的，按票价的20%收取。'

export const SpringHint = () => (
  <Tips
    tone="amber"
    className={styles.hint}
    text="改签或变更到站后的车票，乘车日期在春运期间的，之后退票时按票面价格的20%收取退票费。"
  />
)
