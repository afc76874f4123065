/*
 * Checks how `RequestNoteChoice` behaves while details are on their way, with a fake read whose
 * answers the test releases by hand. That control lets answers arrive out of order or fail.
 */
import { expect, test } from 'vitest'
import { answered, type Reply, unreachable } from '~/services/core/backend/reply'
import type { RequestNote, RequestNoteSummary } from '~/services/methods/applications'
import { RequestNoteChoice } from './RequestNoteChoice'

type Detail = Reply<{ RequestNote: RequestNote }>

const summary = (ID: number) => ({ ID, RNNr: `RN${ID}` }) as RequestNoteSummary
const detail = (ID: number): Detail => answered({ RequestNote: { ID } as RequestNote })

/** A backend that answers when the test tells it to. */
function heldBack() {
  const waiting = new Map<unknown, (reply: Detail) => void>()
  const choice = new RequestNoteChoice({
    // The read stays pending until `answer` calls the resolver kept under this ID. Asking again
    // for the same ID replaces the resolver.
    readApplication: ({ ID }) => new Promise((resolve) => waiting.set(ID, resolve)),
  })
  return { choice, answer: (ID: number, reply: Detail) => waiting.get(ID)?.(reply) }
}

test('the latest choice wins, whichever answer comes last', async () => {
  const { choice, answer } = heldBack()
  const first = choice.choose(summary(1))
  const second = choice.choose(summary(2))
  // The newer question is answered first. The late answer to application 1 must then be dropped,
  // or it would overwrite application 2.
  answer(2, detail(2))
  await second
  answer(1, detail(1))
  await first
  expect([choice.number, choice.detail?.ID]).toEqual(['RN2', 2])
})

test('an application that cannot be read keeps the number before and can be asked for again', async () => {
  const { choice, answer } = heldBack()
  const choose = async (ID: number, reply: Detail) => {
    const chosen = choice.choose(summary(ID))
    expect(choice.detail).toBeUndefined()
    answer(ID, reply)
    await chosen
  }
  await choose(1, detail(1))
  await choose(2, unreachable)
  // The failed choice of 2 leaves number RN1 on show, but the detail of 1 was already cleared when
  // the choice began.
  expect([choice.number, choice.detail, choice.awaited?.message]).toEqual(['RN1', undefined, '申请单详情获取失败'])
  await choose(2, detail(2))
  // Confirming without a mark must not clear what was chosen.
  await choice.choose(undefined)
  expect([choice.number, choice.detail?.ID, choice.awaited]).toEqual(['RN2', 2, undefined])
})
