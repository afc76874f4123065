import { Fragment, type ReactNode } from 'react'
import styles from './Facts.module.css'

interface FactsProps {
  /** Label and value; a missing value leaves its line out. */
  facts: readonly (readonly [label: string, value: ReactNode])[]
}

/** What is known about something, line by line: labels in one column, values in the other. */
export const Facts = ({ facts }: FactsProps) => (
  <dl className={styles.facts}>
    {facts.map(
      ([label, value]) =>
        value !== undefined && (
          <Fragment key={label}>
            <dt>{label}</dt>
            <dd>{value}</dd>
          </Fragment>
        ),
    )}
  </dl>
)
