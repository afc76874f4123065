import type { JourneyTrip, RequestNote } from '~/services/methods/applications'

/**
 * Whether an order under an application was made to accompany a leader. It does not tell for which journey of its kind it
 * was made, so all of these have to say so.
 */
export function accompaniesLeader(
  note: Pick<RequestNote, 'RequestNoteJourneys'> | undefined,
  type: 'Air' | 'Train',
): boolean {
  const trips = (note?.RequestNoteJourneys ?? []).flatMap(
    ({ JourneyContent }): readonly JourneyTrip[] => JourneyContent?.[type]?.Trips ?? [],
  )
  return trips.length > 0 && trips.every(({ IsAccompanyingLeader }) => IsAccompanyingLeader)
}
