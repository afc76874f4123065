import { getPolicyView } from '~/services/codes/trainSeats'
import { answered, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import type { TrainPolicyRules } from '~/services/methods/policy'
import type { TrainSeatOffer } from '~/services/methods/trains'
import { hasPolicy } from '~/services/policies/policies'
import type { TrainPolicyVerdict, TrainSearchFilter } from './trainBooking'
import { qlpws } from './trains'

/**
 * The groups of seats: fast trains, other seats, berths, and the sleepers of fast trains. Each goes from its highest
 * class down.
 */
const categories = {
  rz: { limit: 'ExpreeTrainClassLimit', order: ['tdz', 'swz', 'rz1', 'rz2'] },
  yz: { limit: 'OtherClassLimit', order: ['rz', 'yz', 'wz'] },
  yw: { limit: 'BerthClassLimit', order: ['gwx', 'rwx', 'yw', 'none'] },
  dw: { limit: 'MovingClassLimit', order: ['dw1', 'dw2'] },
} satisfies Record<string, { limit: keyof TrainPolicyRules; order: string[] }>

type Category = keyof typeof categories

const seats = new Map<string, [code: string, category: Category]>([
  ['一等卧', ['dw1', 'dw']],
  ['二等卧', ['dw2', 'dw']],
  ['二等座', ['rz2', 'rz']],
  ['一等座', ['rz1', 'rz']],
  ['优选一等座', ['yx1', 'rz']],
  ['特等座', ['tdz', 'rz']],
  ['商务座', ['swz', 'rz']],
  ['软座', ['rz', 'yz']],
  ['硬座', ['yz', 'yz']],
  ['硬卧', ['yw', 'yw']],
  ['软卧', ['rwx', 'yw']],
  ['高级软卧', ['gwx', 'yw']],
  ['无座', ['wz', 'yz']],
])

export function getSeatCodeMapping(seatName: string): { code: string; categoryCode: Category } {
  const [code, categoryCode] = seats.get(seatName) ?? [seatName.toLowerCase(), 'yz']
  return { code, categoryCode }
}

type Seat = Pick<TrainSeatOffer, 'SeatName' | 'SeatCnt'>

const allowed: TrainPolicyVerdict = { contentStatus: false }
const breach = (contentPolicy: string): TrainPolicyVerdict => ({ contentStatus: true, contentPolicy })

function limitOf(rules: TrainPolicyRules, category: Category): string | undefined {
  const limit = rules[categories[category].limit]
  return limit && limit !== 'null' ? limit : undefined
}

/**
 * The rule for leaders, who travel first class only while the second is sold out. Nothing where this rule does not
 * decide.
 */
function checkLeaderPolicy({ PolicyTrainLeader: leader }: TrainPolicyRules, name: string, all: readonly Seat[]) {
  const { code } = getSeatCodeMapping(name)
  if (!leader?.LeaderANoFirstBerth) return undefined
  const isNamed = code === 'rz1' ? leader.ExpreeTrainClassLimit === code : leader.MovingClassLimit === code
  if (!isNamed || !['rz1', 'dw1', 'dw2'].includes(code)) return undefined
  const second = { rz1: '二等座', dw1: '二等卧' }[code]
  const isLeft = all.find(({ SeatName }) => SeatName === second)?.SeatCnt
  return isLeft ? breach(`根据差标政策，${second}有票时不可预订${name}`) : allowed
}

/** Judges one class of a train, whose other classes are `all`. */
export function getLocaleNewPolicy(
  rules: TrainPolicyRules | undefined,
  seatName: string,
  all: readonly Seat[] = [],
  isAccompanyingLeader = false,
): TrainPolicyVerdict {
  if (!rules) return allowed
  const byLeader = checkLeaderPolicy(rules, seatName, all)
  if (byLeader) return byLeader
  // A limit on the sleepers of fast trains counts only beside another one.
  const hasLimits = (['rz', 'yz', 'yw'] as const).some((category) => limitOf(rules, category))
  const { code, categoryCode } = getSeatCodeMapping(seatName)
  const limit = limitOf(rules, categoryCode)
  if (isAccompanyingLeader || !hasLimits || !limit) return allowed
  const { order } = categories[categoryCode]
  return order.slice(Math.max(order.indexOf(limit), 0)).includes(code)
    ? allowed
    : breach(getPolicyView(categoryCode, limit))
}

/** The limits that are told to the travellers. */
export function policyLines(rules: TrainPolicyRules = {}): string[] {
  return (['rz', 'yz', 'yw'] as const).flatMap((category) => {
    const known = [...categories[category].order, ...(category === 'yw' ? categories.dw.order : [])]
    const limit = limitOf(rules, category) ?? ''
    return known.includes(limit) ? [getPolicyView(category, limit)] : []
  })
}

/**
 * The train rules of a policy; nothing when it has none. Only the id that stands for having no policy may lack a record:
 * the limits of any other are then not known.
 */
export async function readTrainRules(PolicyID?: number | null): Promise<Reply<TrainPolicyRules | undefined>> {
  if (!PolicyID || PolicyID < 0) return answered(undefined)
  const reply = await qlpws.api.cost.policyByIDGet({ PolicyID })
  const isMissing = reply.ok ? !reply.value.PolicyDetail : reply.failure === 'refused'
  if (isMissing && !hasPolicy(PolicyID)) return answered(undefined)
  if (isMissing && reply.ok) return refused('未找到差旅政策')
  return mapReply(reply, ({ PolicyDetail }) => PolicyDetail.PolicyContent?.PolicyDomesticTrain ?? undefined)
}

/** The rules that a booking is judged by: on business those of its first traveller. */
export async function readBookingRules({
  isPrivate,
  employees: [first],
}: Pick<TrainSearchFilter, 'isPrivate' | 'employees'>): Promise<Reply<TrainPolicyRules | undefined>> {
  if (isPrivate || !first) return answered(undefined)
  if (first.PolicyID || !first.PassengerCode) return readTrainRules(first.PolicyID)
  const reply = await qlpws.api.employee.employeeByCondition({ PersonCode: first.PassengerCode })
  return reply.ok ? readTrainRules(reply.value.EmployeeInfos?.[0]?.PolicyID) : reply
}
