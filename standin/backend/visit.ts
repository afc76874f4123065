import type { MethodName, RequestOf, ResultOf } from '~/services/methods'
import type { WithLists } from '~/services/methods/List'
import { TEST_START } from './data/demo'
import { call } from './methods/answer'
import './methods'
import { seed } from './seed'
import { readTime } from './values/clock'
import { World } from './world/World'

/** For tests: a fresh world at noon of 6 May 2026, and one of its accounts that asks the backend. */
export function visit(phone = '13800000001') {
  const world = new World()
  world.clock.set(readTime(TEST_START))
  seed(world)
  const ask = <M extends MethodName>(method: M, request: RequestOf<M>) =>
    call(world, method, request as object, world.findPerson(phone)).Result as WithLists<Required<ResultOf<M>>>
  return { world, ask }
}
