import { makeAutoObservable, observableRef, runInAction, when } from 'mobx'
import { showToast } from '~/platform/overlay'
import { ProductType } from '~/services/codes/productTypes'
import { Submission } from '~/services/core/async/Submission'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import type { RunningTeam } from '~/services/methods/travel'
import { heldPlaces } from '~/services/tours/booking/heldPlaces'
import { isSellable, ownCode, TourInfo } from '~/services/tours/tours'
import { isPriced, notPriced, openBooking, type TravelProductBookingItem } from '~/services/tours/travelProduct'
import { type Chosen, flashItem, groupItem, ordinaryItem, ordinaryPrice, presaleItem } from './bookingItems'
import { hasBegunSince } from './salesTree'
import type { TravelDetailStore } from './TravelDetailStore'

/** Why the sale has nothing left for the user. With a price they can still book in the ordinary way. */
interface Shortage {
  text: string
  price?: number
}

const atOrdinaryPrice = ',如需继续预订需按原价提交订单哦~'
const BOUGHT_BEFORE = -1

/** The step from the product to the booking page: which ways of buying are offered, and what is checked before. */
export class Purchase {
  shortage: Shortage | undefined = undefined
  readonly #store
  readonly #use
  readonly #sending

  constructor(store: TravelDetailStore, use = { openBooking, toast: (title: string) => showToast({ title }) }) {
    this.#store = store
    this.#use = use
    this.#sending = new Submission(use.toast)
    makeAutoObservable(this, { shortage: observableRef }, { autoBind: true })
  }

  get isSellable(): boolean {
    return isSellable(this.#store.detail.value)
  }

  /** Whether nobody knows yet if a sale runs: a quick tap must not book the ordinary way. */
  get isAwaited(): boolean {
    const { choice, unsettled } = this.#store
    return !choice.sales.value && unsettled > 0
  }

  /**
   * The buttons of the bar, from left to right. "direct" buys at the ordinary price although a sale runs; "plain" is
   * the only way.
   */
  get ways(): ('direct' | 'group' | 'flash' | 'plain')[] {
    if (this.isAwaited) return ['plain']
    const { choice, team, isFlash } = this.#store
    const unit = choice.current
    // The button of a group has its place while the price in it is on its way.
    const hasGroup = team.Item || (unit?.team?.isStarted && team.Buy.state === 'loading')
    const sales = [...(hasGroup ? (['group'] as const) : []), ...(unit?.kill?.isStarted ? (['flash'] as const) : [])]
    if (!this.isSellable || (sales.length === 0 && !unit?.team?.isStarted)) return ['plain']
    return unit && !isFlash ? ['direct', ...sales] : sales
  }

  /** Books what is chosen. A group buy joins the given group, or starts a new one. */
  async onSubmit(saleMode: ProductType, joined?: RunningTeam): Promise<void> {
    this.closeShortage()
    if (!this.isSellable) return this.#use.toast('此产品以及下架')
    const reply = await this.#sending.run('加载中...', () => this.#prepare(saleMode, joined))
    if (!reply) return
    const { value } = reply
    if (!('Expenses' in value))
      runInAction(() => {
        this.shortage = value
      })
    else if (isPriced(value)) await this.#use.openBooking(value)
    else this.#use.toast(notPriced)
  }

  closeShortage(): void {
    this.shortage = undefined
  }

  async #prepare(saleMode: ProductType, joined?: RunningTeam): Promise<Reply<TravelProductBookingItem | Shortage>> {
    const { calendar, choice, team, detail, presale } = this.#store
    const seen = calendar.chosen?.date
    // Before the first packages have come, what they bring will do.
    const isShown = choice.packages.length > 0
    const ticked = choice.current && choice.unitCodes.join()
    // Prices of a changed day may still be on their way: nothing is booked at the old ones.
    await when(() => this.#store.unsettled === 0)
    const hasBegun = choice.selectUnis.some(hasBegunSince)
    if (hasBegun) await this.#store.retryUnits()
    const failed = [calendar.asked, choice.sales].find(({ state }) => state === 'failed')
    if (failed) return refused(failed.message)
    if (hasBegun) return refused('活动刚刚开始，请确认日期和价格')
    const { current: unit, selectUnis: units } = choice
    if (!unit || !detail.value) return refused(choice.packages.length > 0 ? '请选择套餐' : '此产品没有销售单元')
    const date = calendar.chosen?.date ?? ''
    const chosen: Chosen = { product: detail.value, date, unit, units, isSeries: choice.seriesCode !== '' }

    if (saleMode === ProductType.Advance && presale.value)
      return answered(
        presale.value.StockQty === 0 ? { text: '亲，您要预订的预售产品库存不足' } : presaleItem(chosen, presale.value),
      )
    if (isShown && ticked !== choice.unitCodes.join()) return refused('套餐已随日期变更，请确认')
    if (!date) return refused('请选择日期')
    if (seen && seen !== date) return refused('该套餐在所选日期不可预订，请确认日期')
    if (saleMode === ProductType.General) return answered(ordinaryItem(chosen))
    if (units.length > 1) return refused('秒杀和拼团每次只能选择一个套餐')
    if (saleMode === ProductType.Spike && unit.kill)
      return this.#checkStock(flashItem(chosen, unit.kill), unit.kill.SKPSUID, chosen)
    if (saleMode !== ProductType.Group || !team.Item || !team.id) return refused('所选日期没有该活动，请重新选择')
    // While the user was asked, another package may have been chosen: it has groups of its own.
    if (joined && !team.Data.value?.BookingTeamBuyList?.some(({ BTBID }) => BTBID === joined.BTBID))
      return refused('所选套餐没有该团，请重新选择')
    const members = [joined?.TeamHeadUserCode, ...(joined?.BookerList ?? []).map(({ BookerID }) => BookerID)]
    const isHead = joined?.TeamHeadUserCode === ownCode()
    const item = groupItem(chosen, team.id, team.Item, isHead ? undefined : joined)
    if (members.includes(ownCode()) && !heldPlaces.find(item)) return refused('您已经在拼团中')
    return this.#checkStock(item, team.Item.unit.TBPSUID, chosen)
  }

  async #checkStock(item: TravelProductBookingItem, OwnerID: string, { date, unit }: Chosen) {
    // What the user has taken before is missing in the stock.
    if (heldPlaces.find(item)) return answered(item)
    const { SaleModeID } = item
    const reply = await TourInfo.checkStock({ SaleModeID, OwnerID, Date: date, UserCode: ownCode() })
    // A refused check stops nobody: the order system decides.
    if (!reply.ok) return reply.failure === 'refused' ? answered(item) : reply
    if (reply.value.IsStockOK !== false) return answered(item)
    const flashText =
      reply.value.ReturnValue === BOUGHT_BEFORE ? '亲，该产品您已经秒杀过了哦' : '亲，您要秒杀的产品已抢完'
    const text = SaleModeID === ProductType.Spike ? flashText : '亲，您要预订的拼团产品库存不足'
    return answered({ text: text + atOrdinaryPrice, price: ordinaryPrice(unit) })
  }
}
