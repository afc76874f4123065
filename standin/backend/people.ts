import type { Person, Right, World } from './world'

export const rightsOf = (world: World, person: Person): Right[] => world.roles.get(person.role)?.rights ?? []

export const findRight = (world: World, person: Person, key: string): Right | undefined =>
  rightsOf(world, person).find((right) => right.key === key)

/** The accounts of the same human, one a company; by mobile number, e-mail address or user code. */
export function accountsOf(world: World, name: string | null | undefined): Person[] {
  const active = [...world.persons.values()].filter(({ isCancelled, password }) => !isCancelled && password)
  const found = active.find(({ phone, email, userCode }) => [phone, email, userCode].includes(name ?? ''))
  return found ? active.filter(({ phone }) => phone === found.phone) : []
}
