import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './Tag.module.css'

/** What the colour says: a plain fact, company fare or information, approved, breach or waiting, refused. */
export type Tone = 'grey' | 'blue' | 'green' | 'amber' | 'red'

interface TagProps {
  tone?: Tone
  className?: string
  children: ReactNode
}

export function Tag({ tone = 'grey', className, children }: TagProps) {
  return <span className={classes(styles.tag, styles[tone], className)}>{children}</span>
}
