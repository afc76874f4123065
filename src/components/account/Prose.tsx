import { Fragment, type ReactNode } from 'react'
import styles from './Prose.module.css'

/** A text to read, on white: a title `h2`, headings `h3` and paragraphs, whose line breaks are kept. */
export const Prose = ({ children }: { children: ReactNode }) => <article className={styles.prose}>{children}</article>

/** Headings, each over its text; a text may go without one. */
export const Sections = ({ sections }: { sections: readonly (readonly [heading: string, text: string])[] }) => (
  <>
    {sections.map(([heading, text]) => (
      <Fragment key={text}>
        {heading && <h3>{heading}</h3>}
        <p>{text}</p>
      </Fragment>
    ))}
  </>
)
