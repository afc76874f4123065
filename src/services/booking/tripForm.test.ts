/*
 * Runs `loadTripForm` against a faked backend to pin two things: how the form names a cost centre
 * when the company's list helps or fails, and that duplicate employees are merged.
 */
import { expect, test } from 'vitest'
import { sessionState } from '~/services/core/session/sessionState'
import type { AccountRecord } from '~/services/methods/account'
import { backend, signedIn } from '~tests/session'
import { OWN_REASON } from './bookingForm'
import { loadTripForm } from './tripForm'

/**
 * The list and the preset name the same centre differently, so the result shows which of them was
 * used.
 */
const known = { CostDetails: [{ CostID: 3, CostName: '市场部' }] }
const preset = { reason: '验收', costCenterID: 3, costCenterInfo: '市场' }

test.each<[string, object | undefined, object, string | null]>([
  ['the company’s list names it', { Code: 0, Result: known }, preset, '市场部'],
  ['the list lacks it', { Code: 0, Result: null }, preset, '市场'],
  ['the list is refused', { Code: 1, Msg: '系统繁忙' }, preset, '市场'],
  ['no list comes', undefined, preset, '市场'],
  ['nobody can name it', undefined, { ...preset, costCenterInfo: undefined }, null],
])('the form of a trip under an application opens with its cost centre when %s', async (_, lists, settled, name) => {
  signedIn()
  // Every request gets this same answer, or none at all. With no travellers the employees are not
  // requested, so a failure touches only the optional lists and the form still opens.
  backend(() => lists && { body: lists })
  const trip = { isPrivate: false, isAgainstPolicy: true, travellers: [], preset: settled }
  const reply = await loadTripForm(trip, sessionState.record as AccountRecord)
  // The settled reason is on no list, so it is kept as text under `OWN_REASON`.
  expect(reply).toMatchObject({
    ok: true,
    value: {
      entries: {
        info: { CostCenterID: 3, CostCenterInfo: name, TravelPurposeID: OWN_REASON, TravelPurpose: '验收' },
        // The user can always write a reason.
        policyReasonList: [{ value: OWN_REASON }],
      },
    },
  })
})

test('an employee whom the backend lists twice travels once', async () => {
  signedIn()
  // The second row for P1 carries another name, which shows that the first row wins.
  // `readEmployees` only looks for missing people, so the merging must have happened before it
  // gets the reply.
  const [one, other] = [
    { PersonCode: 'P1', PersonName: '周砚青' },
    { PersonCode: 'P2', PersonName: '林疏桐' },
  ]
  backend(() => ({ body: { Code: 0, Result: { EmployeeInfos: [one, { ...one, PersonName: '周' }, other] } } }))
  const trip = { isPrivate: false, isAgainstPolicy: false, travellers: [one, other] }
  const reply = await loadTripForm(trip, sessionState.record as AccountRecord)
  expect(reply.ok && reply.value.employees).toEqual([one, other])
})
