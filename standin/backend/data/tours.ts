/**
 * Builds the catalogue of travel products from two compact tables. Each row of `rows` gives a
 * product with its base price, and `shapes` says by category which units it is sold in and by what
 * factor each differs from that price. `tours` joins the two once, when the module loads, and
 * `findTour` and `leadingUnit` read the result. Ids and unit codes come from positions in these
 * tables, so new entries belong at the end.
 */
export const tourCategories: [id: number, name: string][] = [
  [855, '跟团游'],
  [851, '自由行'],
  [860, '周边游'],
  [856, '景点门票'],
  [880, '邮轮'],
  [839, '接机'],
  [840, '送机'],
  [803, '境外WiFi'],
  [872, '旅行用品'],
]

/** Their ids count from 1. */
export const tourLabels = ['亲子', '海岛', '古镇', '温泉', '美食', '户外', '博物馆', '主题乐园']

/** What can be bought of a product. A series cannot: it stands over its members. */
export interface TourUnit {
  /**
   * The product's code and the place of the unit, from 1: `TP1002-3` is the third unit of the
   * second product.
   */
  code: string
  name: string
  /**
   * Several units can share one, as the hotel rooms with tickets do.
   */
  package: string
  /** In yuan, on a working day. */
  price: number
  discount: number
  /**
   * Empty for transfers, WiFi and goods, otherwise 成人 unless the shape names somebody else.
   */
  traveller: string
  /**
   * From 1 to 9 unless the shape says otherwise, as for WiFi with 2 to 5.
   */
  lowest: number
  highest: number
  /** Of each day; -1 is plenty. */
  stock: number
  isSeries: boolean
  /** The code of its series. */
  series: string
}

export interface Tour {
  id: string
  code: string
  name: string
  /**
   * An id from `tourCategories`, which also picks the shape.
   */
  category: number
  city: string
  /** The name of a drawing. */
  picture: string
  level: number
  /**
   * Spelled as in `tourLabels`; empty for products without any.
   */
  labels: string[]
  /** In yuan; only goods have one. */
  courierFee?: number
  isPublished: boolean
  /** The first is the cheapest, and the one that a sale offers. */
  units: TourUnit[]
}

/**
 * The factor multiplies the product's base price, and `more` replaces the defaults of a unit.
 */
type Shape = [pack: string, name: string, factor: number, more?: Partial<TourUnit>][]

/**
 * A `series` of `3` means the third entry of this list, so an entry put in before it would shift
 * the members to the wrong unit.
 */
const stay: Shape = [
  ['酒店+玩乐', '标准房 含双早', 1],
  ['酒店+玩乐', '景观大床房 含双早', 1.34, { stock: 3 }],
  ['酒店+玩乐', '家庭套房系列', 1.2, { isSeries: true }],
  ['酒店+玩乐', '家庭套房 成人', 1.2, { series: '3' }],
  ['酒店+玩乐', '家庭套房 长者', 1.1, { series: '3', traveller: '长者' }],
  ['酒店+门票', '标准房 含双人门票', 1.25, { stock: -3 }],
  ['酒店+门票', '豪华房 含双人门票', 1.5, { discount: 50 }],
]
const ticket: Shape = [
  ['门票', '成人票', 1],
  ['门票', '成人票 含快速通道', 1.4, { stock: 20 }],
]
/**
 * The first entry of each has factor 1 and no other has less, which keeps the leading unit the
 * cheapest.
 */
const shapes: Record<number, Shape> = {
  851: stay,
  860: stay,
  856: ticket,
  855: [
    ['纯玩团', '成人', 1],
    ['纯玩团', '成人 单住', 1.3, { stock: -2 }],
  ],
  880: [
    ['舱房', '内舱房', 1],
    ['舱房', '阳台房', 1.6, { stock: 6 }],
  ],
  839: [
    ['车型', '舒适5座', 1, { traveller: '' }],
    ['车型', '商务7座', 1.5, { traveller: '' }],
  ],
  840: [['车型', '舒适5座', 1, { traveller: '' }]],
  803: [['机场自取', '4G不限量', 1, { traveller: '', lowest: 2, highest: 5 }]],
  872: [
    ['快递到家', '标准装', 1, { traveller: '' }],
    ['快递到家', '礼盒装', 1.5, { traveller: '' }],
  ],
}

/**
 * The price is that of the first unit, and the labels are joined by commas.
 */
type Row = [name: string, category: number, city: string, picture: string, price: number, level: number, labels: string]

/** Numbered from 1001. */
const rows: Row[] = [
  ['世界之窗一日票', 856, 'SZX', 'lake', 220, 7, '亲子,主题乐园'],
  ['杭州西湖2日1晚 湖畔酒店含游船', 851, 'HGH', 'lake', 880, 10, '古镇,美食'],
  ['温泉度假双人套票', 860, 'CAN', 'bamboo', 528, 8, '温泉'],
  ['海岛三日自由行', 851, 'SYX', 'beach', 1680, 10, '海岛,亲子'],
  ['丽江玉龙雪山3日2晚纯玩自由行 含冰川大索道与古城客栈', 851, 'LJG', 'mountains', 1680, 9, '户外,古镇'],
  ['敦煌莫高窟鸣沙山4日跟团游', 855, 'DNH', 'desert', 2380, 8, '博物馆,户外'],
  ['广西桂林漓江竹筏3日跟团游', 855, 'KWL', 'river', 1080, 9, '户外'],
  ['成都熊猫基地门票', 856, 'CTU', 'bamboo', 55, 7, '亲子'],
  ['乌镇西栅2日1晚临水客栈度假游 含摇橹船夜游', 860, 'ZJJX', 'water-town', 768, 9, '古镇'],
  ['莫干山竹海民宿2日游', 860, 'ZJHZ', 'bamboo', 698, 6, '户外'],
  ['苏州园林一日游', 855, 'SZV', 'water-town', 268, 6, '古镇,博物馆'],
  ['厦门鼓浪屿3日自由行', 851, 'XMN', 'beach', 1380, 8, '海岛,美食'],
  ['珠海海洋乐园2日1晚', 860, 'ZUH', 'beach', 1180, 7, '亲子,主题乐园'],
  ['北京长城故宫5日跟团游', 855, 'BJS', 'mountains', 2980, 7, '博物馆'],
  ['轻便登机箱 20寸', 872, 'SZX', 'desert', 199, 5, ''],
  ['日本随身WiFi租赁', 803, 'TYO', 'mountains', 18, 5, ''],
  ['上海浦东机场接机', 839, 'SHA', 'river', 168, 5, ''],
  ['上海浦东机场送机', 840, 'SHA', 'river', 158, 4, ''],
  ['香港出发 海上邮轮3天2晚', 880, 'HKG', 'beach', 1899, 8, '海岛,亲子'],
  ['新加坡出发 海峡邮轮5天4晚', 880, 'SIN', 'beach', 3699, 7, '海岛,美食'],
  ['长江三峡游轮4天3晚', 880, 'CKG', 'river', 2299, 6, '户外'],
  ['广州塔观光门票', 856, 'CAN', 'lake', 150, 8, '亲子'],
  ['广州珠江夜游船票', 856, 'CAN', 'river', 98, 7, '美食'],
  ['广州老城早茶半日游', 855, 'CAN', 'water-town', 188, 6, '美食'],
  ['上海外滩2日1晚自由行', 851, 'SHA', 'lake', 980, 8, '美食,博物馆'],
  ['东京富士山6日跟团游', 855, 'TYO', 'mountains', 6580, 7, '温泉,美食'],
  ['曼谷海滨5日自由行', 851, 'BKK', 'beach', 3280, 6, '海岛,美食'],
  ['岭南荔枝礼盒', 872, 'CAN', 'bamboo', 128, 5, '美食'],
  ['已停售的峡谷漂流', 856, 'CAN', 'river', 160, 3, '户外'],
]

export const tours: Tour[] = rows.map(([name, category, city, picture, price, level, labels], index) => {
  const id = String(1001 + index)
  const code = `TP${id}`
  // A base price of 880 with factor 1.34 gives 1179.2, rounded to 1179 yuan. `series` is set after
  // `...more`, because the bare `3` from the shape still has to become a full code such as
  // `TP1002-3`.
  const units = (shapes[category] ?? ticket).map(([pack, unitName, factor, more], place) => ({
    code: `${code}-${place + 1}`,
    name: unitName,
    package: pack,
    price: Math.round(price * factor),
    discount: 0,
    traveller: '成人',
    lowest: 1,
    highest: 9,
    stock: -1,
    isSeries: false,
    ...more,
    series: more?.series ? `${code}-${more.series}` : '',
  }))
  // Splitting empty labels gives one empty text, which the filter drops. A name that begins with
  // 已停售 takes the product off sale, as with the last row.
  return {
    id,
    code,
    name,
    category,
    city,
    picture,
    level,
    units,
    labels: labels.split(',').filter(Boolean),
    courierFee: category === 872 ? 12 : undefined,
    isPublished: !name.startsWith('已停售'),
  }
})

/** By id or code. */
export const findTour = (name: string | undefined): Tour | undefined =>
  tours.find(({ id, code }) => name === id || name === code)

/**
 * The cast holds because every shape has at least one unit.
 */
export const leadingUnit = (tour: Tour) => tour.units[0] as TourUnit
