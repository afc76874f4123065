import type { World } from '../world/World'
import { type DueStep, dueLines } from './orders'
import { dueRides } from './rides'

/**
 * Lets everything happen that was due by now, in order of time; runs before each request instead of timers. A clock
 * set forward by a day thus gives the same world as a day of waiting.
 */
export function settle(world: World): void {
  const limit = world.now
  for (;;) {
    let next: DueStep | undefined
    for (const steps of [dueLines(world), dueRides(world)])
      for (const step of steps) if (step.time <= limit && (!next || step.time < next.time)) next = step
    if (!next) return
    world.at(next.time, next.act)
  }
}
