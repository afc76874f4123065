interface ProductCategory {
  name: string
  /** The glyph of the icon font. */
  icon: string
}

/** The products of an order by its `ProductCategoryID`. */
export const productCategory: Record<string, ProductCategory> = {
  2: { name: '酒店', icon: '0xe781' },
  3: { name: '火车票', icon: '0xe782' },
  4: { name: '保险', icon: '0xe697' },
  5: { name: '签证', icon: '0xe696' },
  8: { name: '机票', icon: '0xe6bc' },
  9: { name: '机票', icon: '0xe6bc' },
  10: { name: '欧铁', icon: '0xe92d' },
  11: { name: '欧洲通票', icon: '0xe92d' },
  725: { name: '租车', icon: '0xe780' },
  796: { name: '旅游产品', icon: '0xe668' },
  809: { name: '用车', icon: '0xe780' },
}
