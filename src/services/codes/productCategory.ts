/** `ProductCategoryID`: what a product order sells. */
export const ProductCategory = {
  Hotel: 2,
  Train: 3,
  Insurance: 4,
  Visa: 5,
  DomesticFlight: 8,
  InternationalFlight: 9,
  EuropeRail: 10,
  EuropeRailPass: 11,
  /** The number of trains in the lists of identity documents. */
  TrainDocuments: 94,
  CarRental: 725,
  Tour: 796,
  Ride: 809,
} as const

export const isFlight = (category: number | null | undefined): boolean =>
  category === ProductCategory.DomesticFlight || category === ProductCategory.InternationalFlight

/** The name of each product, and its glyph of the icon font. */
export const productCategory: Record<string, { name: string; icon: string }> = {
  [ProductCategory.Hotel]: { name: '酒店', icon: '0xe781' },
  [ProductCategory.Train]: { name: '火车票', icon: '0xe782' },
  [ProductCategory.Insurance]: { name: '保险', icon: '0xe697' },
  [ProductCategory.Visa]: { name: '签证', icon: '0xe696' },
  [ProductCategory.DomesticFlight]: { name: '机票', icon: '0xe6bc' },
  [ProductCategory.InternationalFlight]: { name: '机票', icon: '0xe6bc' },
  [ProductCategory.EuropeRail]: { name: '欧铁', icon: '0xe92d' },
  [ProductCategory.EuropeRailPass]: { name: '欧洲通票', icon: '0xe92d' },
  [ProductCategory.CarRental]: { name: '租车', icon: '0xe780' },
  [ProductCategory.Tour]: { name: '旅游产品', icon: '0xe668' },
  [ProductCategory.Ride]: { name: '用车', icon: '0xe780' },
}
