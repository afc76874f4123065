import type { FlightSelection } from '~/services/flights/flightSelection'

function getLegTip(place: number, legs: number): string {
  if (legs > 2) return `第${place + 1}程`
  return place === 0 ? '去程' : '回程'
}

/** The rules that the chosen fares break, for each flight; nothing when they keep the travel policy. */
export function breachText(flights: readonly FlightSelection[], isDomestic: boolean): string {
  const texts = flights.flatMap(({ selectedCabin }, place) => {
    const broken = new Map(selectedCabin?.BreachPolicy?.map(({ Id, Text, Name }) => [Id, Text || Name]))
    if (broken.size === 0) return []
    const tip = isDomestic ? [getLegTip(place, flights.length)] : []
    return [...tip, ...broken.values()].join('\n')
  })
  return [...new Set(texts)].join('\n\n')
}
