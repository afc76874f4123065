import type { PassengerType } from '~/services/methods/company'
import { DAY, readTime } from '../values/clock'
import type { Person, Right, World } from '../world/World'

export const rightsOf = (world: World, person: Person): Right[] => world.roles.get(person.role)?.rights ?? []

export const findRight = (world: World, person: Person, key: string): Right | undefined =>
  rightsOf(world, person).find((right) => right.key === key)

/** Who approves in a role: for a department, or for any. */
export const holdersOf = (world: World, role: number, department?: string | null): Person[] =>
  (world.roles.get(role)?.holders ?? [])
    .filter((holder) => !holder.department || !department || holder.department === department)
    .flatMap(({ userCode }) => world.persons.get(userCode) ?? [])

/** The accounts of the same human, one a company; by mobile number, e-mail address or user code. */
export function accountsOf(world: World, name: string | null | undefined): Person[] {
  const active = [...world.persons.values()].filter(({ isCancelled, password }) => !isCancelled && password)
  const found = active.find(({ phone, email, userCode }) => [phone, email, userCode].includes(name ?? ''))
  return found ? active.filter(({ phone }) => phone === found.phone) : []
}

/** Adults are 12 and older, infants under 2. */
export function toPassengerType(birthday: string, now: number): PassengerType {
  const years = (now - readTime(birthday)) / (365.25 * DAY)
  return years < 2 ? 'INF' : years < 12 ? 'CHD' : 'ADT'
}
