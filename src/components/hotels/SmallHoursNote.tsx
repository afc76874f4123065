import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './SmallHoursNote.module.css'

/** Why a stay begins and ends on the same day. */
export const SmallHoursNote = () => (
  <p className={styles.note} role="note">
    <Iconfont icon="small-hours" />
    当前已过0点，已选择今天凌晨06:00前入住，中午离店，如需调整，请重新选择日期!
  </p>
)
