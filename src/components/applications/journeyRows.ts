import { type JourneyType, journeyType } from '~/services/applications/bookingTripByDefault'
import { RecordAction } from '~/services/codes/recordActions'
import { joined } from '~/services/core/values/wording'
import type { JourneyContent, JourneyTrip, RequestNoteJourney } from '~/services/methods/applications'

/** A journey of an application as its readers see it. */
export interface JourneyRow {
  type: JourneyType
  journey: RequestNoteJourney
  /** The trip that is shown and booked. */
  trip: JourneyTrip
  title: string
  label: string
  text: string
}

const legs = (count: number) => (count === 1 ? '(单程)' : count === 2 ? '(往返)' : '(多程)')

/** How a journey reads; nothing when it has no trip that can be shown. */
export function describeJourney({
  Air,
  Hotel,
  Train,
  Other,
}: JourneyContent): Omit<JourneyRow, 'type' | 'journey'> | undefined {
  const [flight] = Air?.Trips ?? []
  if (Air && flight) {
    const title = joined('-', flight.DepartureName, flight.ArrivalName) + legs(Air.Trips.length)
    return { trip: flight, title, label: '申请类型:', text: '机票' }
  }
  const [stay] = Hotel?.Trips ?? []
  if (stay) {
    const text = joined(' - ', stay.DistrictName, stay.RegionName)
    return { trip: stay, title: '酒店', label: '入住城市:', text }
  }
  const [train] = Train?.Trips ?? []
  if (train) {
    const title = joined('-', train.DepartureName, train.ArrivalName)
    return { trip: train, title, label: '申请类型:', text: '火车' }
  }
  const rides = (Other?.Trips ?? []).filter(({ Type }) => Type === 'Car')
  const [ride] = rides
  const text = rides.map(({ DepartureName }) => DepartureName).join(',')
  return ride && { trip: ride, title: '用车', label: '用车城市:', text }
}

/**
 * The journeys by kind, in the order in which the kinds first occur, cars last. A journey that cannot be shown still
 * counts where they are numbered.
 */
export function journeyRows(
  journeys: readonly RequestNoteJourney[],
  { type, canUseCars }: { type?: JourneyType; canUseCars: boolean },
): JourneyRow[] {
  const types = [...new Set(journeys.map(({ JourneyContent }) => journeyType(JourneyContent.Type)))]
  const shown = [...types.filter((each) => each !== 'Car'), ...(canUseCars ? ['Car' as const] : [])]
  return shown
    .filter((each) => !type || each === type)
    .flatMap((each) => journeys.filter(({ JourneyContent }) => journeyType(JourneyContent.Type) === each))
    .flatMap((journey, index): JourneyRow[] => {
      const row = journey.Action === RecordAction.Remove ? undefined : describeJourney(journey.JourneyContent)
      return row
        ? [{ ...row, type: journeyType(journey.JourneyContent.Type), journey, title: `行程${index + 1}：${row.title}` }]
        : []
    })
}
