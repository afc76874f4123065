import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import type { RequestNoteChoice } from '~/components/applications/RequestNoteChoice'
import { showNotice } from '~/platform/dialog'
import { currentPage } from '~/platform/navigation'
import type { convertCondition, RequestNoteCondition } from '~/services/booking/convertCondition'
import { daysLeftOf } from '~/services/booking/daysLeftOf'
import type { PlannedSearch } from '~/services/booking/plannedSearch'
import { hasRight } from '~/services/core/session/permissions'
import type { AccountRecord } from '~/services/methods/account'
import type { RequestNote } from '~/services/methods/applications'
import { type NatureRules, TravelNatureItemStore } from './TravelNatureItemStore'

/** What a product brings to its search. */
export interface SearchProduct extends NatureRules {
  /** The journeys of an application that it books. */
  type: 'Air' | 'Hotel' | 'Train'
  /** What a user is told who may book neither on business nor privately. */
  barredText?: string
}

/** The product's form, which knows whether the trip is private. */
interface NatureForm {
  readonly isPrivate: boolean
  setPrivate(isPrivate: boolean): void
}

// Most searches have nothing to do with applications: that code is fetched by those that have.
export const basisCalls = {
  convertCondition: async (...asked: Parameters<typeof convertCondition>) =>
    (await import('~/services/booking/convertCondition')).convertCondition(...asked),
  showNotice,
}

/** The page was opened for a journey of an application. */
export function isOpenedForJourney(): boolean {
  const { requestNoteID, journeyID } = currentPage().query
  return Boolean(requestNoteID && journeyID)
}

/**
 * What allows and limits a search, whatever the product: the user's rights, an approved application, or an order to
 * change.
 */
export class SearchBasis {
  /** The journey that is booked. */
  journey?: RequestNoteCondition = undefined
  /** What the bookings are tied to: the application of that journey, or one of the older kind. */
  bound?: Pick<RequestNoteCondition, 'BTANr' | 'info' | 'request'> = undefined
  /** The application that bounds the search: that of the journey, or the one under which the order was booked. */
  application?: RequestNote = undefined
  isChange = false
  /** The choice for users who need an application and came without one; a journey chosen there opens the page anew. */
  notes?: RequestNoteChoice = undefined
  readonly product: SearchProduct
  readonly nature: TravelNatureItemStore
  readonly #form: NatureForm
  readonly #use

  constructor(product: SearchProduct, form: NatureForm, use = basisCalls) {
    this.product = product
    this.nature = new TravelNatureItemStore(product.labels ?? ['因公出行', '因私出行'], product.businessRights)
    this.#form = form
    this.#use = use
    makeAutoObservable(
      this,
      {
        product: false,
        nature: false,
        journey: observableRef,
        bound: observableRef,
        application: observableRef,
        notes: observableRef,
      },
      { autoBind: true },
    )
    form.setPrivate(this.nature.isPrivate)
  }

  /** Neither an application nor an order limits the search. */
  get isFree(): boolean {
    return !this.bound && !this.isChange
  }

  /** The trip is on business, and this user needs an approved application for it. */
  get requestNoteMode(): boolean {
    return this.isFree && !this.#form.isPrivate && hasRight('BookingPermission_PublicBingTrip')
  }

  get canEditCities(): boolean {
    return !this.isChange && (this.isFree || !hasRight('BusinessTripOrder_PersonAndTripRedirect'))
  }

  /** The days that are left of the application. */
  get window() {
    return daysLeftOf(this.application)
  }

  /** Why this user may not search at all. Users who can book under an application are asked for one instead. */
  get barred(): string | undefined {
    if (!this.isFree || this.requestNoteMode || this.nature.options.length > 0) return undefined
    return this.product.barredText ?? '抱歉,您没有权限预订该产品，请联系管理人员配置权限'
  }

  /** Why the user cannot search now, whatever was entered. */
  get refusal(): string | undefined {
    return this.barred ?? (this.requestNoteMode ? (this.notes?.refusal ?? '请选择您的出差申请单') : undefined)
  }

  /**
   * Binds the search to what the page was opened for: a trip of an older application, or a journey, which it answers.
   * Where there is none, or none that this product can book, the search stays free, and the user's rights decide whether
   * it needs an application. It throws when code cannot be fetched.
   */
  async open(user: AccountRecord, planned?: PlannedSearch): Promise<RequestNoteCondition | undefined> {
    if (planned) {
      this.#bind({ ...planned, request: planned.store })
      return undefined
    }
    const { requestNoteID = '', journeyID = '' } = currentPage().query
    const found = isOpenedForJourney() ? await this.#use.convertCondition(requestNoteID, journeyID, user) : undefined
    if (found?.content.Type === this.product.type) {
      this.#bind(found, found)
      return found
    }
    if (found) void this.#use.showNotice('您的申请单不支持预订该产品')
    if (hasRight('BookingPermission_PublicBingTrip')) {
      const { RequestNoteChoice } = await import('~/components/applications/RequestNoteChoice')
      runInAction(() => {
        this.notes = new RequestNoteChoice()
      })
    }
    return undefined
  }

  #bind(bound: NonNullable<SearchBasis['bound']>, journey?: RequestNoteCondition): void {
    runInAction(() => {
      this.bound = bound
      this.journey = journey
      this.application = journey?.detail
      this.#form.setPrivate(false)
    })
  }

  /** Turns the search into one for a change: it looks for tickets in place of those of an order. */
  openChange(application?: RequestNote): void {
    this.isChange = true
    this.application = application
  }

  setPrivate(isPrivate: boolean): void {
    this.#form.setPrivate(isPrivate)
  }

  /** An application leads to its own cities only. */
  validateCities(code: string): boolean {
    const allowed = this.bound?.request?.allowedCities
    const isAllowed = !allowed || allowed.some(({ cityCode }) => cityCode === code)
    if (!isAllowed) void this.#use.showNotice('您所选的目的地与申请单行程不符合')
    return isAllowed
  }
}
