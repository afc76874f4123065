import { navigateBack } from '~/platform/navigation'
import styles from './plain.module.css'

/** A title bar that needs nothing: for what must be shown when a page cannot be. */
export function PlainBar({ title }: { title: string }) {
  return (
    <header className={styles.bar}>
      <button type="button" className={styles.back} aria-label="返回" onClick={() => navigateBack()} />
      <h1 className={styles.title}>{title}</h1>
    </header>
  )
}
