/*
 * Ties the names of the car calls to backend methods and gathers them in CarInfo. The calls in
 * `rides` pass through markTests, which demands an account and may add a mark; the others go
 * straight to the backend or to the order service.
 */
import { settings } from '~/platform/settings'
import { facade } from '~/services/core/backend/facade'
import { refused } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import { salesOrderAddServer } from '~/services/orders/orders'

/**
 * A call that needs the mark belongs in this list. CarInfo spreads its plain calls later, so the
 * same name there would replace the marked one.
 */
const rides = facade({
  queryProductList: 'QelApi.RentCar.QueryProductList',
  queryOrderList: 'QelApi.RentCar.QueryOrderList',
  queryOrderDetail: 'QelApi.RentCar.QueryOrderDetail',
  queryDriverLocation: 'QelApi.RentCar.QueryDriverLocation',
  queryCityList: 'QelApi.RentCar.QueryCityList',
  cancelOrder: 'QelApi.RentCar.YCCancelOrder',
  OrderNrByNrGet: 'QelApi.Tundral.OrderNrByNrGet',
  queryAddress: 'QelApi.RentCar.QueryAddress',
  createOrder: 'QelApi.RentCar.CreateOrder',
})

/**
 * Tells the suppliers with every call whether it comes from a test account, whose rides are no real ones. Without a
 * signed-in user nothing is asked.
 */
function markTests<T extends object>(calls: T): T {
  const marked = Object.entries(calls).map(([name, call]) => [
    name,
    async (asked: object, ...options: unknown[]) => {
      // Read at every call, not when the wrappers are built, so signing in or out counts from the
      // next call on.
      const { account } = sessionState
      // A refusal is an ordinary reply, so callers check `ok` and need not catch anything.
      if (!account) return refused('请先登录')
      // For a listed account { ContactPhone } is sent as { ContactPhone, IsEnv: true }, in a new
      // object; for others the request passes as it is.
      return call(settings.carTestAccounts.includes(account) ? { ...asked, IsEnv: true } : asked, ...options)
    },
  ])
  // The cast holds because each wrapper keeps its call's name and passes on its arguments and its
  // answer.
  return Object.fromEntries(marked) as T
}

/** Car hailing: estimates, rides at the suppliers and their orders. */
export const CarInfo = {
  ...markTests(rides),
  createQLPOrder: salesOrderAddServer,
  ...facade({
    CarDriving: 'QelApi.RentCar.CarDriving',
    CarGetAddress: 'QelApi.RentCar.CarGetAddress',
    searchKeyword: 'QelApi.Hotel.SearchKeyword',
    saveHistory: 'QelApi.RentCar.SaveHistory',
    historyRecordAddress: 'QelApi.RentCar.HistoryRecordAddress',
    historyDel: 'QelApi.RentCar.DeleteHistory',
    logError: 'QelApi.RentCar.CreateLogs',
    updateOrderStatus: 'QelApi.RentCar.UpdateOrderStatus',
    checkPendingPayedCarRental: 'QelApi.Tundral.CheckPendingPayedCarRental',
    RequestNoteByUserCode: 'QelApi.Qel.Cost.RequestNoteByUserCode',
    cancelQLPOrder: 'QelApi.Tundral.TDSalesOrderCancel',
    updateOrder: 'QelApi.Tundral.SalesOrderUpdateByPSOShortNr',
    salesOrderMessageAdd: 'QelApi.Tundral.SalesOrderMessageAdd',
    simOrderGet: 'QelApi.Tundral.SimOrderGet',
    salesOrderByUserCodeGet: 'QelApi.Tundral.SalesOrderByUserCodeGet',
    pSOShortNrByPNR: 'QelApi.Tundral.PSOShortNrByPNR',
  }),
}
