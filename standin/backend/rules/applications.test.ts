/*
 * Walks one seeded application through its two approval levels and then tries to cancel
 * applications, once with an order under them and once without.
 */
import { expect, test } from 'vitest'
import { seed } from '../seed'
import { type Person, World } from '../world/World'
import { decideApplication, saveApplication } from './applications'

test('an application passes its levels in order, and stays once something was booked under it', () => {
  const world = new World()
  seed(world)
  const person = (code: string) => world.persons.get(code) as Person
  const own = [...world.applications.values()].filter(({ applicant }) => applicant === 'U1005')
  const waiting = own.find(({ status }) => status === 2)
  // Only the first approver of each level is looked up; a missing level leaves the name undefined,
  // and the next line stops the test.
  const [first, second] = waiting?.levels.map(({ approvers }) => person(approvers[0] ?? '')) ?? []
  if (!waiting || !first || !second) throw new Error('Nothing waits')
  // The second approver comes too early here: until the first has decided, the first level is the
  // awaited one.
  expect(() => decideApplication(world, second, waiting.id, { isPass: true })).toThrow('不需要您审批')
  decideApplication(world, first, waiting.id, { isPass: true })
  expect(waiting.status).toBe(2)
  decideApplication(world, second, waiting.id, { isPass: true })
  expect(waiting.status).toBe(9)

  // Cancelling goes through the ordinary save, with the stored note sent back under status 12.
  const cancel = (id: number) => {
    const { note } = world.applications.get(id) ?? waiting
    return saveApplication(world, person('U1005'), { ...note, ID: id, StatusID: 12, Action: 2 }).status
  }
  const booked = [...world.orders.values()].find(({ booker }) => booker === 'U1005')?.application
  expect(() => cancel(own.find(({ number }) => number === booked)?.id ?? 0)).toThrow('已有订单')
  // This one was approved above and has no order that blocks it, so approval alone does not
  // prevent cancelling.
  expect(cancel(waiting.id)).toBe(12)
})
