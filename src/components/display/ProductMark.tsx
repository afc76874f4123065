import { classes } from '~/components/classes'
import { Icon, type IconSource } from '~/components/icons/Icon'
import styles from './ProductMark.module.css'

export type ProductColour = 'flight' | 'hotel' | 'train' | 'car' | 'papers'

interface ProductMarkProps {
  colour: ProductColour
  icon: IconSource
  large?: boolean
}

/** A glyph on a tile in the colour of its product. */
export const ProductMark = ({ colour, icon, large }: ProductMarkProps) => (
  <span className={classes(styles.mark, styles[colour], large && styles.large)}>
    <Icon icon={icon} size={large ? 26 : 20} />
  </span>
)
