import type { ReactNode } from 'react'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { proofIDToName } from '~/services/afterSales/orderRecord'
import { proofsNrToHide } from '~/services/core/values/mask'
import type { OrderPassenger } from '~/services/methods/orderSections'
import styles from './sections.module.css'

/** "身份证：110101********1234": an identity number loses its birthday; `isStrict` hides nearly all of any number. */
export function documentOf({ CertTypeCode, CertNr }: Partial<OrderPassenger>, isStrict = false): string {
  if (!CertNr) return ''
  const number = CertTypeCode === 'ID' ? `${CertNr.slice(0, 6)}********${CertNr.slice(14)}` : CertNr
  return `${proofIDToName(CertTypeCode)}：${isStrict ? proofsNrToHide(number) : number}`
}

interface FoldProps {
  isOpen: boolean
  /** Behind "展开" and "收起". */
  what?: string
  onChange: (isOpen: boolean) => void
}

/** The last line of a card that shows only a part of itself. */
export const Fold = ({ isOpen, what = '', onChange }: FoldProps) => (
  <button type="button" className={styles.fold} aria-expanded={isOpen} onClick={() => onChange(!isOpen)}>
    {isOpen ? '收起' : '展开'}
    {what} <Iconfont icon={isOpen ? 'fold-up' : 'fold-down'} />
  </button>
)

interface EndsProps {
  times: [from: string, to: string]
  places: [from: string, to: string]
  days?: [from: string, to: string]
  /** "+1" */
  offset: string
  /** The line between them. */
  children: ReactNode
}

/** Departure and arrival of a flight or a train. */
export const Ends = ({ times, places, days, offset, children }: EndsProps) => (
  <div className={styles.ends}>
    {days && (
      <p className={styles.pair}>
        <span>{days[0]}</span>
        <span>{days[1]}</span>
      </p>
    )}
    <div className={styles.times}>
      <time>{times[0]}</time>
      {children}
      <time>
        {times[1]}
        {offset && <sup>{offset}</sup>}
      </time>
    </div>
    <p className={styles.pair}>
      <span>{places[0]}</span>
      <span>{places[1]}</span>
    </p>
  </div>
)
