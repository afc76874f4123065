/*
 * Holds the state of a journey on two trains, from reading their offers to handing both to the
 * booking page as one purchase. The trains come from the page's query, where a value holds both
 * legs, separated by a comma. `load` fills `transfer`, `choose` keeps one seat for each train, and
 * `next` opens the popup once both are there. `handleBuy` then checks the purchase, settles the
 * fees and opens the booking.
 */
import { makeAutoObservable, observableRef } from 'mobx'
import { showNotice } from '~/platform/dialog'
import { currentPage } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { TrainBuyWay } from '~/services/codes/trainSeats'
import { Asked } from '~/services/core/async/Asked'
import { Submission } from '~/services/core/async/Submission'
import { answered, mapReply, type Reply, refused, together } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { sum } from '~/services/core/values/money'
import { globalData } from '~/services/trains/globalData'
import { ServiceFees } from '~/services/trains/results/ServiceFees'
import {
  faresOf,
  readOffer,
  readTerms,
  type TrainCodeQuery,
  type TrainOffer,
  type TrainTerms,
} from '~/services/trains/results/trainOffer'
import { mayPurchase } from '~/services/trains/results/trainPurchase'
import { routeConfig } from '~/services/trains/routeConfig'
import {
  openTrainPage,
  type TrainSearchFilter,
  type TrainSeatFare,
  type TransferChange,
  type TransferTrain,
} from '~/services/trains/trainBooking'

/**
 * Gathers the calls that leave this class, so that the constructor's `use` can replace them
 * together.
 */
const outside = {
  queryTrainCode: (query: TrainCodeQuery) => ServingClient.execute('QelApi.Train.QueryLeftTicketByTrainCode', query),
  readTerms,
  openTrainPage,
  showNotice,
  showToast,
}

type Both<T> = [T, T]

export interface TrainPair {
  legs: Both<TransferTrain>
  terms: TrainTerms
  /** The offer of the first train, whose answer also tells the time. */
  offer: TrainOffer
}

/** A journey with one transfer: a seat class is chosen on each train, and both are bought together. */
export class TrainTransferDetail {
  /**
   * The arrow function puts `#read` off until it is asked for. This field is set up before the
   * constructor body has filled `trains`, `#booking` and `#use`, which `#read` needs.
   */
  readonly transfer = new Asked(() => this.#read())
  readonly fees = new ServiceFees([TrainBuyWay.Exempt])
  seats: Both<TrainSeatFare | undefined> = [undefined, undefined]
  buyVisible = false
  readonly trains: Both<TrainCodeQuery>
  readonly mid: TransferChange
  readonly #submission: Submission
  readonly #booking: TrainSearchFilter
  readonly #use

  constructor(booking: TrainSearchFilter, query = currentPage().query, use = outside) {
    // With train_code 'G1,D3', leg 0 gives G1 and leg 1 gives D3. A missing name or a missing
    // second part gives an empty string.
    const part = (name: string, leg: number) => query[name]?.split(',')[leg] ?? ''
    const train = (leg: number) => ({
      train_code: part('train_code', leg),
      travel_time: part('travel_time', leg),
      from_station: part('from_station', leg),
      arrive_station: part('arrive_station', leg),
    })
    this.trains = [train(0), train(1)]
    // A missing or unreadable number becomes 0, so NaN never reaches the page.
    this.mid = {
      day: Number(query.day) || 0,
      cost_time: Number(query.cost_time) || 0,
      change_time: Number(query.change_time) || 0,
      mid_start_time: part('mid_Time', 0),
      mid_end_time: part('mid_Time', 1),
    }
    this.#submission = new Submission((title) => use.showToast({ title }))
    this.#booking = booking
    this.#use = use
    // `seats` is observed by reference, so it keeps the very fare objects given to `choose`. A
    // deep observable would wrap plain objects, and the comparisons with `===` here and in the
    // page would fail. `autoBind` is needed because the page passes `next`, `closeWays` and
    // `handleBuy` as bare functions.
    makeAutoObservable(
      this,
      { transfer: false, fees: false, seats: observableRef, trains: false, mid: false },
      { autoBind: true },
    )
  }

  /**
   * The fees load alongside and hold up nothing; `handleBuy` waits for them when they are needed.
   */
  async load(): Promise<void> {
    void this.fees.load()
    await this.transfer.load()
  }

  get total(): number {
    return sum(this.seats.map((seat) => seat?.price ?? 0))
  }

  /**
   * The ways to buy both trains. Only our agent sells two as one, and the agent cannot change what was bought through
   * the user's own account.
   */
  get ways(): TrainBuyWay[] {
    const bought = this.#booking.isChange && this.#booking.changeOrder?.order.SubOrderType
    return bought === TrainBuyWay.RailwayAccount ? [] : [TrainBuyWay.Exempt]
  }

  async #read(): Promise<Reply<TrainPair>> {
    // All three questions are sent off while this object is being built, so none waits for
    // another.
    const found = await together({
      first: this.#readLeg(0),
      second: this.#readLeg(1),
      terms: this.#use.readTerms(this.#booking),
    })
    return mapReply(found, ({ first, second, terms }) => {
      // What follows the spread wins: `travel_time` is the one from the query, even if the answer
      // has its own.
      const leg = (offer: TrainOffer, { travel_time }: TrainCodeQuery): TransferTrain => ({
        ...offer.billing.train_data,
        travel_time,
        queryKey: offer.billing.queryKey,
        trainDatas: faresOf(offer, terms, this.#booking),
      })
      return { legs: [leg(first, this.trains[0]), leg(second, this.trains[1])], terms, offer: first }
    })
  }

  /**
   * A good reply without an offer becomes a refusal that names the train, 第2程 for leg 1.
   */
  async #readLeg(leg: 0 | 1): Promise<Reply<TrainOffer>> {
    const reply = readOffer(await this.#use.queryTrainCode(this.trains[leg]), this.trains[leg])
    if (!reply.ok) return reply
    return reply.value ? answered(reply.value) : refused(`第${leg + 1}程车次暂无票源`)
  }

  /** Chooses a seat class on one of the trains; a second tap takes the choice back. */
  choose(leg: number, fare: TrainSeatFare): void {
    // A class with no seats, or with no known count, can't be chosen.
    if (!fare.num) return
    const seat = this.seats[leg] === fare ? undefined : fare
    // Replaces the pair as a whole, since a write into the array would not be noticed by
    // observers.
    this.seats = leg === 0 ? [seat, this.seats[1]] : [this.seats[0], seat]
  }

  next(): void {
    // Finds the first train without a seat: with only the first chosen this is 1, and the toast
    // names 第2程. A result of -1 means that both are chosen.
    const missing = this.seats.indexOf(undefined)
    if (missing < 0) this.buyVisible = true
    else this.#use.showToast({ title: `请选择第${missing + 1}程的车票再试` })
  }

  closeWays(): void {
    this.buyVisible = false
  }

  /**
   * Each step can end the purchase: the check first, then the fees, then the opening of the page.
   * The popup closes only after the booking page has opened, so the user can try again after a
   * stop.
   */
  async handleBuy(way: TrainBuyWay): Promise<void> {
    const [seat1, seat2] = this.seats
    if (!this.transfer.value || !seat1 || !seat2) return
    const { legs, offer } = this.transfer.value
    // Holds one text for each seat with a `contentStatus`. If only the second has one, the list is
    // just 第二程 with its policy.
    const breaches = [
      seat1.contentStatus && `第一程:${seat1.contentPolicy}`,
      seat2.contentStatus && `第二程:${seat2.contentPolicy}`,
    ].filter(Boolean)
    const contentStatus = breaches.length > 0
    // Changes and private trips are not checked as breaches, yet `contentStatus` and the texts
    // still go on to the booking page.
    const isBreach = contentStatus && !this.#booking.isChange && !this.#booking.isPrivate
    const tooLate = '距离发车时间不足20分钟，免核验购票已停止预订'
    if (!(await mayPurchase({ offer, way, tooLate, isBreach }, this.#use))) return
    const fees = await this.#submission.run('加载中…', () => this.fees.settle().then(answered))
    if (!fees) return
    const flag = globalData.ticketTypesEnums.EXEMPTVERIFIBUY
    // The three undefined fields come after the spread on purpose: they clear what the booking may
    // carry under those names.
    const isOpened = await this.#use.openTrainPage(routeConfig.routes.TrainBooking(), {
      ...this.#booking,
      items: { price: this.total, seat1, seat2, flag, contentStatus, contentPolicy: breaches.join(',') },
      datas: undefined,
      preData: undefined,
      preSaleDateTime: undefined,
      transferDatas: {
        mid: this.mid,
        datas: [
          { ...legs[0], seat: seat1 },
          { ...legs[1], seat: seat2 },
        ],
      },
      serviceFeeV2: fees.value,
      subProductCategoryID: way,
    })
    if (isOpened) this.closeWays()
  }
}
