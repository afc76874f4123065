import { settings } from '~/platform/settings'
import { ProductType } from '~/services/codes/productTypes'
import { getWeek } from '~/services/core/values/weekdays'

interface SaleTitles {
  title: string
  /** The word before "时间：" and the start of the sale. */
  timeName: string
  /** The word behind "去" on the button. */
  buttonName: string
  textName: string
  /** The word before "提醒". */
  remindName?: string
}

const stockNames: Record<number, string> = { [-1]: '充足', [-2]: '待确认', [-3]: '二次确认' }

/** What the pages of package tours agree on. */
export const QlpTravelApi = {
  globalData: {
    /** Categories of the travel catalogue; some codes are misspelt by the backend. */
    productCategoryEnums: {
      DAT: 8,
      IAT: 9,
      HTL: 2,
      VSA: 5,
      INS: 4,
      EPTP: 10,
      EPS: 11,
      CAR: 725,
      CAR_ZC: 849,
      Tour: 796,
      CCP: 867,
      SPA: 871,
      LPI: 873,
      DDWL: 854,
      JIEJI: 839,
      SONGJI: 840,
      DOME_RAIL: 94,
      APIVIP: 810,
      WIFI: 803,
      WFTX: 852,
      DHK: 837,
      LlCC: 853,
      AJFY: 834,
      CAR_RZBC: 848,
      XQTX: 866,
      GW: 865,
      MS: 864,
      JDMP: 856,
      JJJZYX: 851,
      LXYP: 872,
      ZZCJ: 875,
      TYCS: 858,
      YYP: 857,
      GTY: 855,
      ZZJC: 875,
      CP: 870,
      DRT: 724,
      DRTGJFIT001: 756,
      GNHX: 882,
      YRY: 860,
      YL: 880,
    },

    productTypeEnums: ProductType,
    productTitleEnums: {
      [ProductType.General]: { title: '', timeName: '', buttonName: '', textName: '' },
      [ProductType.Advance]: {
        title: '预售',
        timeName: '抢鲜',
        buttonName: '抢购',
        textName: '抢鲜',
        remindName: '抢鲜',
      },
      [ProductType.Group]: {
        title: '拼团',
        timeName: '拼团',
        buttonName: '拼团',
        textName: '拼团',
        remindName: '开拼',
      },
      [ProductType.Spike]: {
        title: '秒杀',
        timeName: '开抢',
        buttonName: '秒杀',
        textName: '秒杀',
        remindName: '开抢',
      },
    } as Record<number, SaleTitles>,

    /** Where an order comes from. */
    sourceTypeID: 4,
    /** Stands before the name of a product's picture, unless that is a whole address. */
    imageDomain3: settings.productImageHost,
  },

  getStockDisplay: (stock?: number | null): string => (stock == null ? '' : (stockNames[stock] ?? `余${stock}`)),
  getDay: getWeek,
} as const
