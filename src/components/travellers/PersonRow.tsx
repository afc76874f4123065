import type { ReactNode } from 'react'
import { IconButton } from '~/components/kit/icons/IconButton'
import styles from './TravellerRow.module.css'

interface PersonRowProps {
  /** Each of these handlers adds its button to the row. */
  onRemove?: () => void
  onEdit?: () => void
  children: ReactNode
}

/** The row of a person on a card of travellers; its content is the product's. */
export const PersonRow = ({ onRemove, onEdit, children }: PersonRowProps) => (
  <div className={styles.row}>
    {onRemove && <IconButton className={styles.remove} icon="remove-person" label="移除" onClick={onRemove} />}
    {children}
    {onEdit && <IconButton className={styles.edit} icon="edit-person" label="编辑旅客" size={24} onClick={onEdit} />}
  </div>
)
