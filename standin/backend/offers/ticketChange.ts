import { feeOf } from './fareRules'
import { type Fare, fareKey, readFare } from './fares'

/** The ticket that shall be changed. */
export interface OldTicket {
  letter: string
  base: number
  off: number
  /** The airline is the cause: nothing is charged. */
  isInvoluntary: boolean
}

export function changeCost({ adult, quotedAt }: Fare, { letter, base, off, isInvoluntary }: OldTicket) {
  const DifferFare = isInvoluntary ? 0 : Math.max(0, adult.base - base)
  const ReissueFee = isInvoluntary ? 0 : (feeOf('change', letter, base, off - quotedAt) ?? base)
  return { DifferFare, ReissueFee, ReissueAmt: DifferFare + ReissueFee }
}

/** The fare's key and the old ticket, so that the change too can be computed again. */
export const changeKey = (fare: Fare, { letter, base, off, isInvoluntary }: OldTicket): string =>
  `${fareKey(fare)}~${[letter, base, off.toString(36), isInvoluntary ? 'free' : ''].join('.')}`

export function readChange(key: string): ReturnType<typeof changeCost> | undefined {
  const [fareCode = '', ticket] = key.split('~')
  const fare = readFare(fareCode)
  if (!fare || !ticket) return undefined
  const [letter = '', base, off = '', free] = ticket.split('.')
  return changeCost(fare, { letter, base: Number(base), off: Number.parseInt(off, 36), isInvoluntary: free === 'free' })
}
