/*
 * Frames a section of the catalogue in a card, with a button beside the title that leads further
 * and an optional footer.
 */
import type { ReactNode } from 'react'
import { Card } from '~/components/kit/display/Card'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './catalogue.module.css'

interface ProductCardProps {
  /**
   * Also completes the button's label for screen readers: "邮轮" gives "更多邮轮".
   */
  title: string
  /** Called by a tap on "更多". */
  onRoute: () => void
  /**
   * Stands inside the card but below the section's own box.
   */
  footer?: ReactNode
  children: ReactNode
}

/** One section of the catalogue's front page. */
export const ProductCard = ({ title, onRoute, footer, children }: ProductCardProps) => (
  <Card
    title={title}
    showBorder={false}
    rightContent={
      <button type="button" className={styles.more} aria-label={`更多${title}`} onClick={onRoute}>
        更多 <Iconfont />
      </button>
    }
  >
    <div className={styles.section}>{children}</div>
    {footer}
  </Card>
)
