import { ProductCategory } from '../../../src/services/codes/productCategory'
import { type City, offsetOf } from './places'

/** Notices for who travels to a city: how to enter a country, else what to mind on the way. */
export function noticesFor(city: City, now: number): { Info_Content: string }[] {
  const { name, country, countryCode } = city
  if (city.isMainland) {
    return [
      {
        Info_Content: `前往${name}的旅客请至少提前90分钟到达机场，并携带购票时使用的有效证件原件。充电宝须有清晰的3C标识，不可托运。`,
      },
    ]
  }
  const hours = offsetOf(city, now) / 60 - 8
  const time = hours === 0 ? '与北京时间相同' : `比北京时间${hours > 0 ? '早' : '晚'}${Math.abs(hours)}小时`
  if (['HK', 'MO', 'TW'].includes(countryCode)) {
    return [
      {
        Info_Content: `内地居民前往${name}须持有效通行证及相应签注，请在出行前核对签注的有效期和剩余次数。当地${time}。`,
      },
    ]
  }
  return [
    {
      Info_Content: `前往${country}请确认护照有效期在6个月以上，并已取得有效签证或符合免签条件。经第三国转机的，请确认是否需要过境签。${name}当地${time}。`,
    },
    {
      Info_Content: '携带超过等值5000美元的外币现钞出境须申报；肉类、水果、种子等动植物产品多数国家禁止带入。',
    },
  ]
}

/** What an airline asks of its passengers, HTML: for domestic tickets (8) and foreign ones (9). */
export const customerRules = (airline: string) => [
  {
    ProductCategoryID: ProductCategory.DomesticFlight,
    Title: `${airline}国内运输总条件摘要`,
    Content: [
      `<p><b>${airline}国内旅客须知</b></p>`,
      '<p>1. 请在航班起飞前45分钟办妥值机手续，逾时柜台关闭，座位不予保留。</p>',
      '<p>2. 客票须按顺序使用；未按顺序使用的，剩余航段可能被取消。</p>',
      '<p>3. 孕妇、无成人陪伴儿童及需要轮椅的旅客，请在购票时提出申请。</p>',
    ].join(''),
  },
  {
    ProductCategoryID: ProductCategory.InternationalFlight,
    Title: `${airline}国际运输总条件摘要`,
    Content: [
      `<p><b>${airline}国际旅客须知</b></p>`,
      '<p>1. 请在航班起飞前60分钟办妥值机手续，并自行确认前往国和中转国的签证要求。</p>',
      '<p>2. 姓名须与护照完全一致，出票后不可更改。</p>',
      '<p>3. 客票须按顺序使用；误机后未办理改期的，后续航段自动取消。</p>',
    ].join(''),
  },
]
