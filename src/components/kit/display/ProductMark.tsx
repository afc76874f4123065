import { classes } from '~/components/kit/classes'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import styles from './ProductMark.module.css'

export type ProductColour = 'flight' | 'hotel' | 'train' | 'car' | 'papers' | 'grey'

interface ProductMarkProps {
  colour: ProductColour
  icon: IconSource
  large?: boolean
  /** Beside the title of a card. */
  small?: boolean
}

/** A glyph on a tile in the colour of its product. */
export const ProductMark = ({ colour, icon, large, small }: ProductMarkProps) => (
  <span className={classes(styles.mark, styles[colour], large && styles.large, small && styles.small)}>
    <Iconfont icon={icon} size={large ? 26 : small ? 15 : 20} />
  </span>
)
