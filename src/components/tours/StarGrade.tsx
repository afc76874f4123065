import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './StarGrade.module.css'

const row = Array.from({ length: 5 }, (_, star) => <Iconfont key={star} icon="star" />)

/** How much a product is recommended, from 0 to 10: half a star for each. */
export const StarGrade = ({ level = 10 }: { level?: number | null }) => (
  <span className={styles.grade}>
    推荐等级：
    <span className={styles.stars} role="img" aria-label={`${(level ?? 10) / 2}星`}>
      {row}
      <span className={styles.lit} style={{ width: `${(level ?? 10) * 10}%` }}>
        {row}
      </span>
    </span>
  </span>
)
