/*
 * Chooses flights, trains, rooms, rides and tours from the generated offers and turns them into
 * order lines for seeding. Each public method narrows the offers to plausible ones, lets hashPick
 * choose where several remain, and hands the choice to the matching builder in posted. For flights
 * and hotels the traveller's policy is checked on the way, and breaches end up in the line's
 * ticket details. Days are counted from a fixed today, while offers are priced at the world's
 * current time.
 */
import type { ProductSalesOrder } from '~/services/methods/salesOrderRequest'
import { findTour, leadingUnit, type Tour } from '../data/tours'
import { type Fare, faresOf, isInternational, lowestPrice } from '../offers/fares'
import * as flightPolicy from '../offers/flightPolicy'
import * as hotelPolicy from '../offers/hotelPolicy'
import { averageOf, hotelsOf, ratesOf } from '../offers/hotels'
import { connections, directJourneys, type Journey } from '../offers/journeys'
import { type City, findCity } from '../offers/places'
import { freeDayFrom, priceOn } from '../offers/tours'
import { type TrainOffer, trainsBetween, transfersBetween } from '../offers/trains'
import type { Time } from '../values/clock'
import { chinaDay, dayStart, HOUR, readTime } from '../values/clock'
import { hashPick } from '../values/hash'
import type { Person, World } from '../world/World'
import { flight, hotel, type LineOptions, ride, train, travel } from './posted'

/** A day, counted from today, and the codes of two cities. */
export type Leg = [day: number, from: string, to: string]

export interface Wish extends LineOptions {
  /** Why the traveller takes something dear; it counts where the policy has a rule against it. */
  reason?: string
}

/**
 * An unknown code stops the seeding at once, with the code in the message.
 */
function city(code: string): City {
  const found = findCity(code)
  if (!found) throw new Error(`No city ${code}`)
  return found
}

/** The cheapest seat by day. */
const withSeat = (offer: TrainOffer) =>
  offer.seats.filter(({ code }) => code === 'rz2' || code === 'yz').map((seat) => ({ offer, seat }))

/** Trains whose number ends in 9 never get a seat. */
const isGood = ({ train, off }: TrainOffer) => !train.code.endsWith('9') && off - dayStart(off) >= 7 * HOUR

/** What somebody picks from the offers that a search would show at this moment, ready to be booked. */
export class Picks {
  readonly #world: World
  readonly #traveller: Person
  readonly #today: Time

  /**
   * Passing today separately lets a pick run at an earlier world time while its day numbers still
   * count from the present.
   */
  constructor(world: World, traveller: Person, today = world.now) {
    this.#world = world
    this.#traveller = traveller
    this.#today = today
  }

  /** The cheapest fare of a flight that is the cheapest of its time; with a reason, of the dearest of the day. */
  fare(legs: Leg[], { reason, isConnection = false }: { reason?: string; isConnection?: boolean } = {}): Fare {
    const { now } = this.#world
    const trip = legs.map((leg) => {
      // Sorted with the dearest first, so that the first entry is the one taken when there is a
      // reason.
      const priced = this.#journeys(leg, isConnection)
        .map((journey) => ({ journey, price: lowestPrice(journey, now) }))
        .sort((one, other) => other.price - one.price)
      const isNear = ([one]: Journey, [other]: Journey) => Math.abs(one.off - other.off) <= 2 * HOUR
      // A flight stays unless a cheaper one leaves within two hours of it. Of 08:00 at 500, 09:30
      // at 400 and 14:00 at 700, the last two stay.
      const cheap = priced.filter(
        ({ journey, price }) => !priced.some((rival) => rival.price < price && isNear(rival.journey, journey)),
      )
      return hashPick(reason ? priced.slice(0, 1) : cheap, this.#traveller.userCode, ...leg).journey
    })
    return hashPick(faresOf(trip, now).slice(0, 1))
  }

  flight(legs: [Leg, ...Leg[]], wish: Wish & { adults?: number; children?: number; isConnection?: boolean } = {}) {
    const { now } = this.#world
    const fare = this.fare(legs, wish)
    const { PolicyDomestic = {}, PolicyInternational = {} } = this.#rules(wish)
    const rules = isInternational(fare.trip) ? PolicyInternational : PolicyDomestic
    const [first] = fare.trip
    // The comparison with cheaper flights is made only when a reason is given, and only for the
    // first leg, against that day's direct flights. The other rules are checked in either case.
    const dearer =
      wish.reason && first
        ? flightPolicy.cheaperFlights(rules, first, fare.adult.base, this.#journeys(legs[0]), now).breaches
        : []
    const broken = [...dearer, ...flightPolicy.breachesOf(rules, fare, [], now)].map(({ Name }) => Name)
    return flight(this.#world, fare, this.#options(wish, broken))
  }

  train([day, from, to]: Leg, wish: Wish & { adults?: number; grabbing?: boolean; isTransfer?: boolean } = {}) {
    const question = [city(from).name, city(to).name, this.#day(day), this.#world.now] as const
    // Direct trains are ordered by travelling time, whereas transfers keep the order in which they
    // were found.
    const ways = wish.isTransfer
      ? transfersBetween(...question).map(({ first, second }) => [first, second])
      : trainsBetween(...question)
          .sort((one, other) => one.on - one.off - (other.on - other.off))
          .map((offer) => [offer])
    // Every train of a way must be good, so one bad half rules out a transfer. The pick is then
    // made from the first two.
    const quickest = ways.filter((way) => way.every(isGood)).slice(0, 2)
    // Each train of the way adds its own entry with its seat, so a transfer gives entries for both
    // trains.
    return train(hashPick(quickest, day, from, to).flatMap(withSeat), this.#options(wish))
  }

  /** One of the better rooms that keep the policy; with a reason, the cheapest that does not. */
  hotel(day: number, nights: number, place: string, wish: Wish & { guests?: string[] } = {}) {
    const { guests = [this.#traveller.name] } = wish
    // Each guest gets a room, so two names mean two rooms.
    const stay = { in: this.#day(day), out: this.#day(day + nights), rooms: guests.length }
    const rates = hotelsOf(city(place))
      .flatMap((each) => ratesOf(each, stay, this.#world.now).slice(0, 2))
      .sort((one, other) => averageOf(one) - averageOf(other))
      .map((rate) => ({ rate, broken: hotelPolicy.breachesOf(this.#rules(wish), rate).violations }))
    // The rates are already sorted by average price, so this keeps at most the twelve cheapest
    // that break no rule.
    const fitting = rates.filter(({ broken }) => broken.length === 0).slice(0, 12)
    const dear = wish.reason ? rates.find(({ broken }) => broken.length > 0) : undefined
    // Where no rate keeps the policy, the cheapest one is taken with its breaches, so a strict
    // policy still yields a booking.
    const { rate, broken } = dear ?? hashPick(fitting.length > 0 ? fitting : rates.slice(0, 1), day, place)
    const reasons = broken.map(({ ViolationReason }) => ViolationReason)
    return hotel(rate, guests, this.#options(wish, reasons))
  }

  ride(places: [from: string, to: string], price: number, wish: Wish = {}): ProductSalesOrder {
    return ride(this.#world, places, price, this.#options(wish))
  }

  travel(day: number, product: string): ProductSalesOrder {
    const tour = findTour(product) as Tour
    // The wished day is only the earliest: the tour moves to a day that freeDayFrom finds, and the
    // price is taken for that same day.
    const free = freeDayFrom(tour, dayStart(this.#today, day))
    return travel(readTime(free), product, priceOn(tour, leadingUnit(tour), free), { isPrivate: true })
  }

  #day(days: number): string {
    return chinaDay(dayStart(this.#today, days))
  }

  #journeys([day, from, to]: Leg, isConnection = false): Journey[] {
    const journeys = (isConnection ? connections : directJourneys)(city(from), city(to), this.#day(day))
    // Only the first flight of a journey is tested, and one that carries a fate is not offered for
    // picking.
    return journeys.filter(([{ fate }]) => !fate)
  }

  #rules({ isPrivate }: Wish) {
    // Private trips and travellers without a known policy get an empty rule set, so the callers
    // can read rules without testing for undefined.
    return (!isPrivate && this.#world.policies.get(this.#traveller.policy ?? 0)?.rules) || {}
  }

  #options<T extends Wish>(wish: T, broken: string[] = []): T {
    // A private wish goes through unchanged, without policy or cost centre.
    if (wish.isPrivate) return wish
    const { policy, costCentre } = this.#traveller
    // These fields are added only when something is broken. The default reason covers breaches
    // that the wish did not ask for.
    const breach = { IsContrPolicy: true, ContrReason: wish.reason ?? '客户指定行程', ContrContent: broken.join('；') }
    const ticket = {
      TravelPolicyID: policy,
      CostCenterID: costCentre,
      CostCenterInfo: this.#world.costCentres.get(costCentre)?.name,
      ...(broken.length > 0 && breach),
    }
    return { ...wish, ticket }
  }
}
