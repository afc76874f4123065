import type { IncomingMessage } from 'node:http'
import { ApplicationStatus, ApproveStatus } from '../../src/services/codes/approvals'
import { OrderStatus } from '../../src/services/codes/OrderStatus'
import { ProductCategory } from '../../src/services/codes/productCategory'
import { findApplication } from './rules/applications'
import { enter, pay } from './rules/orders'
import { moveRide } from './rules/rides'
import { settle } from './rules/settle'
import { sellOut } from './rules/tours'
import { bookSomething } from './seed/orders'
import { readTime } from './values/clock'
import { fen } from './values/money'
import type { Fault } from './world/Fault'
import type { Order } from './world/orders'
import type { Person, World } from './world/World'
import { newWorld, worldOf } from './worlds'

/** What tests, and the buttons beside the phone, tell the world behind the backend. */
interface Commands {
  /** Sets the clock, or moves it by seconds. */
  clock: { set?: string; forward?: number }
  /** Makes the next calls of a method fail; without a method all faults end. */
  fault: Partial<Fault>
  /** What the version check will say. */
  version: Partial<World['version']>
  /** Pays what is open of an order or of one of its lines, in yuan. */
  pay: { number: string; amount: number }
  /** Moves a line, a ride or an application one step on, or to a given status. */
  step: { number: string; status?: number }
  /** Everybody who has checked in for a flight takes that back at the airline. */
  endCheckIns: object
  /** An order as the world keeps it. */
  read: { number: string }
  /** Books further orders for an account: long lists. */
  more: { phone: string; count: number }
  /** Sets what a company has in its cash account, or left of its credit, in yuan. */
  balance: { company: string; cash?: number; credit?: number }
  /** Others buy the rest of a travel product's sale, or of one of its days. */
  sellOut: { product: string; day?: string }
  suspicions: object
  reset: object
}

const commands: { [K in keyof Commands]: (world: World, values: Commands[K], request: IncomingMessage) => unknown } = {
  clock: (world, { set, forward }) => {
    if (set) {
      const time = readTime(set)
      if (Number.isNaN(time)) throw new Error(`Not a time: ${set}`)
      world.clock.set(time)
    }
    if (forward) world.clock.offset += forward * 1000
    return { offset: world.clock.offset }
  },
  fault: (world, { method, kind = 'refuse', ...rest }) => {
    world.faults = method ? [{ method, kind, ...rest }, ...world.faults.filter((fault) => fault.method !== method)] : []
  },
  version: (world, changes) => Object.assign(world.version, changes),
  pay: (world, { number, amount }) => pay(world, number, fen(amount)),
  step: (world, { number, status }) => {
    const ride = world.rides.get(number)
    if (ride?.due) return moveRide(world, ride, ride.due.status)
    const application = findApplication(world, number)
    if (application && !world.orders.has(number)) application.status = status ?? ApplicationStatus.Approved
    const order = world.findOrder(number)
    for (const line of order?.lines ?? []) {
      const next =
        status ?? line.due?.status ?? (line.status === OrderStatus.AwaitingApproval ? OrderStatus.Approved : undefined)
      if (next && line.category !== ProductCategory.Insurance && (line.number === number || order?.number === number))
        enter(world, order as Order, line, next)
    }
  },
  endCheckIns: (world) => world.checkedIn.clear(),
  read: (world, { number }) => world.findOrder(number),
  more: (world, { phone, count }) => {
    for (let index = 0; index < count; index += 1) bookSomething(world, world.findPerson(phone) as Person, index)
    settle(world)
  },
  balance: (world, { company: code, cash, credit }) => {
    const company = world.companies.get(code)
    if (!company) throw new Error(`No company ${code}`)
    if (cash !== undefined) company.cash = fen(cash)
    if (credit !== undefined) company.credit = fen(credit)
  },
  sellOut: (world, { product, day }) => sellOut(world, product, day),
  suspicions: (world) => [
    ...world.suspicions,
    ...[...world.orders.values()]
      .filter(({ approvalStatus, levels }) => approvalStatus === ApproveStatus.Needed && levels.length === 0)
      .map(({ number }) => `Order ${number} needs an approval and names no approver`),
  ],
  reset: (_, __, request) => {
    newWorld(request)
  },
}

export function command(request: IncomingMessage, { command: name, ...values }: { command: keyof Commands }): unknown {
  const run = commands[name] as ((world: World, values: object, request: IncomingMessage) => unknown) | undefined
  if (!run) throw new Error(`Unknown command: ${name}. There are ${Object.keys(commands).join(', ')}`)
  return run(worldOf(request), values, request)
}
