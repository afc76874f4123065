/*
 * Holds the state of one train's detail page and carries a purchase as far as the booking form.
 * The offer for the train on a day and the terms of the booking are asked for separately, and the
 * rows exist once both have come. Another day asks for the offer again, while terms and fees are
 * kept. A purchase joins a row's fare, the offer and the terms into one booking, passes a check,
 * waits for fees and account, and then opens the next page.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { showModal, showNotice } from '~/platform/dialog'
import { currentPage, navigateBack, pageUrl } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { TrainBuyWay } from '~/services/codes/trainSeats'
import { Asked } from '~/services/core/async/Asked'
import { Submission } from '~/services/core/async/Submission'
import { answered, type Reply, together } from '~/services/core/backend/reply'
import { type Day, momentOf } from '~/services/core/values/dates'
import { globalData } from '~/services/trains/globalData'
import { ServiceFees } from '~/services/trains/results/ServiceFees'
import {
  faresOf,
  isShownFare,
  nowOf,
  readOffer,
  readTerms,
  type TrainCodeQuery,
  type TrainOffer,
  type TrainTerms,
} from '~/services/trains/results/trainOffer'
import { mayPurchase } from '~/services/trains/results/trainPurchase'
import { routeConfig } from '~/services/trains/routeConfig'
import { openTrainPage, type TrainSearchFilter, type TrainSeatFare, trainHandOff } from '~/services/trains/trainBooking'
import { qlpws } from '~/services/trains/trains'
import { type RailwayAccount, userStore } from '~/services/trains/userStore'
import { type SeatRow, seatRow } from './seatRow'

/**
 * The calls with effects beyond this class, gathered so that the constructor can take another set
 * in their place.
 */
const outside = {
  queryTrainCode: qlpws.api.search.queryTrainCode,
  readTerms,
  userStore,
  openTrainPage,
  navigateBack,
  showModal,
  showNotice,
  showToast,
}

const bothWays = [TrainBuyWay.Exempt, TrainBuyWay.RailwayAccount]
const { VERIFIBUY, EXEMPTVERIFIBUY } = globalData.ticketTypesEnums

/** One direct train: its seat classes on a day, and the purchase of one. */
export class TrainDetail {
  /**
   * Replaced as a whole and never changed in place: MobX follows only the reference here.
   */
  filter: TrainCodeQuery
  /** The train with its fares; null on a day without tickets. */
  readonly offer = new Asked<TrainOffer | null>()
  readonly terms: Asked<TrainTerms>
  readonly fees: ServiceFees
  /** The row whose ways of buying are open. */
  checkedIdx?: number = undefined
  /**
   * Stays as it was when the page opened. After setDate its travel_time is out of date; the chosen
   * day is in filter.
   */
  readonly searchFilter: TrainSearchFilter
  readonly #submission: Submission
  readonly #use

  constructor(booking: TrainSearchFilter, query = currentPage().query, use = outside) {
    const { train_code = '', from_station = '', arrive_station = '' } = query
    // The address keeps the day with which the page was opened, the booking the one that was chosen last.
    this.filter = { train_code, travel_time: booking.travel_time, from_station, arrive_station }
    this.searchFilter = booking
    // Read from the booking alone, so a change of day does not ask for the terms again.
    this.terms = new Asked(() => use.readTerms(booking))
    // A change of tickets costs no service fee.
    this.fees = new ServiceFees(booking.isChange ? [] : bothWays)
    this.#submission = new Submission((title) => use.showToast({ title }))
    this.#use = use
    // The binding lets the page hand over setDate and fetch as plain callbacks.
    makeAutoObservable(
      this,
      { filter: observableRef, offer: false, terms: false, fees: false, searchFilter: false },
      { autoBind: true },
    )
  }

  get title(): string {
    const train = this.offer.value?.billing.train_data
    return train ? `${train.from_station}-${train.arrive_station}` : '选择座席'
  }

  /**
   * A place in this filtered list is what checkedIdx and toggle count by, not a place among the
   * fares of the offer.
   */
  get rows(): SeatRow[] {
    const [offer, terms] = [this.offer.value, this.terms.value]
    // Covers an offer that has not come (undefined) as well as a day without tickets (null).
    if (!offer || !terms) return []
    return faresOf(offer, terms, this.searchFilter)
      .filter((fare) => fare.price > 0 && isShownFare(fare, terms))
      .map((fare) => seatRow(fare, this.#isPresale(fare, offer), this.searchFilter.isChange))
  }

  /** A ticket is changed in the way in which it was bought. */
  get ways(): TrainBuyWay[] {
    if (!this.searchFilter.isChange) return bothWays
    // A user name in the order means that it was bought through a railway account. An order
    // without one, or no order at all, leads to the exempt way.
    const isOwn = this.searchFilter.changeOrder?.order.PlatformInfo?.PlatformUserName
    return [isOwn ? TrainBuyWay.RailwayAccount : TrainBuyWay.Exempt]
  }

  /**
   * Compares with the time that nowOf gives for the offer. At the very moment of the sale's
   * opening a fare no longer counts as presale.
   */
  #isPresale({ preSaleDateTime }: TrainSeatFare, offer: TrainOffer): boolean {
    return momentOf(preSaleDateTime) > nowOf(offer)
  }

  async load(): Promise<void> {
    // Not awaited, so slow fees do not hold up the page; handleBuy waits for them with settle.
    void this.fees.load()
    await Promise.all([this.terms.load(), this.fetch()])
  }

  setDate(travel_time: Day): Promise<void> {
    // Must come before fetch, which reads the day from filter.
    this.filter = { ...this.filter, travel_time }
    void trainHandOff.amend({ ...this.searchFilter, travel_time })
    return this.fetch()
  }

  /** Asks for the train on the chosen day. The fares of another day disappear at once. */
  async fetch(): Promise<void> {
    // Held for the whole call, so that the dialog names the day that was asked about even if
    // filter has been replaced meanwhile.
    const { filter } = this
    // The rows are about to be replaced; a place kept from the old day could open another seat
    // class.
    this.checkedIdx = undefined
    this.offer.clear()
    const offer = await this.offer.ask(async () => readOffer(await this.#use.queryTrainCode(filter), filter))
    // Only null, the answer "no tickets", leads to the dialog. An undefined result ends here too.
    if (offer !== null) return
    const goesOn = await this.#use.showModal({
      title: '提示',
      content: `${filter.travel_time}日车次暂无票源`,
      cancelText: '返回列表',
      confirmText: '继续查询',
    })
    if (!goesOn) this.#use.navigateBack()
  }

  toggle(place: number): void {
    // A place without a row has no look and changes nothing. A second tap closes an "active" row,
    // but leaves a "reservable" one open. With row 0 open, a tap on row 2 sets checkedIdx to 2, so
    // at most one row is open.
    const look = this.rows[place]?.look
    if (look === 'active' && this.checkedIdx === place) this.checkedIdx = undefined
    else if (look && look !== 'closed') this.checkedIdx = place
  }

  /** An account that cannot be read stops nobody here: the booking form asks for it again. */
  readonly #readAccount = async (): Promise<Reply<RailwayAccount | null | undefined>> => {
    // Three results matter to handleBuy: an account or undefined goes on to the booking form, null
    // goes to the login. A "signed-out" failure is passed on as a failure, while other failures
    // become undefined.
    const reply = await this.#use.userStore.getUserItems12306()
    return reply.ok || reply.failure === 'signed-out' ? reply : answered(undefined)
  }

  async handleBuy({ fare, canBuy }: SeatRow, way: TrainBuyWay): Promise<void> {
    const [offer, terms] = [this.offer.value, this.terms.value]
    if (!offer || !terms || !canBuy) return
    const { isChange, isPrivate } = this.searchFilter
    const isOwnAccount = way === TrainBuyWay.RailwayAccount
    // The order of the spreads counts: terms replace fields of the same name from the search, and
    // the way and the day come last because searchFilter still holds the day of opening.
    const booking: TrainSearchFilter = {
      ...this.searchFilter,
      items: { ...fare, flag: isOwnAccount ? VERIFIBUY : EXEMPTVERIFIBUY },
      datas: offer.billing,
      transferDatas: undefined,
      preData: fare.canHb === 1 || this.#isPresale(fare, offer),
      preSaleDateTime: fare.preSaleDateTime,
      ...terms,
      subProductCategoryID: way,
      travel_time: this.filter.travel_time,
    }
    // A change has a single way, so the hint at the other way of buying is left out.
    const tooLate = `距离发车时间不足20分钟，免核验购票已停止预订。${isChange ? '' : '您可以选择12306购票方式。'}`
    if (!(await mayPurchase({ offer, way, tooLate, isBreach: fare.contentStatus && !isPrivate }, this.#use))) return

    const { TrainBooking, TrainLogin } = routeConfig.routes
    // Fees and account are awaited side by side. The account is read only for a purchase through
    // the railway account; the exempt way answers undefined at once and so never meets the login.
    const settled = await this.#submission.run('加载中…', () =>
      together({
        serviceFeeV2: this.fees.settle().then(answered),
        account: isOwnAccount ? this.#readAccount() : answered(undefined),
      }),
    )
    if (!settled) return
    const { serviceFeeV2, account } = settled.value
    // The login gets the booking form as its backUrl. The booking is handed over in both cases, so
    // it is there after the detour.
    const url = account === null ? pageUrl(TrainLogin(), { backUrl: TrainBooking() }) : TrainBooking()
    await this.#use.openTrainPage(url, { ...booking, serviceFeeV2 })
  }
}
