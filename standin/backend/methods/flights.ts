/*
 * Answers flight searches, fares, checks and ticket changes. A search merely stores a question as
 * a job; each later call finds the job by its id and works the flights out again from the
 * question, the segment codes chosen so far and the world's clock. Fares leave with a key from
 * which verifying, extras and seat maps read the fare back without the job. A ticket change is the
 * same kind of question with the old ticket attached, so it runs through the same search and
 * pricing.
 */
import type { FlightRouting, FlightSearch, ReshopRequest, SegmentPage } from '~/services/methods/flights'
import type { AirPolicyRules } from '~/services/methods/policy'
import { readAirportTime } from '../offers/airports'
import { internationalRule, ruleOf } from '../offers/fareRules'
import { type Fare, isExpired, isInternational, readFare, verify } from '../offers/fares'
import { extrasOf, seatMapOf } from '../offers/flightExtras'
import { breachesOf, cheaperFlights, listRules } from '../offers/flightPolicy'
import {
  type FlightQuestion,
  faresFor,
  filterRows,
  isAbroad,
  type Row,
  readTrip,
  rowsOf,
  sortRows,
} from '../offers/flightSearch'
import { type Journey, lastOf } from '../offers/journeys'
import { customerRules, noticesFor } from '../offers/notices'
import { findAirport, findCity, nameInCity } from '../offers/places'
import { aircraftLabel, airlineName, flightsOn } from '../offers/schedule'
import { changeCost, changeKey, readChange } from '../offers/ticketChange'
import { findJob, startJob } from '../rules/jobs'
import { ticketWorth } from '../rules/lines'
import { refuse } from '../rules/refuse'
import { readTime } from '../values/clock'
import { yuan } from '../values/money'
import { toCabinPrice, toReshopFlight, toSegment, toVerifiedPrice } from '../views/flight'
import type { Line, Order } from '../world/orders'
import type { Person, World } from '../world/World'
import { answer } from './answer'

const PAGE_SIZE = 20

function readLeg(from: string, to: string, day: string): FlightQuestion['legs'][number] {
  const [start, end] = [findCity(from), findCity(to)]
  // If the departure city is known, the missing one must be the arrival; if both are unknown, the
  // departure is reported.
  if (!start || !end) return refuse('未找到出发或抵达城市', `no city ${start ? to : from}`)
  if (Number.isNaN(readTime(day))) return refuse('请选择出发日期', `not a day: ${day}`)
  // Drops a time of day: 2026-05-20 08:30 becomes 2026-05-20.
  return { from: start, to: end, day: day.slice(0, 10) }
}

/**
 * Either the flag or a limit of exactly 0 transfers asks for direct flights; a limit left out does
 * not.
 */
const askedFor = (search: FlightSearch): FlightQuestion => ({
  legs: search.Routings.map((leg: FlightRouting) => readLeg(leg.Departure, leg.Arrival, leg.DepartureDate)),
  isDirectOnly: Boolean(search.OnlyDirectFlight) || search.TransferTimes === 0,
  cabin: search.BerthType,
  airlines: search.Airlines ?? [],
  isOnBusiness: search.IsOnBusiness,
  traveller: search.User?.UserCode ?? null,
  chosen: [],
})

/** The rules for the travellers of a search; a private trip has none. */
function rulesFor(world: World, question: FlightQuestion, caller: Person): AirPolicyRules {
  // The caller stands in when no traveller is named. A named traveller who cannot be found gets no
  // rules, not the caller's.
  const traveller = question.traveller ? world.findPerson(question.traveller) : caller
  if (!question.isOnBusiness || !traveller) return {}
  return rulesOf(world, traveller, isAbroad(question))
}

/**
 * A person without a policy, or a policy without the matching half, yields an empty set of rules,
 * so callers need no check for undefined.
 */
function rulesOf(world: World, { policy }: Person, isInternationalTrip: boolean): AirPolicyRules {
  const rules = world.policies.get(policy ?? 0)?.rules
  return (isInternationalTrip ? rules?.PolicyInternational : rules?.PolicyDomestic) ?? {}
}

answer('QelApi.AirTickets.SimpleAir.Search', (request, { world, ok }) =>
  ok({ JobId: startJob(world, askedFor(request)) }),
)

/**
 * Marked as finished, so that a client asking about an expired job stops polling.
 */
const noRows: SegmentPage = {
  IsFinish: true,
  PageCount: 0,
  Segments: [],
  AllAirlines: [],
  AllDepatureAirports: [],
  AllArrivalAirports: [],
  AllAircraftLabels: [],
  AllAgencies: [],
  policy: [],
}

/**
 * Keeps the order of first appearance. Objects count as equal by identity alone, so airports fold
 * together when the rows share the same airport object.
 */
const distinct = <T>(values: T[]): T[] => [...new Set(values)]

/** What the filters can choose among: of all rows, not only the wanted ones. */
function choicesOf(rows: Row[]) {
  // Both flights of a connection count for airlines and aircraft, but airports are taken from the
  // ends of the journey, so a transfer airport is not offered as a choice.
  const flights = rows.flatMap(({ journey }) => [...journey])
  return {
    AllAirlines: distinct(flights.map(({ airline }) => airline)).map((Code) => ({ Code, Name: airlineName(Code) })),
    AllDepatureAirports: distinct(rows.map(({ journey }) => journey[0].from)).map(({ code, name, city }) => ({
      Code: code,
      CName: nameInCity(name, city),
    })),
    AllArrivalAirports: distinct(rows.map(({ journey }) => lastOf(journey).to)).map(({ code, name, city }) => ({
      Code: code,
      CName: nameInCity(name, city),
    })),
    AllAircraftLabels: distinct(flights.map(({ aircraft }) => aircraftLabel(aircraft))),
    AllAgencies: distinct(rows.map(({ fare }) => fare.agency)),
  }
}

answer('QelApi.AirTickets.SimpleAir.GetSegments', (query, { world, caller, ok }) => {
  const job = findJob<FlightQuestion>(world, query.JobId)
  if (!job) return ok({ ...noRows, SearchMsg: '查询结果已过期，请重新搜索' })
  const { question } = job
  // Flights already fixed in the question come before those of the request, as the codes must
  // follow the order of the legs.
  const chosen = readTrip([...question.chosen, ...query.SelectedSegmentCodes])
  if (!chosen) return refuse('所选航班已变动，请重新选择', 'unknown SelectedSegmentCodes')
  // Counted after the checks above, so a refused request does not bring the job nearer to its end.
  job.polls += 1
  // One far city takes its time, so that waiting can be seen.
  const needed = question.legs.some(({ to }) => to.code === 'URC') ? 10 : 3
  const rows = rowsOf(question, chosen, world.now)
  const wanted = sortRows(filterRows(rows, query), query)
  // Of three polls, the first shows the rows at places 0, 3 and 6, the second adds 1, 4 and 7, and
  // the third finishes with all of them.
  const isFinished = job.polls >= needed
  // A running job shows what it has found so far.
  const found = isFinished ? wanted : wanted.filter((_, place) => place % needed < job.polls)
  // Page numbers count from 1: page 3 of 20 rows starts at 40. A running job has no stable pages
  // yet and stays on the first.
  const start = isFinished ? (query.PageNum - 1) * query.PageSize : 0
  // The choices are built from the unfiltered rows, so choosing one airline does not remove the
  // others from the list. In a side-by-side search a row with a total of 970 goes out with a base
  // price of 970 and tax 0.
  return ok({
    IsFinish: isFinished,
    PageCount: isFinished ? Math.ceil(wanted.length / query.PageSize) : 0,
    Segments: found
      .slice(start, start + query.PageSize)
      .map(({ journey, fare, more }) => toSegment(journey, fare, more))
      .map((row) => (question.isSideBySide ? { ...row, BasePrice: row.TotalPrice, Tax: 0 } : row)),
    ...choicesOf(rows),
    policy: listRules(rulesFor(world, question, caller)),
  })
})

/**
 * One full flight is enough to rule out the whole trip, connections included.
 */
const isFull = (trip: Journey[]) => trip.flat().some(({ fate }) => fate === 'full')

answer('QelApi.AirTickets.SimpleAir.GetCabinPrices', (request, { world, caller, ok }) => {
  if (!request.JobId) return refuse('航班信息已过期，请重新搜索')
  const job = findJob<FlightQuestion>(world, request.JobId)
  const question = job?.question
  const trip = question && readTrip([...question.chosen, ...request.SelectedSegmentCodes])
  // An expired job or unknown code is reported before a full flight, and both come back as a
  // normal reply with a message and no fares.
  const said = !trip ? '航班信息已过期，请重新搜索' : isFull(trip) ? '该航班已售完，请选择其他航班' : undefined
  if (!question || !trip || said) return ok({ PageCount: 0, CabinPrices: [], SearchMsg: said })

  const rules = rulesFor(world, question, caller)
  // The rivals are the flights for the last chosen leg, given the legs before it. For a first leg
  // nothing is fixed, and all its flights compete.
  const rivals = rowsOf(question, trip.slice(0, -1), world.now).map(({ journey }) => journey)
  const fares = faresFor(question, trip, world.now)
  // The reversal serves a descending price order; any other order leaves the fares as they were
  // built.
  if (request.OrderBy === 'Price' && request.IsDes) fares.reverse()
  // A size of 0 is replaced as well, which keeps the page count below from dividing by zero.
  const pageSize = request.PageSize || PAGE_SIZE
  return ok({
    PageCount: Math.ceil(fares.length / pageSize),
    CabinPrices: fares
      .slice((request.PageNum - 1) * pageSize, request.PageNum * pageSize)
      .map((fare) => offerOf(fare, rules, rivals, world.now, question.oldTicket)),
  })
})

/** A fare with what it breaks; where a ticket is changed, with what that costs. */
const offerOf = (
  fare: Fare,
  rules: AirPolicyRules,
  rivals: readonly Journey[],
  now: number,
  oldTicket: FlightQuestion['oldTicket'],
) => ({
  ...toCabinPrice(fare, breachesOf(rules, fare, rivals, now), Boolean(rules.BookingYcabin) && fare.option === 'Y'),
  ...(oldTicket && { ...changeCost(fare, oldTicket), FQKey: changeKey(fare, oldTicket) }),
})

answer('QelApi.AirTickets.SimpleAir.CheckMinPricePolicy', (request, { world, caller, ok }) => {
  const question = findJob<FlightQuestion>(world, request.JobId)?.question
  // A fare key wins over segment codes, as it names the exact fare. With codes alone, the flight's
  // first fare sets the price to beat.
  const asked = request.FQKey ? readFare(request.FQKey) : undefined
  const trip = asked?.trip ?? readTrip(request.SelectedSegmentCodes ?? [])
  const [chosen] = trip ?? []
  if (!question || !chosen) return refuse('航班信息已过期，请重新搜索')
  const price = (asked ?? faresFor(question, [chosen], world.now)[0])?.adult.base ?? 0
  // Just the first leg is compared, with nothing chosen before it, even when the job covers more
  // legs.
  const rivals = rowsOf({ ...question, legs: question.legs.slice(0, 1) }, [], world.now).map(({ journey }) => journey)
  // The booker's rules, whoever travels.
  const rules = rulesOf(world, caller, false)
  const { flights, breaches } = cheaperFlights(rules, chosen, price, rivals, world.now)
  // A flight without any fare falls out here, so each suggestion can be booked with the price
  // shown.
  const offers = flights.flatMap((journey) => faresFor(question, [journey], world.now)[0] ?? [])
  return ok({
    Segments: offers.flatMap((fare) => fare.trip.map((journey) => toSegment(journey, fare))),
    RecommendPirces: offers.map((fare) => offerOf(fare, rules, rivals, world.now, question.oldTicket)),
    BreachPolicies: breaches,
  })
})

answer('QelApi.AirTickets.Shopping.VerifyPriceServing', ({ FQKey }, { world, ok }) => {
  const fare = readFare(FQKey)
  if (!fare) return refuse('该舱位已失效，请重新选择', `unknown FQKey ${FQKey}`)
  if (isExpired(fare, world.now)) return refuse('价格已过期，请重新查询', 'the fare is older than 30 minutes')
  // On trips abroad the reply itself says which flight has no seats left.
  const isGone = fare.trip.flat().some(({ fate }) => fate === 'gone' || fate === 'full')
  if (isGone && !isInternational(fare.trip)) return refuse('该舱位已售完，请重新选择')
  // The fare is priced again at this moment, so the reply may cost more than the list did.
  return ok(toVerifiedPrice(verify(fare, world.now)))
})

answer('QelApi.AirTickets.Shopping.GetFareRuleDetailServing', ({ Airline, Cabins }, { ok }) =>
  ok({ Cabins: Cabins.map(({ Cabin, AdultBasePrice }) => ruleOf(airlineName(Airline), Cabin, AdultBasePrice)) }),
)

answer('QelApi.AirTickets.GetFareRule', ({ ABFareIds }, { ok }) => ok({ Rules: ABFareIds.map(internationalRule) }))

/**
 * One question for each way of the order line that the request names, in the ticket's order. Trips abroad post each flight
 * of a connection apart, and it is changed as a whole.
 */
function changesOf(world: World, request: ReshopRequest): [FlightQuestion, ...FlightQuestion[]] {
  const id = request.Segments[0]?.Legs[0]?.FlightID
  // The first leg's flight id is tried as the order line, then the booking number. If neither is
  // known, the way list stays empty and the refusal at the end answers.
  const found = world.findLine(id) ?? world.findLine(request.PNRNumber)
  const flown = found?.line.flight?.segments ?? []
  const ways = distinct(flown.map(({ direction }) => direction))
  // A way is recognised by the airport its first flight leaves from, which is how a request naming
  // just the return is matched to the return.
  const postedFor = (way: number) => {
    const from = flown.find(({ direction }) => direction === way)?.from
    return request.Segments.find(({ Legs }) => Legs[0]?.Departure === from)
  }
  const [first, ...others] = ways.flatMap((way, place) => {
    const flights = flown.filter(({ direction }) => direction === way)
    const posted = postedFor(way)
    const old = posted?.Legs[0]
    if (!found || !old) return []
    // A connection becomes one leg from its first departure to its last arrival; the transfer
    // airport is free to change.
    const [from, to] = [findAirport(old.Departure), findAirport(flights.at(-1)?.to ?? '')]
    const leg = readLeg(from?.city.code ?? '', to?.city.code ?? '', posted.ChangeDepartureDate ?? old.DepartureDate)
    // For type A every way named in the request is valued together: with both ways posted each
    // question carries 0 and 1, with the return alone just 1. For other types each way is valued
    // by itself.
    const changed = request.Type === 'A' ? ways.flatMap((each, index) => (postedFor(each) ? index : [])) : [place]
    return changeOf(request, { ...found, changed }, old, leg)
  })
  return first ? [first, ...others] : refuse('未找到原客票', `no such flight in the order line ${id}`)
}

function changeOf(
  request: ReshopRequest,
  { order, line, changed }: { order: Order; line: Line; changed: number[] },
  first: ReshopRequest['Segments'][number]['Legs'][number],
  leg: FlightQuestion['legs'][number],
): FlightQuestion {
  // A ticket is changed to flights of its own airline, as long as it has some.
  const isServed = flightsOn(leg.from, leg.to, leg.day).some(({ airline }) => airline === first.Airline)
  // An adult's fare represents the line; a line without one, such as a child's own ticket, uses
  // its first fare.
  const type = (line.fares.find((fare) => fare.type === 'ADT') ?? line.fares[0])?.type ?? 'ADT'
  // The old ticket's base is the worth of the changed ways alone, turned from stored hundredths
  // into whole units, and new fares are compared with it. If no worth is found it counts as 0.
  return {
    legs: [leg],
    isDirectOnly: Boolean(request.OnlyDirectFlight),
    cabin: null,
    airlines: isServed ? [first.Airline] : [],
    isOnBusiness: true,
    traveller: request.User?.UserCode ?? null,
    chosen: [],
    oldTicket: {
      letter: first.Cabin,
      base: yuan(ticketWorth(order, line, type, changed)?.ticket ?? 0),
      off: readAirportTime(first.DepartureDate, first.Departure),
      isInvoluntary: request.IsInvoluntary,
    },
  }
}

// Starts a job for the first changed way alone; its flights and fares are then fetched with the
// same calls as for a search.
answer('QelApi.AirTickets.SimpleAir.SimpleAirReshop', (request, { world, ok }) =>
  ok({ JobId: startJob(world, changesOf(world, request)[0]) }),
)

// Replies at once, without a job: each changed way is searched here, and every flight comes with
// all its fares and what the change costs.
answer('TicketAir.Shopping.airReShop', (request, { world, caller, ok }) =>
  ok({
    airSummary: changesOf(world, request).flatMap((question) => {
      const rules = rulesFor(world, question, caller)
      const rows = rowsOf(question, [], world.now)
      // Taken before full flights are filtered out, so these still count as rivals in the policy
      // check.
      const rivals = rows.map(({ journey }) => journey)
      const offer = (fare: Fare) => offerOf(fare, rules, rivals, world.now, question.oldTicket)
      return rows
        .filter(({ journey }) => !isFull([journey]))
        .map(({ journey, fare }) =>
          toReshopFlight(toSegment(journey, fare), faresFor(question, [journey], world.now).map(offer)),
        )
    }),
  }),
)

// The key is the one that replaced the ordinary fare key when the offer was made for an old
// ticket; the cost is read back from it.
answer('QelApi.OpenAPI.Shopping.VerifyAirReshopServing', ({ ChangeFQKey }, { ok }) => {
  const cost = readChange(ChangeFQKey)
  return cost ? ok({ ChangeFQKey, Details: [cost] }) : refuse('获取改签费失败', `no change in the key ${ChangeFQKey}`)
})

answer('TicketAir.Shopping.searchQelRTGo', (request, { world, ok }) => {
  // Dates, departures and arrivals are parallel lists, matched by position, one entry for each
  // leg.
  const question: FlightQuestion = {
    legs: request.departureDates.map((day, leg) =>
      readLeg(request.departures[leg]?.cityCode ?? '', request.arrivals[leg]?.cityCode ?? '', day),
    ),
    isDirectOnly: request.onlyDirectFlight,
    cabin: null,
    airlines: [],
    isOnBusiness: !request.isPrivate,
    traveller: request.clientCode ?? null,
    chosen: [],
    isSideBySide: true,
  }
  const JobId = startJob(world, question)
  // The session is the job itself, so the search for the way back can find the question by it.
  return ok({ SessionId: JobId, JobId })
})

answer('TicketAir.Shopping.searchQelRTBack', ({ SessionId, GoSegmentCode }, { world, ok }) => {
  const job = findJob<FlightQuestion>(world, SessionId)
  if (!job) return ok({ Status: 2 })
  if (!GoSegmentCode) return ok({ Status: 1, Msg: '请先选择去程航班' })
  // The way back gets a job of its own with the outward flight fixed in a copy of the question.
  // The first job stays unchanged, so another outward flight can still be picked under the same
  // session.
  return ok({ Status: 0, JobId: startJob(world, { ...job.question, chosen: [GoSegmentCode] }) })
})

answer('QelApi.AirTickets.Shopping.AirwaysCustomerRuleGetByCarrierCode', ({ CarrierCode }, { ok }) =>
  ok({ CustomerRules: customerRules(airlineName(CarrierCode)) }),
)

answer('QelApi.AirTickets.GetSituationList', ({ CityCode, PageSize, PageNo }, { world, ok }) => {
  const city = findCity(CityCode)
  const notices = city ? noticesFor(city, world.now) : []
  // Pages count from 0 here, unlike the flight and fare lists: page 1 of 5 covers places 5 to 9.
  // An unknown city gives an empty page, not a refusal.
  const Situations = notices.slice(PageNo * PageSize, (PageNo + 1) * PageSize)
  return ok({ Situations, Result: { Situations } })
})

function flightsOf(key: string) {
  const fare = readFare(key)
  // All journeys are flattened into one list, so each flight of a connection counts as a leg of
  // its own.
  return fare ? { fare, flights: fare.trip.flat() } : refuse('航班信息已失效，请重新选择', `unknown FQKey ${key}`)
}

answer('QelApi.OpenAPI.Shopping.ServiceListServing', ({ FQKey, Passengers }, { ok }) => {
  const { flights } = flightsOf(FQKey)
  // Services and segments take their ids from the same position in the flat list: the second
  // flight is L2 in both, which is how a client joins them.
  const legId = (leg: number) => `L${leg + 1}`
  return ok({
    Passengers: Passengers.map((passenger) => ({
      ...passenger,
      ServiceList: flights.flatMap((flight, leg) => extrasOf(flight, legId(leg))),
    })),
    Segments: flights.map(({ from, to }, leg) => ({
      Legs: [{ LegID: legId(leg), DepartureName: from.city.name, ArrivalName: to.city.name }],
    })),
  })
})

answer('QelApi.OpenAPI.Shopping.SeatMapsServing', ({ FQKey }, { ok }) => {
  const { fare, flights } = flightsOf(FQKey)
  return ok({
    Segments: flights.map((flight) => ({
      Legs: [
        {
          DepartureName: flight.from.city.name,
          ArrivalName: flight.to.city.name,
          SeatMap: { CabinCompartments: seatMapOf(flight, 'CF'.includes(fare.cabin)) },
        },
      ],
    })),
  })
})
