import { SaleMode } from './orderKinds'

/** How the catalogue sells a tour: as usual, in advance, for a short time, to a group. Orders count otherwise. */
export const ProductType = { General: 4, Advance: 3, Spike: 1, Group: 2 } as const
export type ProductType = (typeof ProductType)[keyof typeof ProductType]

const saleModes = {
  [ProductType.General]: SaleMode.Ordinary,
  [ProductType.Advance]: SaleMode.Presale,
  [ProductType.Spike]: SaleMode.FlashSale,
  [ProductType.Group]: SaleMode.GroupBuy,
}

/** The number by which the order system knows a way of selling. */
export const convertProductType = (type: ProductType) => saleModes[type]

/** The way of selling that an address names; the ordinary one where it names none that is known. */
export const readProductType = (text: string | undefined): ProductType =>
  Object.values(ProductType).find((type) => type === Number(text)) ?? ProductType.General
