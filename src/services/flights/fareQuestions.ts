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

/**
 * Whether the user can have a fare that may break the travel policy. A user who may not break it is told the rules that
 * stand against the fare.
 */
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
 * Looks up the rules and the real price of an offer; answers a refusal when it cannot be had any more. Nothing when
 * there was no answer and the user does not want to ask again.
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

/**
 * The flights to which a ticket is changed; nobody verifies their fare. When an amount is missing there are none, and a
 * notice says so.
 */
export function changedFlights(offer: FareOffer): FlightSelection[] {
  const reply = mapReply(answered(offer), flightsWith)
  if (!reply.ok) void showNotice(reply.message)
  return reply.ok ? reply.value : []
}

/**
 * Whether the user accepts the verified price: one that is higher than the price seen before is put to them as a
 * question.
 */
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
