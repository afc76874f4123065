import { Iconfont } from '~/components/kit/icons/Iconfont'
import { proofIDToName } from '~/services/afterSales/orderRecord'
import { proofsNrToHide } from '~/services/core/values/mask'
import type { OrderTraveller } from '~/services/methods/orderSections'
import { getCertificateDisplay } from '~/services/travellers/travellers'
import styles from './sections.module.css'

/**
 * A document as "身份证：110101********1234": an identity number loses its birthday; `isStrict` hides nearly all of any
 * number.
 */
export function documentOf({ CertTypeCode, CertNr }: Partial<OrderTraveller>, isStrict = false): string {
  if (!CertNr) return ''
  const number = getCertificateDisplay(CertTypeCode ?? '', CertNr)
  return `${proofIDToName(CertTypeCode)}：${isStrict ? proofsNrToHide(number) : number}`
}

interface FoldProps {
  isOpen: boolean
  /** What is unfolded, said behind "展开" and "收起". */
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
