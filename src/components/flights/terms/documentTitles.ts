import type { ResultOf } from '~/services/methods'

/** A rule of the booked airline for its customers. */
export type AirlineCustomerRule = NonNullable<
  ResultOf<'QelApi.AirTickets.Shopping.AirwaysCustomerRuleGetByCarrierCode'>['CustomerRules']
>[number]

const agreementTitle = '机票预订协议'

export const statementTitles = {
  trafic: '个人信息授权声明（接送机或当地交通）',
  hotel: '个人信息授权声明（酒店）',
  visa: '个人信息授权声明（签证）',
  status1: '个人信息授权声明（个人信息传输境外声明）',
  status2: '个人信息授权声明',
  product: '个人信息授权声明（预订自由行）',
  flight: '航班信息免责声明',
  lvke: '旅客文明乘机须知',
}

/** All that is agreed to with a flight booking, in the order in which it is listed. */
export const documentTitles = (rules: readonly AirlineCustomerRule[]): string[] => [
  agreementTitle,
  ...rules.map(({ Title }) => Title || '航空公司须知'),
  ...Object.values(statementTitles),
]
