import type { World } from '../world/World'
import { seedApplications } from './applications'
import { seedBelongings } from './belongings'
import { seedOrders } from './orders'
import { seedPeople } from './people'
import { seedTourSales } from './tours'

/** The world at its start. Times are relative to the moment at which it is made. */
export function seed(world: World): void {
  seedPeople(world)
  seedBelongings(world)
  seedTourSales(world)
  seedOrders(world)
  seedApplications(world)
}
