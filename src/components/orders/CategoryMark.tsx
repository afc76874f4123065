/*
 * Turns the number of a product category into a small coloured tile. The icon comes from the
 * shared `productCategory` table, which thereby decides whether there is a tile at all; the table
 * below settles just the colour.
 */
import { type ProductColour, ProductMark } from '~/components/kit/display/ProductMark'
import type { IconSource } from '~/components/kit/icons/Iconfont'
import { ProductCategory, productCategory } from '~/services/codes/productCategory'

const colours: Record<number, ProductColour> = {
  [ProductCategory.DomesticFlight]: 'flight',
  [ProductCategory.InternationalFlight]: 'flight',
  [ProductCategory.Hotel]: 'hotel',
  [ProductCategory.Train]: 'train',
  [ProductCategory.EuropeRail]: 'train',
  [ProductCategory.EuropeRailPass]: 'train',
  [ProductCategory.Ride]: 'car',
  [ProductCategory.CarRental]: 'car',
}

/** The tile of a product category; nothing for an unknown one. */
export function CategoryMark({ category, isGrey }: { category: number; isGrey?: boolean }) {
  // A category without an icon draws nothing, even if it has a colour above. One with an icon but
  // no colour becomes 'papers', and `isGrey` outranks both.
  const icon = productCategory[category]?.icon as IconSource | undefined
  return icon ? <ProductMark small icon={icon} colour={isGrey ? 'grey' : (colours[category] ?? 'papers')} /> : null
}
