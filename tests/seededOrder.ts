import { introOf } from '../standin/backend/rules/lines'
import { visit } from '../standin/backend/visit'
import type { Order } from '../standin/backend/world/orders'
import { openPhone, type Phone } from './phone'

let seeded: ReturnType<typeof visit> | undefined

/** One of the orders with which every test's world begins: by its booker, and by where its first line goes. */
export function seededOrder(booker: string, intro: string, accepts = (_: Order) => true) {
  seeded ??= visit()
  const { world } = seeded
  const order = [...world.orders.values()].find(
    (each) =>
      each.booker === world.findPerson(booker)?.userCode &&
      each.lines[0] &&
      introOf(each.lines[0]) === intro &&
      accepts(each),
  )
  if (!order) throw new Error(`${booker} has no such order: ${intro}`)
  const address = `/packageAccount/pages/orderDetail/orderDetail?orderID=${order.number}&bookID=${order.booker}`
  return { ...order, address }
}

/** The booker on the page of such an order; `read` answers what the backend holds of it by then. */
export async function openOrder(
  ...wanted: Parameters<typeof seededOrder>
): Promise<Phone & { order: Order; read(): Promise<Order> }> {
  const order = seededOrder(...wanted)
  const phone = await openPhone({ as: wanted[0], at: order.address })
  await phone.top.getByRole('heading', { name: '联系人信息' }).waitFor()
  return { ...phone, order, read: () => phone.backend('read', { number: order.number }) as Promise<Order> }
}

export const inStatus = (status: number) => (order: Order) => order.lines[0]?.status === status
