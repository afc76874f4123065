import { makeAutoObservable, observableRef } from 'mobx'
import { tripsOf } from '~/services/applications/applications'
import { type JourneyType, journeyType } from '~/services/applications/bookingTripByDefault'
import { RecordAction } from '~/services/codes/recordActions'
import type {
  CarTrip,
  JourneyContent,
  JourneyTrip,
  RequestNote,
  RequestNoteJourney,
  RouteTrip,
  StayTrip,
} from '~/services/methods/applications'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { citiesOf, fitsForm, newContent, turned, type UsageCity, usageCities, withTrips } from './journeyContents'

/** What the journeys take over from their application. */
export interface Frame extends Pick<RequestNote, 'StartDate' | 'EndDate' | 'Participants'> {
  /** The user has changed the application's days, or its travellers, since it was read. */
  isPeriodNew: boolean
  areTravellersNew: boolean
}

const companions = (participants: RequestNote['Participants']): string =>
  JSON.stringify(
    participants.map(({ UserCode, StaffCode, UserName }) => ({
      AccountCode: UserCode,
      PersonCode: StaffCode,
      FullName: UserName,
    })),
  )

let count = 0

/** A journey in the form: a new one, or one that the application already has. */
export class JourneyForm {
  readonly key = ++count
  readonly stored?: RequestNoteJourney
  content: JourneyContent

  constructor(stored?: RequestNoteJourney) {
    this.stored = stored
    this.content = stored?.JourneyContent ?? newContent('Air')
    makeAutoObservable(this, { stored: false, content: observableRef }, { autoBind: true })
  }

  /**
   * Whether the form has a field for all that the journey says. Other journeys are shown, and sent back as they are.
   */
  get isEditable(): boolean {
    return fitsForm(this.content)
  }

  /**
   * Whether the user has left a stored journey as it was. It may lack what the form asks for, since it was made
   * elsewhere.
   */
  get isUntouched(): boolean {
    return this.content === this.stored?.JourneyContent
  }

  get type(): JourneyType {
    return journeyType(this.content.Type)
  }

  get route(): RouteTrip | undefined {
    return (this.content.Air ?? this.content.Train)?.Trips?.[0]
  }

  get stay(): StayTrip | undefined {
    return this.content.Hotel?.Trips?.[0]
  }

  get ride(): CarTrip | undefined {
    return this.content.Other?.Trips?.[0]
  }

  get isReturn(): boolean {
    return tripsOf(this.content).length > 1
  }

  /** Whether the journey ends where it begins, which no search would take. */
  get isCircular(): boolean {
    const { DepartureCode, ArrivalCode } = this.route ?? {}
    return !this.isUntouched && Boolean(ArrivalCode) && ArrivalCode === DepartureCode
  }

  get cities(): UsageCity[] {
    return this.ride ? citiesOf(this.ride) : []
  }

  setType(type: JourneyType, position?: DestinationCity): void {
    if (type !== this.type) this.content = newContent(type, position)
  }

  setReturn(isReturn: boolean): void {
    const { route } = this
    if (!route) return
    this.content = {
      ...withTrips(this.content, isReturn ? [route, turned(route)] : [route]),
      TripType: isReturn ? 1 : 0,
    }
  }

  changeRoute(fields: Partial<RouteTrip>): void {
    const [, back] = this.content.Air?.Trips ?? []
    const route = { ...(this.route as RouteTrip), ...fields }
    this.content = withTrips(this.content, back ? [route, turned(route, back)] : [route])
  }

  setStay({ cityCode, cityName }: DestinationCity): void {
    const stay = { ...(this.stay as StayTrip), DistrictCode: cityCode, DistrictName: cityName, RegionName: undefined }
    this.content = withTrips(this.content, [stay])
  }

  changeRide(fields: Partial<CarTrip>): void {
    this.content = withTrips(this.content, [{ ...(this.ride as CarTrip), ...fields }])
  }

  addCity(city: DestinationCity): void {
    this.changeRide(usageCities([...this.cities, city]))
  }

  removeCity(index: number): void {
    this.changeRide(usageCities(this.cities.filter((_, each) => each !== index)))
  }

  /**
   * The journey as it is sent. A stored one keeps days and travellers of its own until those of the application change.
   */
  complete({ StartDate, EndDate, Participants, isPeriodNew, areTravellersNew }: Frame): RequestNoteJourney {
    const { stored, content } = this
    const isSame = this.isUntouched && !isPeriodNew && !areTravellersNew
    if (stored && (isSame || !this.isEditable)) return { ...stored, Action: RecordAction.Keep }
    const complete = (trip: JourneyTrip, index: number): JourneyTrip => {
      const hasDays = ('DepartureDate' in trip && trip.DepartureDate) || ('CheckInDate' in trip && trip.CheckInDate)
      const days = { DepartureDate: index === 0 ? StartDate : EndDate, CheckInDate: StartDate, CheckOutDate: EndDate }
      return {
        ...trip,
        ...((isPeriodNew || !hasDays) && days),
        ...((areTravellersNew || !trip.AccompanyingPerson) && { AccompanyingPerson: companions(Participants) }),
      } as JourneyTrip
    }
    return {
      ...stored,
      Action: stored ? 2 : 1,
      JourneyContent: withTrips(content, tripsOf(content).map(complete)),
    }
  }
}
