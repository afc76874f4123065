/*
 * Turns the flight lines of an order into flat lists of trips, tickets, fees and stops. First
 * lines and their chains of changes and refunds are gathered into journeys, and for each leg of
 * the first ticket the versions covering it are ranked. The final loop builds one trip per shown
 * segment and copies its MergeNr, Level and SegmentNr into the other rows, so these numbers tie
 * the lists together. Two leg numberings are in play, that of the line itself and that of the
 * first ticket; Version.legs translates between them.
 */
import type { LegFee, OrderSections, PassengerTicketNumber, TicketTrip } from '~/services/methods/orderSections'
import { FlightRoute, OrderKind } from '../../../src/services/codes/orderKinds'
import { hasFailed } from '../../../src/services/codes/orderStates'
import type { WithLists } from '../../../src/services/methods/List'
import { table } from '../data/tables'
import { airportTime, cityOfAirport } from '../offers/airports'
import { canCancel, canFollowUp, coveredLegs, followUpsOf } from '../rules/lines'
import { statusName } from '../rules/statuses'
import { chinaTime } from '../values/clock'
import { hashGuid } from '../values/hash'
import { groupBy } from '../values/lists'
import type { Fen } from '../values/money'
import { yuan } from '../values/money'
import type { Line, Order, Segment } from '../world/orders'
import type { World } from '../world/World'

/** A ticket or a follow-up of it: the parallel lines of travellers who fly, change and refund together. */
interface Version {
  /**
   * These lines agree in kind, flights, covered legs and status, because journeysOf groups by
   * them, so lines[0] can answer for all in those points.
   */
  lines: Line[]
  /** The legs of the first ticket that it covers, one for each of its own. */
  legs: number[]
}

const isFlight = (line: Line) => line.flight !== undefined
const directionsOf = (line: Line) => groupBy(line.flight?.segments ?? [], ({ direction }) => String(direction))

/** Every change and refund that goes back to a first line, oldest first, with the legs of the first ticket it covers. */
function chainOf(order: Order, line: Line, legs: number[]): { line: Line; legs: number[] }[] {
  return followUpsOf(order, line)
    .filter((each) => each.kind === OrderKind.Change || each.kind === OrderKind.Refund)
    .flatMap((each) => {
      // coveredLegs answers in the numbering of the line that is followed, so the result is mapped
      // back to the first ticket. A change that took over leg 1 alone has legs [1]; a refund of
      // that change covers its leg 0, and legs[0] gives 1 again.
      const own = coveredLegs(line, each).map((leg) => legs[leg] ?? leg)
      return [{ line: each, legs: own }, ...chainOf(order, each, own)]
    })
    .toSorted((one, other) => one.line.made - other.line.made || one.line.id - other.line.id)
}

/** First lines with the same flights and the same follow-ups make one journey of several travellers. */
function journeysOf(order: Order): Version[][] {
  const members = order.lines
    .filter((line) => isFlight(line) && line.kind === OrderKind.First)
    .map((line) => {
      const legs = directionsOf(line).map((_, leg) => leg)
      return [{ line, legs }, ...chainOf(order, line, legs)]
    })
  const flights = ({ flight }: Line) => flight?.segments.map(({ airline, number, off }) => `${airline}${number}/${off}`)
  // The whole history goes into the key, in order. Two travellers stay together while they change
  // alike; once one of them alone refunds, the chains differ and they become two journeys.
  const groups = groupBy(members, (member) =>
    JSON.stringify(member.map(({ line, legs }) => [line.kind, flights(line), legs, line.status])),
  )
  // Equal keys mean chains of equal length, so they can be joined by position: version 1 collects
  // the second entry of each member. This relies on the sorting in chainOf.
  return groups.map((group) =>
    (group[0] ?? []).map(({ legs }, version) => ({
      legs,
      lines: group.flatMap((member) => member[version]?.line ?? []),
    })),
  )
}

/**
 * The newest version that is open or done has level 1, those it replaces follow. A failed one comes last, so that the
 * ticket is current again, and vanishes once something newer exists.
 */
function levelsOf(versions: Version[], leg: number): Map<Version, number> {
  // Versions arrive oldest first, so reversing puts the newest in front. Ticket, change and failed
  // refund rank as change 1, ticket 2, refund 3. If another change follows that refund, the new
  // change is 1, the old one 2, the ticket 3, and the refund gets no level.
  const covering = versions.filter(({ legs }) => legs.includes(leg)).toReversed()
  const failed = (version: Version) => version.lines[0] !== undefined && hasFailed(version.lines[0].status)
  const standing = covering.filter((version) => !failed(version))
  const newest = covering[0]
  const shown = newest && failed(newest) ? [...standing, newest] : standing
  return new Map((shown.length > 0 ? shown : covering.slice(0, 1)).map((version, index) => [version, index + 1]))
}

/**
 * Rounds to whole minutes before splitting, so the minute part stays below 60: 135 minutes become
 * 2小时15分.
 */
const durationOf = ({ off, on }: Segment) => {
  const minutes = Math.round((on - off) / 60_000)
  return `${Math.floor(minutes / 60)}小时${minutes % 60}分`
}

/** A part of an amount of one traveller: whole legs share it evenly, to the cent. */
const legShare = (amount: Fen, leg: number, legs: number): Fen =>
  leg === 0 ? amount - Math.trunc(amount / legs) * (legs - 1) : Math.trunc(amount / legs)

/**
 * Line data come from the first of the parallel lines, but IsAllowClose asks them all, since one
 * line that can be cancelled is enough.
 */
function toTrip(
  world: World,
  order: Order,
  { lines, parent }: { lines: Line[]; parent: Line | undefined },
  segment: Segment,
  place: Pick<TicketTrip, 'MergeNr' | 'Level' | 'SegmentNr' | 'SegmentQty' | 'FlightTypeID'> & { leg: number },
): TicketTrip {
  const { leg, ...numbers } = place
  const line = lines[0] as Line
  const from = cityOfAirport(segment.from)
  const to = cityOfAirport(segment.to)
  // For a change, the Old fields come from the parent's segment that leaves from the same airport.
  // With no such segment, and for tickets and refunds, they stay undefined.
  const before =
    line.kind === OrderKind.Change ? parent?.flight?.segments.find((each) => each.from === segment.from) : undefined
  // Level 1 is not enough: the line must also still allow a follow-up on this leg, which is given
  // in the line's own numbering.
  const isCurrent = numbers.Level === 1 && canFollowUp(world, order, line, leg)
  return {
    ...numbers,
    PSOID: line.guid,
    ParentID: parent?.guid.toUpperCase() ?? '',
    PSOTypeID: line.kind,
    DirectionSeqNr: segment.place,
    Direction: segment.direction,
    CustomerDocStatusID: line.status,
    CustomerDocStatusCName: statusName(line.status),
    SegmentNrDisplayName: numbers.Level > 1 && !hasFailed(line.status) ? '原航班' : '',
    RouteName: `${from.name}-${to.name}`,
    IsAllowClose: lines.some(canCancel),
    IsChangeAble: isCurrent,
    IsRefundAble: isCurrent,
    IsRefund: line.kind === OrderKind.Refund,
    CreateDate: chinaTime(line.made),
    TakeOffDate: airportTime(segment.off, segment.from),
    ArrivalDate: airportTime(segment.on, segment.to),
    OldTakeOffDate: before && airportTime(before.off, before.from),
    OldDepartureCityName: before && cityOfAirport(before.from).name,
    OldArrivalCityName: before && cityOfAirport(before.to).name,
    DepartureCity: from.code,
    DepartureCityName: from.name,
    DepartureAirport: segment.from,
    DepartureAirportName: from.airport,
    DepartureTerminal: segment.fromTerminal,
    ArrivalCity: to.code,
    ArrivalCityName: to.name,
    ArrivalAirport: segment.to,
    ArrivalAirportName: to.airport,
    ArrivalAirportEName: to.airportEn,
    ArrivalTerminal: segment.toTerminal,
    CarrierAirline: segment.carrier,
    CarrierAirlineName: table('airlines').find(({ code }) => code === segment.carrier)?.name ?? segment.carrier,
    MarketingAirline: segment.airline,
    FlightNr: segment.number,
    AirEquipmentType: segment.aircraft,
    CabinClass: segment.cabinClass,
    CabinCode: segment.cabinCode,
    ElapsedTime: durationOf(segment),
    EI: (parent ?? line).flight?.rule || line.flight?.rule || '',
    RefundOtherFee: 0,
  }
}

const toTickets = (order: Order, lines: Line[], { MergeNr, Level, SegmentNr }: TicketTrip): PassengerTicketNumber[] =>
  lines.flatMap((line) =>
    line.travellers.map((index) => {
      const traveller = order.travellers.find((each) => each.index === index)
      return {
        PSOShortNr: line.number,
        PSOID: line.guid,
        PSOTypeID: line.kind,
        PassengerInfoID: traveller?.guid ?? '',
        TicketDetailID: hashGuid('ticket', line.guid, SegmentNr),
        TicketNrDisplay: ticketNumber(order, line, index),
        PNR: line.locator,
        Level,
        MergeNr,
        Segments: SegmentNr,
        StatusID: line.status,
        GDSCode: line.agency,
        InternalVendorCode: order.company,
        MiddleVendorCode: line.posted.MiddleVendorInfo?.MiddleVendorCode ?? '',
      }
    }),
  )

/** A refund goes by the number of the ticket that it gives back. */
function ticketNumber(order: Order, line: Line, traveller: number): string {
  // Climbs through follows while the line is a refund without a ticket of its own. A refund of a
  // change yields the change's number; a change that has no ticket yet ends the climb with an
  // empty text instead of borrowing the old number.
  const own = line.flight?.tickets.find((ticket) => ticket.traveller === traveller)?.number
  const parent = order.lines.find(({ guid }) => guid === line.follows)
  return own ?? (line.kind === OrderKind.Refund && parent ? ticketNumber(order, parent, traveller) : '')
}

/** A refund gives back the fare that was sold. */
function discountOf(order: Order, line: Line): number {
  // A quoted discount of 0 stands, because ?? goes on to the parent only when there is no value.
  const own = line.posted.PSOQuotePrices?.[0]?.Discount
  const parent = order.lines.find(({ guid }) => guid === line.follows)
  return own ?? (line.kind === OrderKind.Refund && parent ? discountOf(order, parent) : 0)
}

/**
 * Gives one row per passenger type. Amounts are read per traveller from the first fare of the
 * type, and only the quantities are added up over the parallel lines.
 */
function toFees(order: Order, lines: Line[], trip: TicketTrip, leg: number, legs: number, isFirst: boolean): LegFee[] {
  const fares = groupBy(
    lines.flatMap((line) => line.fares.map((fare) => ({ fare, line }))),
    ({ fare }) => fare.type,
  )
  return fares.flatMap((same): LegFee[] => {
    const [first] = same
    if (!first) return []
    const { fare, line } = first
    // The fee of a leg sits on its first segment and the others read 0, so a connecting leg is not
    // counted twice. Of 1001 cents over two legs, leg 0 carries 501 and leg 1 carries 500.
    const part = (amount: Fen) => (isFirst ? yuan(legShare(amount, leg, legs)) : 0)
    const quantity = same.reduce((sum, each) => sum + each.fare.quantity, 0)
    // The refund fee stays out of this total and has its own field. The share is taken before
    // multiplying by the quantity: 1001 cents for two travellers give 1002 and 1000, together
    // 2002.
    const price = fare.ticket + fare.tax + fare.service + fare.changeFee
    return [
      {
        MergeNr: trip.MergeNr,
        Level: trip.Level,
        SegmentNr: trip.SegmentNr,
        FlightTypeID: trip.FlightTypeID,
        PSOTypeID: line.kind,
        PassengerTypeCode: fare.type,
        PassengerQty: quantity,
        TicketPrice: part(fare.ticket),
        Tax: part(fare.tax),
        OtherFee: part(fare.service),
        TicketChangeFee: part(fare.changeFee),
        RefundTicketFee: part(fare.refundFee),
        TotalAmount: isFirst ? yuan(legShare(price, leg, legs) * quantity) : 0,
        VendorTicketPrice: part(fare.ticket),
        VendorTax: part(fare.tax),
        VendorOtherFee: 0,
        Discount: discountOf(order, line),
        CurrencyID: 4,
      },
    ]
  })
}

type FlightSections = WithLists<
  Pick<OrderSections, 'TicketTrip' | 'PassengerTicketNumber' | 'LegFee' | 'TransitDetail'>
>

export function flightSections(world: World, order: Order): FlightSections {
  const sections: FlightSections = { TicketTrip: [], PassengerTicketNumber: [], LegFee: [], TransitDetail: [] }
  for (const [journey, versions] of journeysOf(order).entries()) {
    const first = versions[0]?.lines[0]
    if (!first) continue
    const ticket = directionsOf(first)
    // A segment keeps its number for life; what a change adds to a leg is numbered behind all others.
    const firstNumber = (leg: number) => ticket.slice(0, leg).reduce((sum, segments) => sum + segments.length, 1)
    const count = first.flight?.segments.length ?? 0
    // Ranking goes leg by leg, because a change of the return alone leaves the ticket at level 1
    // for the way out.
    const levels = ticket.map((_, leg) => levelsOf(versions, leg))
    for (const version of versions.toReversed()) {
      const line = version.lines[0]
      const parent = order.lines.find(({ guid }) => guid === line?.follows)
      const directions = line ? directionsOf(line) : []
      for (const [own, segments] of directions.entries()) {
        const leg = version.legs[own] ?? own
        // Without a level the version is a failed one that something newer has followed on this
        // leg, and it gets no rows. The map is keyed by the Version object itself, so versions
        // must not be copied between ranking and lookup.
        const level = levels[leg]?.get(version)
        if (!level) continue
        for (const [index, segment] of segments.entries()) {
          const room = ticket[leg]?.length ?? 1
          // With two segments out and one back, the ticket uses 1, 2 and 3. A change of the return
          // to two segments keeps 3 for the first and gives the second 3 + 1 + 1 * 3 + 1 = 8. The
          // steps of three keep the added numbers of different legs apart as long as a leg has at
          // most four segments.
          const trip = toTrip(world, order, { lines: version.lines, parent }, segment, {
            MergeNr: journey + 1,
            Level: level,
            SegmentNr: index < room ? firstNumber(leg) + index : count + 1 + leg * 3 + index,
            SegmentQty: line?.flight?.segments.length ?? 1,
            FlightTypeID: segments.length > 1 ? FlightRoute.Connecting : FlightRoute.Direct,
            leg: own,
          })
          sections.TicketTrip.push(trip)
          sections.PassengerTicketNumber.push(...toTickets(order, version.lines, trip))
          // The share is counted over the legs of this version: a change of one leg out of two has
          // one direction and carries its whole amount there.
          sections.LegFee.push(...toFees(order, version.lines, trip, own, directions.length, index === 0))
          for (const stop of segment.stops) {
            const { MergeNr, Level, SegmentNr } = trip
            sections.TransitDetail.push({ MergeNr, Level, SegmentNr, ArrivalAirport: cityOfAirport(stop).airport })
          }
        }
      }
    }
  }
  return sections
}
