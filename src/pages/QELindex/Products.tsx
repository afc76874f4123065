/*
 * Draws two rows of tiles, the main products as coloured marks and the other entries as small
 * icons with text. Both rows hand a tapped entry to onNavClick, which decides what follows.
 */
import { ProductMark } from '~/components/kit/display/ProductMark'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './home.module.css'
import { mainNavData, onNavClick, otherNavData } from './tiles'

/** The tiles of the products that can be booked, and of applications and approvals. */
export function Products() {
  // Asked anew at each render. The texts serve as keys, so they must differ within a row, and an
  // empty list leaves out the whole second row.
  const others = otherNavData()
  return (
    <nav className={styles.products}>
      <div className={styles.tiles}>
        {mainNavData().map((tile) => (
          <button key={tile.text} type="button" className={styles.tile} onClick={() => onNavClick(tile)}>
            <ProductMark large colour={tile.colour} icon={tile.icon} />
            {tile.text}
          </button>
        ))}
      </div>
      {others.length > 0 && (
        <div className={styles.others}>
          {others.map((entry) => (
            <button key={entry.text} type="button" onClick={() => onNavClick(entry)}>
              <Iconfont icon={entry.icon} size={17} />
              {entry.text}
            </button>
          ))}
        </div>
      )}
    </nav>
  )
}
