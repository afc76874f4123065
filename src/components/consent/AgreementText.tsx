/*
 * Draws the paragraphs of a legal text as titled sections, with an optional heading above them.
 */
import { RichText } from '~/components/text/RichText'
import type { StaticText } from '~/services/methods/account'
import styles from './AgreementText.module.css'

interface AgreementTextProps {
  heading?: string
  /**
   * Drawn in the given order and keyed by position, so titles may repeat.
   */
  paragraphs: readonly StaticText[]
}

/** A service agreement or privacy policy as the backend keeps it. */
export function AgreementText({ heading, paragraphs }: AgreementTextProps) {
  return (
    <article className={styles.text}>
      {heading && <p className={styles.heading}>{heading}</p>}
      {paragraphs.map(({ title, content }, index) => (
        <section key={index}>
          <h3>{title}</h3>
          <RichText content={content} />
        </section>
      ))}
    </article>
  )
}
