import { makeAutoObservable, observableRef } from 'mobx'
import { travellersOf } from '~/services/applications/applications'
import type { AccompanyingPerson, JourneyTrip, RequestNote } from '~/services/methods/applications'

type Note = Pick<RequestNote, 'Participants'>

/** Those who make a trip of an application, and for whom of them it is to be booked: people under one travel policy. */
export class TripTravellers {
  readonly people: readonly AccompanyingPerson[]
  ticked: readonly AccompanyingPerson[] = []
  readonly #participants: Note['Participants']

  constructor(trip: JourneyTrip, note: Note) {
    this.people = travellersOf(trip, note)
    this.#participants = note.Participants ?? []
    makeAutoObservable(this, { people: false, ticked: observableRef }, { autoBind: true })
  }

  /** Those for whom the trip is booked. A single traveller needs no tick. */
  get booked(): readonly AccompanyingPerson[] {
    return this.people.length === 1 ? this.people : this.people.filter((person) => this.ticked.includes(person))
  }

  canTick(person: AccompanyingPerson): boolean {
    const policy = this.#policyOf(person)
    const others = this.ticked.filter((each) => each !== person).map((each) => this.#policyOf(each))
    return others.every((other) => other === undefined || policy === undefined || other === policy)
  }

  toggle(person: AccompanyingPerson): void {
    if (this.ticked.includes(person)) this.ticked = this.ticked.filter((each) => each !== person)
    else if (this.canTick(person)) this.ticked = [...this.ticked, person]
  }

  #policyOf({ PersonCode, PolicyID }: AccompanyingPerson): number | null | undefined {
    return PolicyID ?? this.#participants.find(({ StaffCode }) => StaffCode === PersonCode)?.PolicyID
  }
}

const known = new WeakMap<JourneyTrip, TripTravellers>()

/** Every view of the same application shows the same ticks. */
export function tripTravellers(trip: JourneyTrip, note: Note): TripTravellers {
  const travellers = known.get(trip) ?? new TripTravellers(trip, note)
  known.set(trip, travellers)
  return travellers
}
