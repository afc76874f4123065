import { vi } from 'vitest'
import { TEST_START } from '../standin/backend/data/demo'
import { call, readPosted } from '../standin/backend/methods/answer'
import { Refusal } from '../standin/backend/rules/refuse'
import { readTime } from '../standin/backend/values/clock'
import { toPersonInfo } from '../standin/backend/views/person'
import { visit } from '../standin/backend/visit'
import { type Answer, type Asked, backend, signedIn, token } from './session'

/** What a test answers in the stand-in's place; "lost" lets the stand-in act, and drops its answer. */
export type Instead = (asked: Asked) => Answer | 'lost' | undefined

/** Signs somebody in before a stand-in of this test's own, with the phone's clock at that world's time. */
export function tourWorld(phone: string, instead: Instead = () => undefined) {
  vi.useFakeTimers({ toFake: ['Date'], now: readTime(TEST_START) })
  const { world } = visit(phone)
  const caller = world.findPerson(phone)
  if (!caller) throw new Error(`Nobody has the number ${phone}`)
  const info = toPersonInfo(world, caller)
  const user = signedIn({ ...info, Account: { ...info.Account, Sign: token() } })
  const calls = backend((asked) => {
    const said = instead(asked)
    if (said && said !== 'lost') return said
    try {
      const body = call(world, asked.method, readPosted(JSON.stringify(asked.param)), caller)
      return said ? undefined : { body }
    } catch (problem) {
      if (problem instanceof Refusal) return { body: { Code: -1, Msg: problem.message } }
      throw problem
    }
  })
  return {
    world,
    user,
    /** What was sent to the methods whose names end so. */
    sent: (name: string) => calls.filter(({ method }) => method.endsWith(name)).map(({ param }) => param),
  }
}

/** Answers the first call of the method whose name ends so. */
export function once(name: string, answer: Answer | 'lost'): Instead {
  let isSpent = false
  return ({ method }) => {
    if (isSpent || !method.endsWith(name)) return undefined
    isSpent = true
    return answer
  }
}

export const refusal: Answer = { body: { Code: 1, Msg: '系统繁忙' } }
