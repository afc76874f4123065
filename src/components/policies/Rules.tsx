import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './Rules.module.css'

export interface PolicyRule {
  text: string
  /** The text belongs to the rule above: it is indented and has no tick. */
  isDetail?: boolean
}

/** Rules to read, each behind a tick. */
export const Rules = ({ rules }: { rules: readonly PolicyRule[] }) => (
  <ul className={styles.rules}>
    {rules.map(({ text, isDetail }, index) => (
      <li key={index} className={isDetail ? styles.detail : undefined}>
        {!isDetail && <Iconfont icon="done" size={15} className={styles.tick} />}
        {text}
      </li>
    ))}
  </ul>
)
