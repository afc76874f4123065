import { buyWayNames } from '~/services/codes/trainSeats'
import { multiply, subtract, sum } from '~/services/core/values/money'
import type { TrainInsurance } from '~/services/methods/company'
import { ageKind } from '~/services/trains/passengers/trainTravellers'
import { setTrainRowData } from './grabbing'
import { type ChosenTrain, legsOf, oldTicketOf } from './trainLegs'

/** Only the first of the company's insurances can be ordered, so no other is offered. */
export const offeredInsurance = ({ configures, isChange }: ChosenTrain): TrainInsurance | undefined =>
  isChange ? undefined : configures?.[0]?.ProductConfigure?.Train

export function chosenInsurance(booking: ChosenTrain): TrainInsurance | undefined {
  const insurance = offeredInsurance(booking)
  return insurance?.IfProductChecked ? insurance : undefined
}

/** What one traveller pays for the tickets; not a number where the backend has left out a price. */
export function getTicketPrice(booking: ChosenTrain): number {
  const price = Number(booking.items.price ?? Number.NaN)
  if (booking.isChange) {
    const paid = Number(oldTicketOf(booking)?.TicketPrice ?? Number.NaN)
    return Number.isNaN(price + paid) ? Number.NaN : Math.max(0, subtract([price, paid]))
  }
  const tried = setTrainRowData(booking).map(({ TicketPrice }) => TicketPrice)
  return tried.length > 0 ? Math.max(...tried) : price
}

/** The service fee for one ticket. */
export const getOtherFee = ({ serviceFeeV2, subProductCategoryID }: ChosenTrain): number =>
  Number(serviceFeeV2?.find(({ BuyWay }) => Number(BuyWay) === Number(subProductCategoryID))?.ServicePrice ?? 0)

/** The number of tickets: each traveller has one for each train. */
export const ticketCount = (booking: ChosenTrain): number => booking.employees.length * legsOf(booking).length

export function priceLines(booking: ChosenTrain): { title: string; price: number; number: number }[] {
  const { employees, isChange } = booking
  const price = getTicketPrice(booking)
  const tickets = (['成人', '儿童'] as const)
    .map((kind) => ({
      title: isChange ? '改签差价' : `火车票(${kind})`,
      price,
      number: employees.filter((traveller) => ageKind(traveller) === kind).length,
    }))
    .filter(({ number }) => number > 0)
  if (isChange) return tickets
  const number = ticketCount(booking)
  const insurance = chosenInsurance(booking)
  return [
    ...tickets,
    ...(insurance ? [{ title: insurance.ProductName, price: insurance.ProductPrice, number }] : []),
    { title: buyWayNames[booking.subProductCategoryID], price: getOtherFee(booking), number },
  ]
}

/** The price of the whole order; not a number where one of its prices is missing. */
export function totalPrice(booking: ChosenTrain): number {
  const lines = priceLines(booking)
  if (lines.some(({ price }) => Number.isNaN(price))) return Number.NaN
  return sum(lines.map(({ price, number }) => multiply(price, number)))
}
