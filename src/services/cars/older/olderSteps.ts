/*
 * Decides for each of the older trip pages whether a status keeps the page looking or ends it, and
 * what opens then. `WaitStore.follow` reads the ride, passes the status to a step and runs the
 * function that it gets back. The steps themselves never navigate; they only do the requests that
 * belong to the status before they answer.
 */
import type { PageUrl } from '~/platform/navigation'
import { QlpCarApi } from '~/services/cars/QlpCarApi'
import { savedCarSearch } from './savedCarSearch'
import type { OlderStep, WaitStore } from './WaitStore'

// The older pages hand a ride on to each other by its status.

const { carStatus } = QlpCarApi.globalData
/**
 * Navigation is wrapped in a function so that `follow` can still drop it when the page was stopped
 * during the step.
 */
const to = (url: PageUrl) => () => QlpCarApi.navigateTo(url)
const toInCar = to('/packageCar/pages/ingCar/index')
const toInService = to('/packageCar/pages/ingService/index')
const toRecall = to('/packageCar/pages/callCar/index')

/** The address names the amount, too, but anybody can write one: the page believes only the record. */
export function openPaySuccess({ order, searchStorage }: WaitStore): void {
  // The total comes from the last ride that the store has read, and is undefined if there was
  // none.
  const total = order?.PriceDetail?.TotalPrice
  void savedCarSearch.open('/packageCar/pages/paySuccess/index', { ...searchStorage, paid: { total } }, { total })
}

export const waitingStep: OlderStep = async (_, status) => {
  if (carStatus[status] === 'toPickup') return toInCar
  if (status === 'inService') return toInService
  return status === 'canceled' ? toRecall : 'stay'
}

export const inCarStep: OlderStep = async (store, status) => {
  // A ride that has fallen back, for example to "dispatching", leaves before any request is made.
  if (carStatus[status] !== 'toPickup' && status !== 'inService') return toRecall
  const isComing = status === 'dispatched' || status === 'driverStartService'
  // When the driver is not on the way, the first entry is simply true and cannot count as a
  // failure.
  const told = await Promise.all([
    !isComing || store.get_driver_location(store.searchStorage.Markers[0]),
    store.updateOrderStatus(),
  ])
  // This comes after the requests, so the order status is still updated, but before `tell`, so a
  // failure on leaving shows no message.
  if (status === 'inService') return toInService
  store.tell(told.every(Boolean))
  return 'stay'
}

export const inServiceStep: OlderStep = async (store, status) => {
  if (status === 'payed') return () => openPaySuccess(store)
  const stage = carStatus[status]
  if (stage !== 'toPickup' && stage !== 'inCar' && stage !== 'ended') return toRecall
  const [start, end] = store.searchStorage.Markers
  // Entries that do not apply are false and resolve at once. The results are not looked at, so a
  // failure here neither shows a message nor changes the next page.
  await Promise.all([
    store.updateOrderStatus(),
    stage === 'inCar' && store.get_driver_location(end),
    stage === 'ended' && start && end && store.map.installPolylines([start, end]),
  ])
  // For "completed" the empty function below ends the looking without opening a page.
  if (stage === 'toPickup') return toInCar
  // At "endService" the bill is still being made.
  return status === 'completed' ? () => {} : 'stay'
}
