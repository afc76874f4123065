import styles from './Navbar.module.css'

/** The room of the phone's status bar, for a page without `Navbar`. */
export const StatusBar = () => <div className={styles.statusBar} />

/** Keeps what stands above it clear of the phone's lower edge. `BottomBar` and the sheets have it already. */
export const SafeAreaBottom = () => <div className={styles.safeArea} />
