import { classes } from '~/components/kit/classes'
import styles from './Navbar.module.css'

/** The room of the phone's status bar, for a page without `Navbar`. */
export const StatusBar = () => <div className={styles.statusBar} />

/** For a page that begins with a picture: cards that scroll up pass under it, not under the phone's clock. */
export const Curtain = () => <div className={classes(styles.statusBar, styles.curtain)} />

/** Keeps what stands above it clear of the phone's lower edge. `BottomBar` and the sheets have it already. */
export const SafeAreaBottom = () => <div className={styles.safeArea} />
