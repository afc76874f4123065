import { showModal, showNotice } from '~/platform/dialog'
import { hideLoading, showLoading } from '~/platform/overlay'
import type { FlightSearchCondition } from '~/services/booking/searchConditions'
import { TicketType } from '~/services/codes/flightTrips'
import { answered, guarded, mapReply, type Reply } from '~/services/core/backend/reply'
import { hasRight } from '~/services/core/session/permissions'
import { subtract, sum } from '~/services/core/values/money'
import { flightTexts } from '~/services/texts/flightTexts'
import { type FareOffer, flightsWith } from './fareOffers'
import type { FlightSelection } from './flightSelection'
import { rulesOfFare } from './rulesOfFare'
import { type VerifiedFare, verifyFare } from './verifyFare'

/** Who may not break the travel policy is told which rules stand against the fare. False: they cannot have it. */
export async function allowsBreach(
  { fare }: FareOffer,
  right: 'ViolateNoBooking_DomesticAir' | 'ViolateNoBooking_IntlAir',
): Promise<boolean> {
  const rules = (fare.BreachPolicy ?? []).map(({ Text, Name }) => Text || Name)
  if (rules.length === 0 || !hasRight(right)) return true
  await showNotice([flightTexts.flights_notBookFlight, ...rules].join('\n'))
  return false
}

/**
 * The offer with its rules and at its real price; a refusal when it cannot be had any more. Nothing when nobody answers
 * and the user does not want to ask again.
 */
export async function checkFare(
  offer: FareOffer,
  param: FlightSearchCondition,
): Promise<Reply<VerifiedFare> | undefined> {
  showLoading({ title: flightTexts.flights_is_recount })
  const reply = await guarded(async () => {
    const [rules, verified] = await Promise.all([
      rulesOfFare(offer, param.ticketType === TicketType.International),
      verifyFare(offer, param),
    ])
    return mapReply(verified, (value) => ({
      ...value,
      flights: value.flights.map((flight) => ({ ...flight, selectedCabin: { ...flight.selectedCabin, ...rules } })),
    }))
  })
  hideLoading()
  if (!reply.ok && reply.failure !== 'refused') {
    // An ended session shows a message of its own.
    const isWanted =
      reply.failure === 'unreachable' && (await showModal({ content: reply.message, confirmText: '重试' }))
    return isWanted ? checkFare(offer, param) : undefined
  }
  return reply
}

/** The flights to which a ticket is changed, whose fare nobody verifies. None, and a notice, when an amount is missing. */
export function changedFlights(offer: FareOffer): FlightSelection[] {
  const reply = mapReply(answered(offer), flightsWith)
  if (!reply.ok) void showNotice(reply.message)
  return reply.ok ? reply.value : []
}

/** Nobody pays more than they have seen: a dearer price is a new question. False: they do not want it. */
export async function acceptsPrice(
  { fare }: FareOffer,
  { TotalPrice }: Pick<FlightSelection, 'TotalPrice'>,
): Promise<boolean> {
  const before = sum([fare.Price ?? 0, fare.Tax])
  if (TotalPrice <= before) return true
  return showModal({
    title: '价格已上涨',
    content: `该舱位的含税价刚刚由¥${before}变为¥${TotalPrice}，每位成人多付¥${subtract([TotalPrice, before])}。`,
    cancelText: '重新选择',
    confirmText: '继续预订',
  })
}
