import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { currentPage, navigateTo, redirectTo } from '~/platform/navigation'
import { readApplication, travellersOf, tripsOf } from '~/services/applications/applications'
import { bookingPage, journeyType } from '~/services/applications/bookingTripByDefault'
import type { RequestNote } from '~/services/methods/applications'
import { groupNames, type JourneyCode, type TripRow, tripRows } from './tripRows'

const isCode = (code = ''): code is JourneyCode => code in groupNames

/** The journeys of one kind that an application has: each leads to its search. */
export class SelectTrip {
  readonly code: JourneyCode | undefined
  note?: RequestNote = undefined
  /** Why it could not be read. */
  message = ''
  readonly #id: string

  constructor({ requestNoteID = '', code } = currentPage().query) {
    this.#id = requestNoteID
    this.code = isCode(code) ? code : undefined
    makeAutoObservable(this, { code: false, note: observableRef }, { autoBind: true })
  }

  get rows(): TripRow[] {
    const { note, code } = this
    return note && code ? tripRows(note.RequestNoteJourneys, code, note) : []
  }

  async load(): Promise<void> {
    this.message = ''
    const reply = await readApplication({ ID: this.#id })
    runInAction(() => {
      if (reply.ok) this.note = reply.value.RequestNote
      else this.message = reply.message
    })
  }

  /** Books for all who make the journey's first trip. */
  book({ journey }: TripRow): void {
    const { note, code } = this
    if (!note || !code) return
    const [trip] = tripsOf(journey.JourneyContent)
    const open = code === 'Air' ? redirectTo : navigateTo
    const travellers = trip ? travellersOf(trip, note) : []
    open({ url: bookingPage(journeyType(code), note, journey, travellers) })
  }
}
