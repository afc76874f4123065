const names: Record<string, string> = {
  yz: '硬座',
  yw: '硬卧',
  rz: '软座',
  wz: '无座',
  rwx: '软卧',
  gwx: '高级软卧',
  rz2: '二等座',
  rz1: '一等座',
  tdz: '特等座',
  swz: '商务座',
  dw1: '一等卧',
  dw2: '二等卧',
  none: '不可乘坐卧铺',
}

/** The name of a train seat code, also of "none", which a travel policy allows for sleepers. */
export const trainMapping = (code: string): string | undefined => (Object.hasOwn(names, code) ? names[code] : undefined)

const prefixes: Record<string, string> = {
  rz: '快车等座最高限制:',
  yz: '普通/其他等座最高限制:',
  dw: '动卧最高限制:',
}

/** The highest seat that a policy allows in a group of seats: "rz", "yz", "yw" or "dw". */
export const getPolicyView = (group: string, code: string): string =>
  (prefixes[group] ?? '卧铺最高限制:') + (trainMapping(code) ?? '')

/** How a train ticket is bought: the sub-category of its order. */
export const TrainBuyWay = {
  /** Through the traveller's own account with the railway. */
  RailwayAccount: 907,
  /** Through our agent: nobody's phone has to be checked. */
  Exempt: 908,
} as const
export type TrainBuyWay = (typeof TrainBuyWay)[keyof typeof TrainBuyWay]

export const buyWayNames: Record<TrainBuyWay, string> = {
  [TrainBuyWay.RailwayAccount]: '12306购票',
  [TrainBuyWay.Exempt]: '免核验购票',
}
