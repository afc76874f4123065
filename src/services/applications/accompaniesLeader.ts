import type { JourneyTrip, RequestNote } from '~/services/methods/applications'

/**
 * Whether an order under an application was made to accompany a leader. It does not tell for which journey of its kind it
 * was made, so all of these have to say so. One trip says it for its whole journey, as when that is booked; of a train
 * journey only the first is.
 */
export function accompaniesLeader(
  note: Pick<RequestNote, 'RequestNoteJourneys'> | undefined,
  type: 'Air' | 'Train',
): boolean {
  const journeys = (note?.RequestNoteJourneys ?? [])
    .map(({ JourneyContent }): readonly JourneyTrip[] => JourneyContent?.[type]?.Trips ?? [])
    .filter(({ length }) => length > 0)
    .map((trips) => (type === 'Train' ? trips.slice(0, 1) : trips))
  return (
    journeys.length > 0 && journeys.every((trips) => trips.some(({ IsAccompanyingLeader }) => IsAccompanyingLeader))
  )
}
