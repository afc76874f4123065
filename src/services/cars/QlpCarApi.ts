import dayjs from 'dayjs'
import { type PageUrl, redirectTo } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { invokeServer } from '~/services/core/backend/invokeServer'
import type { Reply } from '~/services/core/backend/reply'
import { newGuid, randomNum } from '~/services/core/values/Guid'
import type { RideStatus } from '~/services/methods/cars'
import type { CarExceeding } from '~/services/methods/policy'
import * as geometry from './map/geometry'

const sceneTypes: Record<string, string> = { S: '商务出行', E: '加班打车', W: '办公出勤', M: '会议用车', O: '其他用车' }

/** The classes of cars, in the order of the suppliers' vehicle ids, which begin with 1. */
const carTypes = [
  { code: 'Economic', name: '经济型' },
  { code: 'Comfortable', name: '舒适型' },
  { code: 'Business', name: '商务型' },
  { code: 'Luxury', name: '豪华型' },
]

const carExceeding: Record<CarExceeding, string> = {
  MixedPay: '超标开启混付',
  PersonPay: '超标自费用车',
  Reasons: '选择超标原因',
  ExceedNoPay: '超标不可预订',
  Shield: '屏蔽',
}

export type RideStage = 'calling' | 'toPickup' | 'inCar' | 'ended' | 'cancelled' | 'noDriver'

/** What the suppliers' statuses mean to the traveller; "inavlid" is their own spelling. */
const carStatus: Record<RideStatus, RideStage | undefined> = {
  dispatching: 'calling',
  dispatched: 'toPickup',
  driverStartService: 'toPickup',
  driverArrived: 'toPickup',
  inService: 'inCar',
  endService: 'ended',
  completed: 'ended',
  payed: 'ended',
  canceling: 'cancelled',
  canceled: 'cancelled',
  inavlid: 'noDriver',
  SendDriver: undefined,
}

const isWeekend = (date: dayjs.ConfigType): boolean => [0, 6].includes(dayjs(date).day())

/** What the car pages share: addresses, codes and their words, and the geometry of their maps. */
export const QlpCarApi = {
  globalData: {
    carUrl: settings.carMapUrl,
    carHey: settings.carImageHost,
    imageDomain: settings.imageDomain,
    carImg: `${settings.carImageHost}redcar.png`,
    depImg: `${settings.carImageHost}dep.png`,
    arrImg: `${settings.carImageHost}arr.png`,
    /** Storage keys: the cities that have cars, and the last booking of the current and of the older pages. */
    carCitys: '_CARCITYS',
    carFilter: '_CARFILTER',
    carSearchMap: '_CARSEARCHMAP',
    carOrderKey: '_CARORDERKEY',
    carStatus,
  },

  ...geometry,
  newGuid,
  randomNum,

  CarTypeName: (code: string | undefined): string => carTypes.find((type) => type.code === code)?.name ?? '经济型',

  /** The policy's code for a supplier's class of car. */
  CarTypeConvertName: (vehicleId: number | string): string | undefined => carTypes[Number(vehicleId) - 1]?.code,

  sceneTypeName: (code: string): string => sceneTypes[code] ?? '其他用车',

  exceedingTypeName: (mode: CarExceeding | undefined): string => (mode && carExceeding[mode]) ?? '',

  timeTypeName: (type: number | string): string => ['工作日', '周末'][Number(type) - 1] ?? '自定义',

  displayTime: (minutes: number): string =>
    `${minutes >= 60 ? `${Math.floor(minutes / 60)}小时` : ''}${minutes % 60}分钟`,

  isWeekend,
  isWeekday: (date: dayjs.ConfigType): boolean => !isWeekend(date),

  isInProgress: (status: RideStatus): boolean => ['calling', 'toPickup', 'inCar'].includes(carStatus[status] ?? ''),

  /** Asks the car map: `method` is the path behind its address. */
  invokeServerAsync: <T>(method: string, data?: object, methodType?: 'GET' | 'POST'): Promise<Reply<T>> =>
    invokeServer(settings.carMapUrl + method, data, methodType),

  /** Shows another page in this view. */
  navigateTo: (url: PageUrl): void => redirectTo({ url }),
}
