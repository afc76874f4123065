import type { World } from '../world/World'
import { seedApplications } from './applications'
import { seedBelongings } from './belongings'
import { seedOrders } from './orders'
import { seedPeople } from './people'

/** The world at its start. Times are relative to the moment at which it is made. */
export function seed(world: World): void {
  seedPeople(world)
  seedBelongings(world)
  seedOrders(world)
  seedApplications(world)
}
