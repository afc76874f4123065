/*
 * Draws the head of a booking form as a card with the product's name, to which the form can add
 * its own rows.
 */
import type { ReactNode } from 'react'
import { Card } from '~/components/kit/display/Card'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './BookedTour.module.css'

interface BookedTourProps {
  /**
   * Stands with an icon above the name; when it is absent or empty the whole line is left out.
   */
  category?: string
  name: string
  /** The package. */
  subName?: string
  /** Rows. */
  children?: ReactNode
}

/** The card with which a form says what it is about. */
export const BookedTour = ({ category, name, subName, children }: BookedTourProps) => (
  <Card rows>
    <div className={styles.head}>
      {category && (
        <p className={styles.category}>
          <Iconfont icon="journey-intro" size={16} />
          {category}
        </p>
      )}
      <h2 className={styles.name}>{name}</h2>
      {subName && <p className={styles.package}>套餐名称：{subName}</p>}
    </div>
    {children}
  </Card>
)
