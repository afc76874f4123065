/*
 * Holds the state behind choosing a journey to book: the application and the kind of journey come
 * from the page's query, the rows are derived from both, and booking a row opens the matching
 * search page.
 */
import { makeAutoObservable } from 'mobx'
import { currentPage, navigateTo, redirectTo } from '~/platform/navigation'
import { readApplication, travellersOf, tripsOf } from '~/services/applications/applications'
import { bookingPage, journeyType } from '~/services/applications/bookingTripByDefault'
import { Asked } from '~/services/core/async/Asked'
import { mapReply } from '~/services/core/backend/reply'
import { groupNames, type JourneyCode, type TripRow, tripRows } from './tripRows'

/**
 * A missing code counts as an empty string, so the lookup needs no check of its own.
 */
const isCode = (code = ''): code is JourneyCode => code in groupNames

/** The journeys of one kind that an application has: each leads to its search. */
export class SelectTrip {
  readonly code: JourneyCode | undefined
  readonly note

  constructor({ requestNoteID = '', code } = currentPage().query) {
    this.note = new Asked(async () =>
      mapReply(await readApplication({ ID: requestNoteID }), ({ RequestNote }) => RequestNote),
    )
    this.code = isCode(code) ? code : undefined
    makeAutoObservable(this, { code: false, note: false }, { autoBind: true })
  }

  /**
   * Empty until the application has been read, and also for an unknown code.
   */
  get rows(): TripRow[] {
    const { code } = this
    const note = this.note.value
    return note && code ? tripRows(note.RequestNoteJourneys, code, note) : []
  }

  /** Opens the search for a journey, for all who make its first trip. */
  book({ journey }: TripRow): void {
    const { code } = this
    const note = this.note.value
    if (!note || !code) return
    const [trip] = tripsOf(journey.JourneyContent)
    // A flight search takes the place of this page, while other searches open on top, so going
    // back returns here.
    const open = code === 'Air' ? redirectTo : navigateTo
    const travellers = trip ? travellersOf(trip, note) : []
    open({ url: bookingPage(journeyType(code), note, journey, travellers) })
  }
}
