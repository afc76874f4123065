import { sessionState } from '~/services/core/session/sessionState'
import { roundToCent, subtract, toFixed } from '~/services/core/values/money'
import type { CarPolicyRules } from '~/services/methods/policy'

/** The car rules of the signed-in user, if there are any. */
export const carPolicy = (): CarPolicyRules | undefined =>
  sessionState.record?.PolicyDetail?.PolicyContent?.PolicyCarV2 ?? undefined

/** The most that the company pays for a ride, or for the rides of a day. */
export interface CostLimit {
  amount: number
  isDaily: boolean
  /** What is left of the limit: a daily one is reduced by today's rides, but never below 0. */
  left: number
  /** The amount that is left, as the screens write it. */
  leftText: string
}

/** The limit of a cost rule that is in use, after the company has borne `used` yuan today. */
export function costLimit(policy: CarPolicyRules | undefined, used: number): CostLimit | undefined {
  const detail = policy?.Cost?.IsUseful ? policy.Cost.Detail : undefined
  const amount = Number(detail?.UpperLimit ?? Number.NaN)
  if (!detail || Number.isNaN(amount)) return undefined
  const isDaily = detail.UpperLimitType === 'T'
  const left = isDaily ? roundToCent(subtract([amount, used])) : amount
  return { amount, isDaily, left: Math.max(0, left), leftText: left < 0 ? '0' : toFixed(left, 2) }
}

export const limitText = ({ amount, isDaily }: CostLimit): string => `${isDaily ? '每天' : '单次'}上限${amount}元`
