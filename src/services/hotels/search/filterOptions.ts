import { hotelStarData } from '~/services/hotels/hotelFacts'

/** Stands for a price range without an upper end. */
export const NO_PRICE_LIMIT = 2147483647

interface PriceOption {
  group: 'Price'
  label: string
  value: { MinPrice: number; MaxPrice: number }
}

/** Something to which a list of hotels can be narrowed. Its group is the key under which it is sent to the backend. */
export type HotelFilter =
  | PriceOption
  | { group: 'Businesses' | 'Brands'; label: string; value: string; locationType?: number }
  | { group: 'Stars'; label: string; value: string | number }

/** The same for an option of the search page and of the backend, which writes a class as a number here and a text there. */
export const filterKey = ({ group, value }: HotelFilter): string =>
  group + (typeof value === 'object' ? JSON.stringify(value) : value)

/** What the price slider offers while the prices of the city are unknown; its top stands for that price and above. */
export const standardPriceRange: readonly [low: number, high: number] = [0, 1200]

export const priceOption = (label: string, MinPrice: number, MaxPrice = NO_PRICE_LIMIT): PriceOption => ({
  group: 'Price',
  label,
  value: { MinPrice, MaxPrice },
})

/** The prices and classes that a list offers at first, whatever the city. */
export const standardOptions: Record<'prices' | 'starts', HotelFilter[]> = {
  prices: [
    priceOption('200元以下', 0, 200),
    priceOption('200-450元', 200, 450),
    priceOption('450-800元', 450, 800),
    priceOption('800-1200元', 800, 1200),
    priceOption('1200元以上', 1200),
  ],
  starts: hotelStarData.map((label, value) => ({ group: 'Stars' as const, label, value })).reverse(),
}
