import type { Order } from '../world/orders'
import type { Person, World } from '../world/World'
import { findRight } from './people'
import { refuse } from './refuse'

// Who may do what. A refusal tells users what they can do about it, and the terminal why.

/** An order is changed by its booker alone. */
export function ownOrder(order: Order | undefined, caller: Person): Order {
  if (!order) return refuse('订单不存在或无权查看')
  if (order.booker !== caller.userCode) return refuse('只有预订人可以操作该订单', `it is ${order.booker}'s order`)
  return order
}

/** The booker, who travels, who approves, the booker's department, and who has a right to it. */
export function mayRead(world: World, order: Order, caller: Person): boolean {
  if (order.booker === caller.userCode || order.travellers.some(({ code }) => code === caller.personCode)) return true
  const levels = [order.levels, ...order.lines.map((line) => line.levels)].flat()
  if (levels.some(({ approvers }) => approvers.includes(caller.userCode))) return true
  const booker = world.persons.get(order.booker)
  if (booker?.company !== caller.company) return false
  return (
    booker.department === caller.department ||
    (findRight(world, caller, 'Order_Custom')?.departments.includes(booker.department) ?? false)
  )
}

/** The order that a number names, its own or a line's, if the caller may see it. */
export function readableOrder(world: World, caller: Person, number: string | null | undefined): Order {
  const order = world.findOrder(number)
  return order && mayRead(world, order, caller)
    ? order
    : refuse('订单不存在或无权查看', `${caller.userCode} asks for ${number}`)
}

/** The orders of the own department and of those that a right names; whoever names none sees none. */
export function checkCompanyList(world: World, caller: Person, departments: string[]): void {
  const own = findRight(world, caller, 'Order_Organization') ? [caller.department] : []
  const allowed = [...own, ...(findRight(world, caller, 'Order_Custom')?.departments ?? [])]
  if (departments.length === 0 || !departments.every((code) => allowed.includes(code)))
    refuse('您没有查看该部门订单的权限', `asked for "${departments}", allowed are "${allowed}"`)
}
