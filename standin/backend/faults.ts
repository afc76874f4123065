/*
 * Hands out the first fault set for a method or for `*`.
 */
import type { Fault } from './world/Fault'
import type { World } from './world/World'

export function takeFault(world: World, method: string): Fault | undefined {
  const fault = world.faults.find((each) => each.method === method || each.method === '*')
  // With `times` 2, the second call removes it; without `times` it stays.
  if (fault?.times !== undefined && --fault.times <= 0) world.faults = world.faults.filter((each) => each !== fault)
  return fault
}
