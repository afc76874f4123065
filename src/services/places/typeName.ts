/** What the kinds of found places and of hotel keywords are called. */
export const typeName: Record<string, string | undefined> = {
  District: '城市',
  Region: '行政区域',
  Airport: '机场',
  Location: '地标',
  Hotel: '酒店',
  Brand: '品牌',
  Keyword: '关键字',
  HotKeywords: '热门关键字',
  HotelNames: '热门酒店',
  Businesses: '商业区',
  Areas: '行政区域',
  Brands: '品牌',
  Groups: '集团',
}
