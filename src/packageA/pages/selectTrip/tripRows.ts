/*
 * Turns the journeys of an application into display rows for one kind of travel. Each journey is
 * first made into drafts, which hold the finished texts and the raw dates; tripRows then sorts the
 * drafts by date, works out the day numbers against the application's period and moves what lies
 * outside it to the end. The helpers for routes and stays know nothing of the period.
 */
import dayjs from 'dayjs'
import { daysBetween } from '~/services/core/values/dates'
import { getWeek } from '~/services/core/values/weekdays'
import { joined } from '~/services/core/values/wording'
import type { CarTrip, RequestNote, RequestNoteJourney, RouteTrip, StayTrip } from '~/services/methods/applications'

export type JourneyCode = RequestNoteJourney['JourneyContent']['Type']

/** A trip of an application on its day. */
export interface TripRow {
  journey: RequestNoteJourney
  /** The day of the journey, such as "D2", or why it cannot be travelled under the application. */
  title: string
  isExpired: boolean
  dates: string
  places: string
  remark?: string
}

type Period = Pick<RequestNote, 'StartDate' | 'EndDate'>
/**
 * The raw dates from and until serve for the order, the day number and the check against the
 * period, and are dropped from the finished row.
 */
type Draft = Omit<TripRow, 'journey' | 'title' | 'isExpired'> & { from: string; until?: string }

export const groupNames: Record<JourneyCode, string> = {
  Air: '机票',
  Hotel: '酒店',
  Train: '火车票',
  Other: '其他交通',
}

const dateText = (date: string | null) =>
  date ? `${dayjs(date).format('MM月DD日')} ${getWeek(dayjs(date).day())}` : ''

const wayOf = ({ DepartureName, ArrivalName }: RouteTrip | CarTrip) => joined('-', DepartureName, ArrivalName)

/**
 * Names the directions of a journey's trips: there and back only when the second trip is the first one turned round.
 */
function directions([first, second, ...others]: RouteTrip[] | CarTrip[]): string[] {
  if (!first || !second) return ['单程']
  const isReturn = first.DepartureCode === second.ArrivalCode && first.ArrivalCode === second.DepartureCode
  // An empty list leaves the naming to the caller of directions, so three air legs become 行程1, 行程2
  // and 行程3.
  return isReturn && others.length === 0 ? ['去程', '回程'] : []
}

const routes = (trips: RouteTrip[] | CarTrip[], nameLeg: (position: number) => string, suffix = ''): Draft[] =>
  trips.map((trip, index) => ({
    from: trip.DepartureDate,
    dates: dateText(trip.DepartureDate) + suffix,
    places: `${directions(trips)[index] ?? nameLeg(index + 1)}：${wayOf(trip)}`,
    remark: trip.Remark,
  }))

/**
 * Nights are at least 1, so checking in and out on 6 March still reads 1晚; without both dates the
 * nights are left out. A missing room count reads as 1.
 */
const stays = (trips: StayTrip[]): Draft[] =>
  trips.map(({ CheckInDate, CheckOutDate, DistrictName, RoomCount, Remark }) => ({
    from: CheckInDate ?? '',
    until: CheckOutDate ?? '',
    dates:
      joined('至', dateText(CheckInDate), dateText(CheckOutDate)) +
      (CheckInDate && CheckOutDate ? ` ${Math.max(1, daysBetween(CheckInDate, CheckOutDate))}晚` : ''),
    places: `${DistrictName ?? ''}（${RoomCount ?? 1}间）`,
    remark: Remark,
  }))

function draftsOf({ JourneyContent: { Type, Air, Hotel, Train, Other } }: RequestNoteJourney): Draft[] {
  if (Type === 'Air') return routes(Air?.Trips ?? [], (position) => `行程${position}`)
  if (Type === 'Hotel') return stays(Hotel?.Trips ?? [])
  if (Type === 'Train')
    return (Train?.Trips ?? []).map((trip) => ({
      from: trip.DepartureDate,
      dates: dateText(trip.DepartureDate),
      places: wayOf(trip),
      remark: trip.Remark,
    }))
  const trips = Other?.Trips ?? []
  // One car rental is enough to show all the trips of its journey; a journey without one gives no
  // rows.
  return trips.some((trip) => trip.Type === 'CarRental') ? routes(trips, () => '去程', '（用车）') : []
}

/** The trips of one kind of journey, day by day; those outside the application's dates come last. */
export function tripRows(journeys: readonly RequestNoteJourney[], code: JourneyCode, period: Period): TripRow[] {
  const { StartDate, EndDate } = period
  // Filtering and mapping make new arrays, so sorting leaves the caller's journeys as they were.
  // The second sort relies on sorting being stable: it only parts the rows inside from those
  // outside, and each group keeps its order by date.
  return journeys
    .filter(({ JourneyContent }) => JourneyContent.Type === code)
    .flatMap((journey) => draftsOf(journey).map((draft) => ({ journey, draft })))
    .sort((one, other) => dayjs(one.draft.from).diff(other.draft.from))
    .map(({ journey, draft: { from, until, ...texts } }): TripRow => {
      // Only the start of a trip counts, not a check-out. Written as a negation, so a day count of
      // NaN also puts the trip outside.
      const isExpired = !(daysBetween(StartDate, from) >= 0 && daysBetween(EndDate, from) <= 0)
      // The first day is D1, hence the 1 added: with a start on 4 March, 5 March is one day later
      // and gives D2.
      const day = (date: string) => `D${daysBetween(StartDate, date) + 1}`
      const fault = code === 'Hotel' ? '行程的入住日期不在出差时间段，请重新选择' : '行程的出发时间错误'
      const title = isExpired ? groupNames[code] + fault : until ? `${day(from)}-${day(until)}` : day(from)
      return { ...texts, journey, isExpired, title }
    })
    .sort((one, other) => Number(one.isExpired) - Number(other.isExpired))
}
