import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import styles from './FactLine.module.css'

/** Short facts with a thin line between them; those that are missing leave no gap. */
export const FactLine = ({ facts, className }: { facts: readonly ReactNode[]; className?: string }) => (
  <div className={classes(styles.line, className)}>
    {facts.filter(Boolean).map((fact, index) => (
      <span key={index}>{fact}</span>
    ))}
  </div>
)
