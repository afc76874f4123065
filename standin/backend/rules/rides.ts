import type { RideStatus } from '~/services/methods/cars'
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { SECOND } from '../values/clock'
import { hashBetween, hashPick } from '../values/hash'
import type { Fen } from '../values/money'
import { fen } from '../values/money'
import type { Line, Order } from '../world/orders'
import type { Ride } from '../world/rides'
import type { World } from '../world/World'
import { isCompanyPaid } from './booking'
import { owed } from './lines'
import { notify } from './notify'
import { type DueStep, enter, reprice } from './orders'
import { refuse } from './refuse'

/** What follows by itself, and after how many seconds. */
const course: Partial<Record<RideStatus, [RideStatus, number]>> = {
  dispatching: ['dispatched', 12],
  dispatched: ['driverStartService', 5],
  driverStartService: ['driverArrived', 30],
  driverArrived: ['inService', 45],
  inService: ['endService', 60],
  endService: ['completed', 3],
}

const isOnlyOffer = ({ called }: Ride, supplier: string) => called.every((offer) => offer.supplier === supplier)

function nextOf(ride: Ride): Ride['due'] {
  // One supplier never finds a driver.
  const isRefused = ride.status === 'dispatching' && isOnlyOffer(ride, '16')
  const step = isRefused ? (['inavlid', 8] as const) : course[ride.status]
  const start = ride.times[ride.status] ?? 0
  return step ? { status: step[0], time: start + step[1] * SECOND } : null
}

const lineOf = (world: World, ride: Ride) => world.findLine(ride.id)

/** Calls the drivers of a car that was just ordered. */
export function callRide(world: World, order: Order, line: Line): void {
  const { car } = line
  const estimate = world.estimates.get(line.posted.PNR ?? '')
  if (!car || !estimate) refuse('预估价格已失效，请重新叫车', 'the order names no estimate')
  const marks = car.offers.map(({ ExpenseCode }) => ExpenseCode)
  const ride: Ride = {
    id: `R${world.next('ride', 900_001)}`,
    estimate,
    order: order.number,
    called: estimate.offers.filter(({ mark }) => marks.includes(mark)),
    taken: null,
    driver: null,
    status: 'dispatching',
    times: { dispatching: world.now },
    due: null,
    fees: [],
  }
  car.ride = ride.id
  world.rides.set(ride.id, ride)
  ride.due = nextOf(ride)
  // One supplier alone has a new price by the time it is called.
  if (isOnlyOffer(ride, '11')) {
    ride.due = null
    ride.status = 'inavlid'
    enter(world, order, line, OrderStatus.SeatFailed)
  }
}

/** The company bears nothing of what is paid now; else all, or as much as a policy with a cost rule leaves to it. */
function price(world: World, order: Order, line: Line, amount: Fen): void {
  const policy = world.policies.get(world.persons.get(order.booker)?.policy ?? 0)
  const limit = policy?.rules.PolicyCarV2?.Cost?.IsUseful ? fen(line.posted.PublicAmount) : amount
  const share = isCompanyPaid(line.payment) ? Math.min(amount, limit) : 0
  reprice(world, order, line, amount, share)
}

function takeDriver(ride: Ride): void {
  ride.taken = hashPick(ride.called, ride.id)
  ride.driver = {
    name: hashPick(['孙师傅', '马师傅', '胡师傅', '高师傅'], ride.id),
    phone: `1371234${hashBetween(1000, 9999, ride.id)}`,
    plate: `粤B${hashBetween(10_000, 99_999, ride.id)}`,
    color: hashPick(['白色', '黑色', '银色'], ride.id),
    model: hashPick(['比亚迪·秦', '广汽·埃安', '大众·朗逸'], ride.id, 1),
    score: `4.${hashBetween(5, 9, ride.id)}`,
  }
}

/** Moves a ride on; its order follows. */
export function moveRide(world: World, ride: Ride, status: RideStatus): void {
  ride.status = status
  ride.times[status] = world.now
  ride.due = nextOf(ride)
  const found = lineOf(world, ride)
  if (!found) return
  const { order, line } = found
  if (status === 'dispatched') {
    takeDriver(ride)
    price(world, order, line, ride.taken?.price ?? line.amount)
    enter(world, order, line, OrderStatus.SeatConfirmed)
    notify(world, order.booker, '司机已接单', `${ride.driver?.name}正在赶来，车牌${ride.driver?.plate}。`, { order })
  }
  if (status === 'inavlid') enter(world, order, line, OrderStatus.Cancelled)
  if (status === 'completed') {
    const fare = Math.round(((ride.taken?.price ?? 0) * hashBetween(95, 110, ride.id)) / 100)
    const start = Math.min(fare, 13_00)
    ride.fees = [
      { name: '起步价', amount: start },
      { name: '里程费', amount: fare - start },
    ]
    price(world, order, line, fare)
    enter(world, order, line, owed(line) > 0 ? OrderStatus.AwaitingPayment : OrderStatus.Completed)
    notify(world, order.booker, '行程已结束', `本次用车费用${fare / 100}元。`, { order })
  }
}

/** As the client is told: the order knows whether it was paid or cancelled. */
export function rideStatus(world: World, ride: Ride): RideStatus {
  const status = lineOf(world, ride)?.line.status
  if (status === OrderStatus.Cancelled && ride.status !== 'inavlid') return 'canceled'
  return status === OrderStatus.Completed && ride.status === 'completed' ? 'payed' : ride.status
}

export function* dueRides(world: World): Generator<DueStep> {
  for (const ride of world.rides.values()) {
    const { due } = ride
    if (due && rideStatus(world, ride) === ride.status)
      yield { time: due.time, act: () => moveRide(world, ride, due.status) }
  }
}

/** What it costs to cancel now: nothing until the driver stands there. */
const cancellingFee = ({ status }: Ride): Fen => (status === 'driverArrived' ? 10_00 : 0)

/** Cancels a ride and charges the fee, or only asks for it. Answers the fee. */
export function cancelRide(world: World, ride: Ride, isOnlyAsked = false): Fen {
  const found = lineOf(world, ride)
  if (!found || !['dispatching', 'dispatched', 'driverStartService', 'driverArrived'].includes(ride.status))
    return refuse('当前行程不能取消', `the ride is ${ride.status}`)
  const fee = cancellingFee(ride)
  if (isOnlyAsked) return fee
  const { order, line } = found
  moveRide(world, ride, 'canceled')
  if (fee > 0) {
    ride.fees = [{ name: '取消费', amount: fee }]
    price(world, order, line, fee)
    enter(world, order, line, owed(line) > 0 ? OrderStatus.AwaitingPayment : OrderStatus.Completed)
  } else enter(world, order, line, OrderStatus.Cancelled)
  return fee
}
