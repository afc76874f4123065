import type { Person, Right, World } from './world'

export const rightsOf = (world: World, person: Person): Right[] => world.roles.get(person.role)?.rights ?? []

export const hasRight = (world: World, person: Person, key: string): boolean =>
  rightsOf(world, person).some((right) => right.key === key)

/** The accounts of the same human, one a company. */
export const accountsOf = (world: World, phone: string): Person[] =>
  [...world.persons.values()].filter((person) => person.phone === phone && !person.isCancelled)
