import type { ReactNode } from 'react'
import styles from './gallery.module.css'

/** A state of a piece under its name. `bare` leaves out the white ground, for pieces that bring their own. */
export function Sample({ name, bare, children }: { name: string; bare?: boolean; children: ReactNode }) {
  return (
    <section className={styles.sample}>
      <h3 className={styles.name}>{name}</h3>
      <div className={bare ? undefined : styles.ground}>{children}</div>
    </section>
  )
}

/** Things side by side. */
export function Row({ children }: { children: ReactNode }) {
  return <div className={styles.row}>{children}</div>
}
