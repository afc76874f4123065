import type { ReactNode } from 'react'
import { Navbar } from '~/components/kit/chrome/Navbar'
import styles from './TrainPageHead.module.css'

/** The title bar and what stays in sight with it: the policy, the days, tabs. */
export const TrainPageHead = ({ title, children }: { title: string; children: ReactNode }) => (
  <div className={styles.head}>
    <Navbar>{title}</Navbar>
    {children}
  </div>
)
