/*
 * Builds the addresses of the train pages, so that callers pass values and the spelling of paths
 * and query names stays here. Fixed pages give a plain path, and the others put their arguments
 * into the query. Most share the `train` prefix.
 */
import type { PageUrl } from '~/platform/navigation'
import { pageUrl, withQuery } from '~/platform/navigation'

const train = '/moduleTrain/pages/train'

/** Addresses of the train pages, by the names that these use for each other. */
export const routeConfig = {
  routes: {
    // The annotation makes the compiler check the path against `PageUrl`; without it the result
    // would be a plain string.
    Index: (): PageUrl => `${train}/index/index`,
    // The time makes the address differ from one call to a later one.
    TrainList: () => pageUrl(`${train}/train-list/train-list`, { time: Date.now() }),
    // All four arguments are strings, so the compiler does not notice two that are swapped.
    TrainDetail: (code: string, date: string, from: string, to: string) =>
      pageUrl(`${train}/train-detail/train-detail`, {
        train_code: code,
        travel_time: date,
        from_station: from,
        arrive_station: to,
      }),
    // The order of arguments matters here too, and `mid_Time` has a capital that the other names
    // lack.
    TrainTransferDetail: (
      codes: string,
      dates: string,
      from: string,
      to: string,
      day: string | number,
      costTime: string,
      changeTime: string,
      middleTime: string,
    ) =>
      pageUrl(`${train}/train-transferDetail/train-transferDetail`, {
        train_code: codes,
        travel_time: dates,
        from_station: from,
        arrive_station: to,
        day,
        cost_time: costTime,
        change_time: changeTime,
        mid_Time: middleTime,
      }),
    TrainBooking: (): PageUrl => `${train}/train-booking/train-booking`,
    TrainComfirm: (): PageUrl => `${train}/train-comfirm/train-comfirm`,
    TrainLogin: (): PageUrl => `${train}/login/index/index`,
    // `lacksApprovers` is either `true` or left out; the type does not admit `false`.
    Success: (id: string | number, changeId: string | number, lacksApprovers?: true) =>
      pageUrl(`${train}/success/success`, { id, changeId, lacksApprovers }),
    View: (orderId: string | number, bookerID: string) =>
      pageUrl(`${train}/train-view/train-view`, { orderId, bookerID }),
    // The next three name no page of the app; their addresses are kept for what may still link to them.
    Copy: () => '/moduleTrain/pages/indexCopy/index',
    TrainRegister: () => `${train}/login/register/register`,
    Verify: (phone: string) => withQuery(`${train}/login/verify/verify`, { phone }),
  },
}
