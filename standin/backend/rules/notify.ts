import { hashGuid } from '../values/hash'
import type { Order } from '../world/orders'
import type { World } from '../world/World'

/** Puts a message into somebody's inbox. Orders open from channel 1, applications from channel 3. */
export function notify(
  world: World,
  to: string,
  title: string,
  text: string,
  about: { order: Order } | { application: number },
): void {
  const isOrder = 'order' in about
  world.messages.push({
    id: hashGuid('message', world.next('message')),
    to,
    channel: isOrder ? 1 : 3,
    title,
    text,
    subject: isOrder ? about.order.number : String(about.application),
    booker: isOrder ? about.order.booker : '',
    sent: world.now,
    read: null,
  })
}
