import { settleOrders } from './orders'
import type { World } from './world'

/** Lets everything happen that was due by now; runs before each request instead of timers. */
export function settle(world: World): void {
  settleOrders(world)
}
