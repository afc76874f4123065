import { showNotice } from '~/platform/dialog'
import { currentPage, pageUrl, redirectTo } from '~/platform/navigation'
import { hideLoading, showLoading } from '~/platform/overlay'
import { settings } from '~/platform/settings'
import { isBookable, readApplication, travellersOf } from '~/services/applications/applications'
import { TicketType } from '~/services/codes/flightTrips'
import { employeesByCode } from '~/services/company/company'
import { aside } from '~/services/core/async/aside'
import { answered, mapReply, type Reply, refused, together } from '~/services/core/backend/reply'
import { addDays, laterDay, toDay } from '~/services/core/values/dates'
import { firstOfEach } from '~/services/core/values/lists'
import type { AccountRecord } from '~/services/methods/account'
import type { JourneyContent, JourneyTrip, RequestNote, RouteTrip, StayTrip } from '~/services/methods/applications'
import type { EmployeeRecord } from '~/services/methods/company'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { DestInfo } from '~/services/places/places'
import { suggestCities } from '~/services/places/suggestions'
import { getTicketType, laterDate, tripTypeOf } from './flightConditions'
import type { FlightSearchCondition, HotelSearchCondition, RequestNoteBinding } from './searchConditions'

/** What a booking page starts from when it is opened for a journey of a business-trip application. */
export interface RequestNoteCondition {
  /** The search for a flight or a stay. */
  request?: FlightSearchCondition | HotelSearchCondition
  /** The journey as it was applied for. */
  content: JourneyContent
  BTANr: RequestNoteBinding
  staffData: EmployeeRecord[]
  isOnBusiness: true
  detail: RequestNote
  /** What the booking form begins with. */
  info: { costCenterID: number | null; costCenterInfo?: string; reason: string }
}

type User = Pick<AccountRecord, 'CorpCode' | 'EmpCode'>

const codeOfCity = ({ cityCode }: DestinationCity) => cityCode

const city = (cityCode: string, cityName: string): DestinationCity => ({ cityCode, cityName, isAirport: false })
const departure = (trip: RouteTrip) => city(trip.DepartureCode, trip.DepartureName)
const arrival = (trip: RouteTrip) => city(trip.ArrivalCode, trip.ArrivalName)

/** The dates of the trips. A single trip gets a day to come back on, which the form shows when the user wants one. */
function datesOf(trips: RouteTrip[], { EndDate }: RequestNote): string[] {
  const dates = trips.map(({ DepartureDate }) => toDay(DepartureDate) || toDay())
  if (dates.length > 1) return dates
  return [...dates, laterDate(dates[0], 5, EndDate)]
}

/** Which of these cities lie abroad: an application has only their codes. One that nobody knows counts as at home. */
async function citiesAbroad(codes: string[]): Promise<Reply<string[]>> {
  const asked = codes.map((code) => [code, suggestCities('flight', code)] as const)
  return mapReply(await together(Object.fromEntries(asked)), (found) =>
    codes.filter((code) => {
      // A code finds other places, too.
      const place = found[code]?.find(({ cityCode, airportCode }) => cityCode === code || airportCode === code)
      return place?.isDomestic === false
    }),
  )
}

async function flightCondition(
  note: RequestNote,
  trips: RouteTrip[],
  user: User,
): Promise<Reply<FlightSearchCondition>> {
  const allTrips = note.RequestNoteJourneys.flatMap(({ JourneyContent }) => JourneyContent.Air?.Trips ?? [])
  const cities = firstOfEach(
    allTrips.flatMap((trip) => [departure(trip), arrival(trip)]),
    codeOfCity,
  )
  const abroad = await citiesAbroad(cities.map(codeOfCity))
  if (!abroad.ok) return abroad
  const located = (place: DestinationCity) => ({ ...place, isDomestic: !abroad.value.includes(place.cityCode) })
  const [departures, arrivals] = [trips.map(departure).map(located), trips.map(arrival).map(located)]
  const ticketType = getTicketType({ departures, arrivals })
  return answered({
    tripType: tripTypeOf(departures, arrivals),
    ticketType,
    adultQty: 1,
    childQty: 1,
    transportation: 1,
    isPrivate: false,
    berthType: ticketType === TicketType.Domestic ? 'ALL' : 'Y',
    officeIds: [user.CorpCode],
    departureDates: datesOf(trips, note),
    departures,
    arrivals,
    customerPSONr: trips.map(({ CustomerOrderNr }) => ({ CustomerPSONr: CustomerOrderNr })),
    allowedCities: cities.map(located),
  })
}

function hotelCondition(
  note: RequestNote,
  trips: [StayTrip, ...StayTrip[]],
  user: User,
  guests: number,
): HotelSearchCondition {
  const [stay] = trips
  const CheckInDate = toDay(stay.CheckInDate) || toDay()
  const allStays = note.RequestNoteJourneys.flatMap(({ JourneyContent }) => JourneyContent.Hotel?.Trips ?? [])
  return {
    StaffCode: user.EmpCode,
    DistrictCode: stay.DistrictCode,
    DistrictName: stay.DistrictName,
    CityCode: stay.DistrictCode,
    RegionName: stay.RegionName,
    CheckInDate,
    // The night of a trip that lasts a single day ends on the next morning.
    CheckOutDate: laterDay(toDay(stay.CheckOutDate) || toDay(), addDays(CheckInDate, 1)),
    OfficeID: user.CorpCode,
    Adult: 1,
    Children: 0,
    ChildrenAge: [],
    RoomCount: guests,
    SearchTimeoutSeconds: 30,
    CustomerUserAgent: settings.hotelUserAgent,
    customerPSONr: trips.map(({ CustomerOrderNr }) => ({ CustomerPSONr: CustomerOrderNr })),
    allowedCities: firstOfEach(
      allStays.map(({ DistrictCode, DistrictName, RegionName }) => ({
        cityCode: DistrictCode,
        cityName: DistrictName,
        RegionName,
        type: RegionName ? 'Region' : undefined,
      })),
      codeOfCity,
    ),
  }
}

/** The codes of those who make the trip; if the page's address names some of them, only of these. */
function travellerCodes(trips: JourneyTrip[], note: RequestNote): string[] {
  const travelling = new Set(trips.flatMap((trip) => travellersOf(trip, note)).map(({ PersonCode }) => PersonCode))
  const asked = currentPage().query.personCodes
  return [...travelling].filter((code) => !asked || asked.split(',').includes(code))
}

async function getEmployeeList(codes: string[], NoteID: string): Promise<Reply<EmployeeRecord[]>> {
  if (codes.length === 0) return refused('您选择的出行人不在该行程中')
  const reply = await employeesByCode(codes, NoteID)
  return reply.ok && reply.value.length === 0 ? refused('未找到该行程的出行人') : reply
}

async function build(noteID: string, journeyID: string, user: User): Promise<Reply<RequestNoteCondition>> {
  const reply = await readApplication({ ID: noteID })
  if (!reply.ok) return reply
  const note = reply.value.RequestNote
  const content = note.RequestNoteJourneys?.find(({ ID }) => String(ID) === journeyID)?.JourneyContent
  if (!content) return refused('未找到对应的行程内容')
  // Trains run in China alone, by its days.
  if (!isBookable(note, content.Type !== 'Train')) return refused('该出差申请单未通过审批或已过期，不能预订')

  const flights = content.Air?.Trips ?? []
  const [stay, ...stays] = content.Hotel?.Trips ?? []
  // A train search is for one ride: the first of its journey.
  const rides = content.Train?.Trips?.slice(0, 1) ?? []
  const trips = stay ? [stay, ...stays] : [...flights, ...rides]
  const condition: RequestNoteCondition = {
    content,
    BTANr: {
      PayCompanyCode: note.PayCompanyCode,
      ID: noteID,
      BTANr: note.RNNr,
      JourneyID: journeyID,
      IsAccompanyingLeader: trips.some(({ IsAccompanyingLeader }) => IsAccompanyingLeader),
    },
    staffData: [],
    isOnBusiness: true,
    detail: note,
    info: { costCenterID: note.CostCenterID, costCenterInfo: note.CostCenterInfo, reason: note.BusinessPurpose },
  }
  if (trips.length === 0)
    return content.Type === 'Other' ? { ...reply, value: condition } : refused('未找到对应的行程内容')

  const [travellers, flight] = await Promise.all([
    getEmployeeList(travellerCodes(trips, note), noteID),
    stay || rides.length > 0 ? undefined : flightCondition(note, flights, user),
  ])
  if (!travellers.ok) return travellers
  condition.staffData = travellers.value
  if (flight) return mapReply(flight, (request) => ({ ...condition, request }))
  if (!stay) return { ...reply, value: condition }

  const request = hotelCondition(note, [stay, ...stays], user, travellers.value.length)
  const isBoundByStay = settings.hotelDateCompanies.includes(note.CompanyCode)
  const detail = isBoundByStay
    ? { ...note, StartDate: request.CheckInDate, EndDate: request.CheckOutDate }
    : { ...note, EndDate: laterDay(note.EndDate ?? '', request.CheckOutDate) }
  return { ...reply, value: { ...condition, detail, request } }
}

/**
 * Turns a journey of an approved application into the search, the travellers and the binding that a booking page opens
 * with. When that fails it says why, and answers nothing.
 */
export async function convertCondition(
  noteID: string,
  journeyID: string,
  user: User,
): Promise<RequestNoteCondition | undefined> {
  showLoading()
  const reply = await build(noteID, journeyID, user)
  hideLoading()
  if (reply.ok) return reply.value
  if (reply.failure === 'refused') await showNotice(reply.message)
  if (reply.failure !== 'unreachable') return undefined
  await showNotice('网络异常，请返回出差申请单详情页检查网络后重新预订')
  redirectTo({ url: pageUrl('/packageA/pages/business/detail/detail', { id: noteID }) })
  return undefined
}

/** The code of an area within a city; nothing when the backend knows none of that name, or does not say. */
export async function convertRegionCode(CityCode: string, Keyword: string): Promise<string | undefined> {
  showLoading()
  const found = await aside(
    DestInfo.searchKeyword({
      CityCode,
      Keyword,
      Labels: [3],
      PageIndex: 1,
      PageSize: 10,
      SearchInternational: true,
    }),
  )
  hideLoading()
  return found?.Result?.Region?.Datas?.[0]?.RegionCode
}
