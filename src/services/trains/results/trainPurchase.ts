import { showNotice } from '~/platform/dialog'
import { showToast } from '~/platform/overlay'
import { TrainBuyWay } from '~/services/codes/trainSeats'
import { hasRight } from '~/services/core/session/permissions'
import { getMinutesToDeparture, type TrainOffer } from './trainOffer'

/** Minutes before departure at which our agent stops selling, and from which the user is told that time is short. */
const AGENT_STOPS = 20
const HURRY = 120

interface Purchase {
  /** The offer of the first train. */
  offer: TrainOffer
  way: TrainBuyWay
  /** What the user is told when the agent has stopped selling. */
  tooLate: string
  /** Whether the choice breaks a policy that applies to it. */
  isBreach: boolean
}

/** Why a class cannot be bought by a user who has to keep to the policy; nothing where it can. */
export const barredText = (isBreach: boolean): string | undefined =>
  isBreach && hasRight('ViolateNoBooking_train') ? '很抱歉，该座位超出差标，不可预订！' : undefined

/** The checks between "预订" and the booking form. Each tells the user what stands against the purchase. */
export async function mayPurchase(
  { offer, way, tooLate, isBreach }: Purchase,
  use = { showNotice, showToast },
): Promise<boolean> {
  const isTooLate = () => way === TrainBuyWay.Exempt && getMinutesToDeparture(offer) < AGENT_STOPS
  if (!isTooLate() && getMinutesToDeparture(offer) <= HURRY) {
    const isRead = await use.showNotice(
      '您选择的列车距开车时间很近了，请确保有足够的时间办理安全检查、实名制验证及检票等手续，以免耽误您的旅行。',
      { title: '温馨提示' },
    )
    if (!isRead) return false
  }
  // The time is checked again: the notice may have stood for long.
  if (isTooLate()) {
    await use.showNotice(tooLate, { title: '提示', confirmText: '知道了' })
    return false
  }
  const barred = barredText(isBreach)
  if (barred) use.showToast({ title: barred })
  return !barred
}
