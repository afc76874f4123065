/** How the policy for trains and hotels reads. */
export const generalTexts = {
  name: '姓名',
  expressSeatRestriction: '快车等座最高限制',
  ordinarySeatRestriction: '普通/其他等座最高限制',
  sleepingBerthRestriction: '卧铺最高限制',
  appointHotelPriceRestriction: '指定酒店价格限制',
  highestPrice: '价格最高',
  starRestriction: '酒店星级限制',
  hotelPriority: '协议酒店优先',
  noRestrictonStar: '不限星级',
  price: '价格',
}
