/*
 * Checks how the policy judges seat classes, which limits travellers are told, and where the rules
 * of a booking come from. The first tests call the judging functions directly with small rule
 * objects. The last two sign in and replace the backend with a fixed answer, so that the lookups
 * run without a network.
 */
import { expect, test } from 'vitest'
import type { TrainPolicyRules } from '~/services/methods/policy'
import { backend, signedIn } from '~tests/session'
import type { TrainTraveller } from './trainBooking'
import { getLocaleNewPolicy, policyLines, readBookingRules } from './trainPolicy'

/**
 * The expected texts below list names in this order, because the filter keeps it. "包厢" has no code
 * of its own: it falls into the group of other seats, whose order lacks it, so any limit on that
 * group forbids it.
 */
const classes = '特等座 商务座 优选一等座 一等座 二等座 软座 硬座 无座 包厢 高级软卧 软卧 硬卧 一等卧 二等卧'.split(' ')
const leader = { LeaderANoFirstBerth: true, ExpreeTrainClassLimit: 'rz1' }

// A limit allows its own class and those after it in the group's order: "rz1" leaves rz1 and rz2,
// so tdz and swz are forbidden, as is yx1, which the order does not contain. "none" stands last
// among the berths and forbids all three. In the last row the leader rule allows "一等座" despite the
// limit "rz2", as no seats of the second class are passed.
test.each<[TrainPolicyRules, string]>([
  [{ ExpreeTrainClassLimit: 'rz1' }, '特等座 商务座 优选一等座'],
  [{ ExpreeTrainClassLimit: 'tdz' }, '优选一等座'],
  [{ OtherClassLimit: 'rz' }, '包厢'],
  [{ OtherClassLimit: 'yz', ExpreeTrainClassLimit: 'null' }, '软座 包厢'],
  [{ BerthClassLimit: 'none' }, '高级软卧 软卧 硬卧'],
  [{ MovingClassLimit: 'dw2' }, ''],
  [{ MovingClassLimit: 'dw2', BerthClassLimit: 'gwx' }, '一等卧'],
  [{ ExpreeTrainClassLimit: 'rz2', PolicyTrainLeader: leader }, '特等座 商务座 优选一等座'],
])('%j forbids "%s"', (rules, forbidden) => {
  expect(classes.filter((name) => getLocaleNewPolicy(rules, name).contentStatus).join(' ')).toBe(forbidden)
})

// The leader rule is judged before the exemption for accompanying a leader, so the second row is
// still a breach. It does not decide for "商务座", which therefore falls under the general limit, and
// that is lifted by the exemption.
test.each<[string, number, boolean, string | undefined]>([
  ['一等座', 5, false, '根据差标政策，二等座有票时不可预订一等座'],
  ['一等座', 5, true, '根据差标政策，二等座有票时不可预订一等座'],
  ['一等座', 0, false, undefined],
  ['商务座', 0, false, '快车等座最高限制:二等座'],
  ['商务座', 0, true, undefined],
])('%s with %i seats in the second class, beside a leader: %s', (name, SeatCnt, withLeader, rule) => {
  const rules = { ExpreeTrainClassLimit: 'rz2', PolicyTrainLeader: leader }
  expect(getLocaleNewPolicy(rules, name, [{ SeatName: '二等座', SeatCnt }], withLeader).contentPolicy).toBe(rule)
})

// "x" is in no order and gives no line, while "dw1" is accepted as a limit on berths.
test('travellers are told the limits that have a name', () => {
  const lines = policyLines({ ExpreeTrainClassLimit: 'rz2', OtherClassLimit: 'x', BerthClassLimit: 'dw1' })
  expect(lines).toEqual(['快车等座最高限制:二等座', '卧铺最高限制:一等卧'])
})

// A missing record is accepted for 53, which `hasPolicy` does not count as a policy, but not for
// 7. A record without content is known to set no train rules, so booking stays open.
test.each<[number, object | null, boolean]>([
  [53, null, true],
  [53, { PolicyDetail: null }, true],
  [7, null, false],
  [7, { PolicyDetail: null }, false],
  [7, { PolicyDetail: { PolicyContent: null } }, true],
])('policy %i, answered with %j, lets trains be booked: %s', async (PolicyID, Result, isOpen) => {
  signedIn()
  backend(() => ({ body: { Code: 0, Result } }))
  const employees = [{ PolicyID } as TrainTraveller]
  expect((await readBookingRules({ isPrivate: false, employees })).ok).toBe(isOpen)
})

test('the policy of a passenger is that of their employee record; a private trip has none', async () => {
  signedIn()
  const PolicyDetail = { PolicyContent: { PolicyDomesticTrain: { OtherClassLimit: 'yz' } } }
  // One body serves both requests: the employee lookup reads `EmployeeInfos` from it, the policy
  // lookup `PolicyDetail`.
  const calls = backend(() => ({ body: { Code: 0, Result: { EmployeeInfos: [{ PolicyID: 53 }], PolicyDetail } } }))
  const employees = [{ PolicyID: 0, PassengerCode: 'P7' } as TrainTraveller]
  expect(await readBookingRules({ isPrivate: true, employees })).toMatchObject({ ok: true, value: undefined })
  expect(await readBookingRules({ isPrivate: false, employees })).toMatchObject({ value: { OtherClassLimit: 'yz' } })
  // Just two calls in all shows that the private trip asked nothing.
  expect(calls.map(({ param }) => param)).toEqual([{ PersonCode: 'P7' }, { PolicyID: 53 }])
})
