import type { IncomingMessage } from 'node:http'
import { readTime } from './clock'
import type { Fault } from './faults'
import type { World } from './world'
import { newWorld, worldOf } from './worlds'

/** What tests, and the buttons beside the phone, tell the world behind the backend. */
interface Commands {
  /** Sets the clock, or moves it by seconds. */
  clock: { set?: string; forward?: number }
  /** Makes the next calls of a method fail; without a method all faults end. */
  fault: Partial<Fault>
  /** What the version check will say. */
  version: Partial<World['version']>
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
  suspicions: (world) => world.suspicions,
  reset: (_, __, request) => {
    newWorld(request)
  },
}

export function command(request: IncomingMessage, { command: name, ...values }: { command: keyof Commands }): unknown {
  const run = commands[name] as ((world: World, values: object, request: IncomingMessage) => unknown) | undefined
  if (!run) throw new Error(`Unknown command: ${name}. There are ${Object.keys(commands).join(', ')}`)
  return run(worldOf(request), values, request)
}
