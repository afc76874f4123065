import { Iconfont } from './Iconfont'
import styles from './Iconfont.module.css'

/** The end of a row that leads on: its tip stands where the texts of other rows end. */
export const Arrow = () => <Iconfont icon="arrow-right" className={styles.arrow} />
