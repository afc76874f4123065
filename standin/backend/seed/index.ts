import type { World } from '../world'
import { seedBelongings } from './belongings'
import { seedPeople } from './people'

/** The world at its start. Times are relative to the moment at which it is made. */
export function seed(world: World): void {
  seedPeople(world)
  seedBelongings(world)
}
