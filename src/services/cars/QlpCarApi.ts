import type { PageUrl } from '~/platform/navigation'
import { redirectTo } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { invokeServer } from '~/services/core/backend/invokeServer'
import type { Reply } from '~/services/core/backend/reply'

/** What the car pages share. */
export const QlpCarApi = {
  globalData: {
    carUrl: settings.carMapUrl,
    carHey: settings.carImageHost,
    imageDomain: settings.imageDomain,
    /** Storage keys: the cities that have cars, the search, and the order that one page hands to the next. */
    carCitys: '_CARCITYS',
    carSearchMap: '_CARSEARCHMAP',
    carOrderKey: '_CARORDERKEY',
  },

  /** Asks the car map: `method` is the path behind its address. */
  invokeServerAsync: <T>(method: string, data?: object, methodType?: 'GET' | 'POST'): Promise<Reply<T>> =>
    invokeServer(settings.carMapUrl + method, data, methodType),

  /** Shows another page in this view. */
  navigateTo: (path: PageUrl): void => redirectTo({ url: path }),
}
