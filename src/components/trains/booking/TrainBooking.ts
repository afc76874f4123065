/*
 * Adapts the chosen train and the user's record to the interfaces of the shared booking cards. The
 * getters derive form values, price lines and the policy verdict from `filter`. The writers
 * translate form values back and all end in `change`, which replaces `filter` as a whole.
 * Observers therefore follow a single reference.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import type { PricedBooking } from '~/components/booking/BookToolbar'
import type { BusinessBooking } from '~/components/booking/form/PolicyCard'
import { type BookingContact, type BookingFormInfo, emptyForm, OWN_REASON } from '~/services/booking/bookingForm'
import { verdictOf } from '~/services/trains/booking/grabbing'
import type { ChosenTrain } from '~/services/trains/booking/trainLegs'
import { priceLines, totalPrice } from '~/services/trains/booking/trainPrices'
import type { ReasonEntry } from '~/services/trains/trainBooking'
import type { TrainUserRecord } from '~/services/trains/userStore'

/** The ID under which train orders keep a reason in the user's own words. */
export const CUSTOM_REASON = 0

/**
 * A reason with ID 0 carries its text in `Content`, others in `ReasonContent`. A missing reason or
 * text gives an empty string.
 */
export const reasonText = (reason: ReasonEntry | undefined): string =>
  (reason?.ID === CUSTOM_REASON ? reason.Content : reason?.ReasonContent) ?? ''

/**
 * The form has its own ID for a custom reason. Passing on the 0 would fail in `changeInfo`, where
 * a plain truth test skips it.
 */
const formID = (ID: number) => (ID === CUSTOM_REASON ? OWN_REASON : ID)

const optionsOf = (reasons: readonly ReasonEntry[]) =>
  reasons.map(({ ID, ReasonContent }) => ({ value: formID(ID), label: ReasonContent }))

/**
 * Reverses `formID` and `reasonText`: a record with ID 0 and `Content` "Visit" reaches the form as
 * `OWN_REASON` with "Visit", and comes back here as ID 0 with that `Content`.
 */
const toReason = (id: number, text: string | null | undefined): ReasonEntry =>
  id === OWN_REASON
    ? { ID: CUSTOM_REASON, ReasonContent: '自定义', Content: text ?? '' }
    : { ID: id, ReasonContent: text ?? '' }

/** The record of a train booking, as the cards and the bar of all products read and write it. */
export class TrainBooking implements BusinessBooking, PricedBooking {
  filter: ChosenTrain
  readonly user: TrainUserRecord

  constructor(filter: ChosenTrain, user: TrainUserRecord) {
    this.filter = filter
    this.user = user
    // `observableRef` tracks only the replacement of `filter`, so writing into the object goes
    // unnoticed. `autoBind` lets the methods be passed as bare handlers.
    makeAutoObservable(this, { filter: observableRef, user: false }, { autoBind: true })
  }

  /**
   * A shallow merge: a key given as `undefined` still overwrites the old value.
   */
  change(values: Partial<ChosenTrain>): void {
    this.filter = { ...this.filter, ...values }
  }

  get getDetailData() {
    return priceLines(this.filter)
  }

  get getTotalPrice(): number {
    return totalPrice(this.filter)
  }

  get IsContrPolicy(): boolean {
    return verdictOf(this.filter).contentStatus
  }

  get entries(): BusinessBooking['entries'] {
    const { business, policy, cost } = this.filter
    return {
      info: {
        ...emptyForm,
        ...(business && { TravelPurposeID: formID(business.ID), TravelPurpose: reasonText(business) }),
        ...(policy && { ContrReasonID: formID(policy.ID), ContrReason: reasonText(policy) }),
        CostCenterID: cost?.CostID ?? null,
        CostCenterInfo: cost?.CostName ?? null,
      },
      travelReasonList: optionsOf(this.user.reasons),
      policyReasonList: optionsOf(this.user.policys),
    }
  }

  /**
   * Takes partial input: an ID that is missing, null or 0 leaves the stored entry as it is. As
   * this method is an action, observers react once, even when all three entries change.
   */
  changeInfo(info: Partial<BookingFormInfo>): void {
    const { TravelPurposeID, ContrReasonID, CostCenterID: CostID } = info
    if (TravelPurposeID) this.change({ business: toReason(TravelPurposeID, info.TravelPurpose) })
    if (ContrReasonID) this.change({ policy: toReason(ContrReasonID, info.ContrReason) })
    if (CostID)
      this.change({ cost: { CostID, CostName: info.CostCenterInfo ?? '', CompanyCode: this.user.CompanyCode } })
  }

  get contact(): BookingContact {
    const { contactPerson, contactMobile, contactEmail, remark } = this.filter
    return {
      ContactPerson: contactPerson ?? '',
      ContactMobile: contactMobile ?? '',
      ContactEmail: contactEmail ?? '',
      Remark: remark ?? '',
    }
  }

  /**
   * Replaces all four fields together, so a caller has to pass the unchanged ones too.
   */
  changeContact({ ContactPerson, ContactMobile, ContactEmail, Remark }: BookingContact): void {
    this.change({
      contactPerson: ContactPerson,
      contactMobile: ContactMobile,
      contactEmail: ContactEmail,
      remark: Remark,
    })
  }
}
