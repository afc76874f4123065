import { Icon } from './Icon'
import styles from './Icon.module.css'

/** The end of a row that leads on: its tip stands where the texts of other rows end. */
export const Arrow = () => <Icon icon="arrow-right" className={styles.arrow} />
