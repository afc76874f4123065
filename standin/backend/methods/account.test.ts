/*
 * Signs in to a seeded world with each phone number to prove which accounts the login accepts.
 */
import { expect, test } from 'vitest'
import { call } from './answer'
import '.'
import { PASSWORD } from '../data/demo'
import { encryptPassword } from '../rules/password'
import { seed } from '../seed'
import { World } from '../world/World'

test('every account signs in with the demo password, but not the cancelled one', () => {
  const world = new World()
  seed(world)
  // A set, as accounts that share a phone number count once.
  const phones = new Set([...world.persons.values()].map(({ phone }) => phone))
  expect(phones.size).toBe(60)
  const refused = [...phones].filter((phone) => {
    const request = { Account: phone, Password: encryptPassword(PASSWORD), AccountType: 2, OrganizaType: 'US4' }
    try {
      return call(world, 'services/login', request, undefined).Code !== 0
    } catch {
      // A refusal may be thrown instead of answered; both count.
      return true
    }
  })
  expect(refused).toEqual(['13800000060'])
})
