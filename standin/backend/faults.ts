import type { World } from './world'

/** What a test makes of the next calls of one method ("*" for any). */
export interface Fault {
  method: string
  kind: 'refuse' | 'hang' | 'slow' | 'nonsense' | 'expired' | 'signed-out' | 'offline'
  /** How many calls it lasts; without it until the next `fault` or `reset`. */
  times?: number
  message?: string
  milliseconds?: number
}

export function takeFault(world: World, method: string): Fault | undefined {
  const fault = world.faults.find((each) => each.method === method || each.method === '*')
  if (fault?.times !== undefined && --fault.times <= 0) world.faults = world.faults.filter((each) => each !== fault)
  return fault
}
