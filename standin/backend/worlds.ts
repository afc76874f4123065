import type { IncomingMessage } from 'node:http'
import { TEST_START } from './data/demo'
import { seed } from './seed'
import { readTime } from './values/clock'
import { World } from './world/World'

const worlds = new Map<string, World>()
const KEPT = 200

const nameOf = (request: IncomingMessage) => /(?:^|; )world=([\w-]+)/.exec(request.headers.cookie ?? '')?.[1] ?? ''

/** The world that the request's cookie names, so that tests run side by side; visitors without one share a world. */
export function worldOf(request: IncomingMessage): World {
  return worlds.get(nameOf(request)) ?? newWorld(request)
}

export function newWorld(request: IncomingMessage): World {
  const name = nameOf(request)
  const world = new World()
  // A test's world does not depend on the day on which the test runs.
  if (name.startsWith('test-')) world.clock.set(readTime(TEST_START))
  seed(world)
  worlds.delete(name)
  worlds.set(name, world)
  for (const oldest of worlds.keys()) {
    if (worlds.size <= KEPT) break
    if (oldest) worlds.delete(oldest)
  }
  return world
}
