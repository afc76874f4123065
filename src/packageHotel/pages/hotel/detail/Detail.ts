import { makeAutoObservable, observableRef, when } from 'mobx'
import { afterDrawing } from '~/platform/afterDrawing'
import { showModal, showNotice } from '~/platform/dialog'
import { hideLoading, showLoading } from '~/platform/overlay'
import type { HotelSearchCondition } from '~/services/booking/searchConditions'
import { Asked } from '~/services/core/async/Asked'
import { PATIENCE } from '~/services/core/async/aside'
import { PolledSearch } from '~/services/core/async/PolledSearch'
import { within } from '~/services/core/async/within'
import { answered, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { hasRight } from '~/services/core/session/permissions'
import {
  type HotelDetailHandoff,
  hotelDetailHandOff,
  type RoomRate,
  type SelectedHotelHandoff,
  selectedHotelHandOff,
} from '~/services/hotels/handOffs'
import { HotelInfo } from '~/services/hotels/hotels'
import { MAINLAND } from '~/services/hotels/search/findCountry'
import { arrivesAfter, isPastStay, setIsSmallhours, stayIsOver } from '~/services/hotels/search/stay'
import type { HotelDetail } from '~/services/methods/hotels'
import { DestInfo } from '~/services/places/places'
import {
  getGroupRoomInfoList,
  getPolicyViolationsByHotDate,
  matches,
  quickTags,
  type RoomChoice,
  type RoomFilterTab,
  type RoomGroup,
  ratesOf,
  setCancelableByArrivalDate,
} from './rooms'

const outside = {
  ...HotelInfo,
  getAttribution: DestInfo.getAttribution,
  hasRight,
  showModal,
  showNotice,
  keepRecord: (record: SelectedHotelHandoff) => selectedHotelHandOff.amend(record),
  openBooking: (record: HotelDetailHandoff) =>
    hotelDetailHandOff.open('/packageHotel/pages/hotel/booking/index', record, {
      request: JSON.stringify({ operate: 'booking' }),
    }),
}

/** The fields of an answer that have a value: an empty one must not replace what is known. */
const stated = <T extends object>(record: T | null | undefined): Partial<T> =>
  Object.fromEntries(Object.entries(record ?? {}).filter(([, value]) => value !== null)) as Partial<T>

/** One hotel, its rooms at the prices of a stay, and the way from one of them to the booking form. */
export class Detail {
  request: HotelSearchCondition
  /** The rates for the stay as it is set now, the cheapest first. */
  rateList: readonly RoomRate[] = []
  filter: RoomChoice = {}
  /** Whether the filter was set by the quick tags. */
  isQuick = false
  showsAll = false
  readonly hotel: SelectedHotelHandoff
  readonly search = new PolledSearch()
  readonly detail = new Asked(() => this.#readDetail())
  /** Whether the hotel lies within the country; without a value where the backend does not say. */
  readonly IsDomestic = new Asked<boolean | undefined>()
  #detailComing?: Promise<unknown>
  #attributionComing?: Promise<void>
  #isBooking = false
  readonly #use

  constructor(hotel: SelectedHotelHandoff, use = outside) {
    this.hotel = hotel
    this.request = setIsSmallhours(hotel.param)
    this.#use = use
    makeAutoObservable(
      this,
      {
        hotel: false,
        search: false,
        detail: false,
        IsDomestic: false,
        request: observableRef,
        rateList: observableRef,
        filter: observableRef,
      },
      { autoBind: true },
    )
  }

  get roomInfoList(): RoomGroup[] {
    return getGroupRoomInfoList(this.rateList.filter((rate) => matches(rate, this.filter, this.isQuick)))
  }

  get roomInfoListFilter(): RoomGroup[] {
    return this.showsAll ? this.roomInfoList : this.roomInfoList.slice(0, 10)
  }

  start(): void {
    this.getHotelPriceAsyncId()
    this.getHotelDetail()
  }

  getHotelDetail(): void {
    this.#detailComing = this.detail.load()
  }

  async #readDetail(): Promise<Reply<HotelDetail>> {
    const { rowData, employee } = this.hotel
    const reply = await this.#use.getHotelDetail({ HotelIDs: [rowData.HotelID], StaffCode: employee[0]?.PersonCode })
    if (!reply.ok) return reply
    const [found] = reply.value.HotelDetails ?? []
    if (!found?.HotelID) return refused('未找到该酒店的信息')
    afterDrawing(() => {
      this.#attributionComing = this.#readAttribution(found)
    })
    return answered(found)
  }

  /** May be asked twice: the first answer counts. */
  async #readAttribution({ CityCode }: HotelDetail): Promise<void> {
    const reply = mapReply(await this.#use.getAttribution({ CityCode }), ({ AttributionCode }) =>
      AttributionCode ? AttributionCode === MAINLAND : undefined,
    )
    if (reply.ok && this.IsDomestic.state !== 'ready') this.IsDomestic.set(reply.value)
  }

  /** The names of the guests depend on where the hotel lies, and under an application nobody can correct them. */
  async #awaitAttribution(): Promise<void> {
    const { value: detail } = this.detail
    if (!detail || this.IsDomestic.state === 'ready') return
    const both = Promise.all([this.#attributionComing, this.#readAttribution(detail)])
    await within(PATIENCE, Promise.race([both, when(() => this.IsDomestic.state === 'ready')]))
  }

  /** Changes the days, or the numbers of rooms and adults, and asks for the prices anew. */
  changeStay(fields: Partial<HotelSearchCondition>): void {
    this.request = setIsSmallhours({ ...this.request, ...fields })
    const { CheckInDate, CheckOutDate } = this.request
    // The phone may load this page again, which then begins with these days.
    void this.#use.keepRecord({ ...this.hotel, param: { ...this.hotel.param, CheckInDate, CheckOutDate } })
    this.getHotelPriceAsyncId()
  }

  /** Asks for the rooms anew, until all prices are there. */
  getHotelPriceAsyncId(): void {
    const { rowData, employee, isPrivate } = this.hotel
    const { isAbroad, ...request } = this.request
    const asked = {
      ...request,
      ShowNonMemberPrice: true,
      HotelID: rowData.HotelID,
      SourceCode: 1 as const,
      Star: rowData.Star,
      StaffCode: employee[0]?.PersonCode ?? AccountInfo.getUserInfo()?.EmpCode,
      isPrivate,
      PolicyID: employee[0]?.PolicyID,
    }
    this.rateList = []
    this.execSifteData({})
    this.search.ask(
      () => this.#use.searchRoomPriceAvail(asked),
      ({ Result }) => {
        // An answer without a result has found nothing more: the rooms before it stay.
        if (!Result) return 'ready'
        this.rateList = ratesOf(Result.RoomTypes ?? [], this.request, isPrivate)
        if (!Result.IsCompleted) return undefined
        if (Result.Msg) void this.#use.showNotice(Result.Msg)
        return 'ready'
      },
    )
  }

  execSifteData(filter: RoomChoice, isQuick = false): void {
    this.filter = filter
    this.isQuick = isQuick
    this.showsAll = false
  }

  /** After a tap on a quick tag only the quick tags count. */
  toggleQuickTag(tapped: RoomFilterTab): void {
    const marked = quickTags.filter(([tab, label]) => (this.filter[tab] === label) !== (tab === tapped))
    this.execSifteData(Object.fromEntries(marked), true)
  }

  showAll(): void {
    this.showsAll = true
  }

  /** Books a rate ("预订"). The user's rights decide what becomes of one that breaks the policy. */
  async book(rate: RoomRate): Promise<void> {
    const { hasRight, showModal, showNotice } = this.#use
    if (!hasRight('ViolateNoBooking_hotel')) return this.navigateToBooking(rate)
    const peakNights = getPolicyViolationsByHotDate(rate)
    if (hasRight('ViolateNoBooking_hotelAllowSelfPay') && rate.PolicyViolations?.some(({ PriceLimit }) => PriceLimit)) {
      const content = `很遗憾，此房型价格高于差旅标准，不能直接预订！但如果您愿意承担超出的费用，仍可继续预订该酒店。请问您是否愿意支付超标部分并继续预订？${peakNights}`
      if (await showModal({ content })) await this.navigateToBooking({ ...rate, IsHotelAllowSelfPay: true })
    } else if (rate.IsPolicyViolated) void showNotice(`很抱歉，该房型超出差标，不可预订！${peakNights}`)
    else await this.navigateToBooking(rate)
  }

  async navigateToBooking(rate: RoomRate): Promise<void> {
    if (this.#isBooking) return
    this.#isBooking = true
    try {
      const detail = await this.#awaitDetail()
      if (!detail) return void this.#use.showNotice('酒店信息加载失败，暂时无法预订，请稍后重试')
      const refusal = this.#refusal(rate, detail)
      if (refusal) return void this.#use.showNotice(refusal)
      const data = await this.verifyRoom(rate)
      if (!data) return
      const { employee, isPrivate, businessInfo } = this.hotel
      const { value: isDomestic = !this.request.isAbroad } = this.IsDomestic
      const param = { ...this.request, isAbroad: !isDomestic }
      await this.#use.openBooking({ detail, data, param, employee, isPrivate, businessInfo })
    } finally {
      this.#isBooking = false
    }
  }

  /** Waits for the hotel's own record, by which the order names the hotel. */
  async #awaitDetail(): Promise<HotelDetail | undefined> {
    if (this.detail.value) return this.detail.value
    if (this.detail.state !== 'loading') this.getHotelDetail()
    showLoading()
    await this.#detailComing
    hideLoading()
    return this.detail.value
  }

  #refusal({ AvailableCount, LatestArrivalTime }: RoomRate, detail: HotelDetail): string | undefined {
    const { CityCode, RoomCount, Adult } = this.request
    const { businessInfo, employee } = this.hotel
    // Midnight, or six o'clock, may have passed since the search.
    if (isPastStay(this.request)) return stayIsOver
    if (businessInfo && CityCode !== detail.CityCode)
      return '抱歉，当前酒店位置没有在您选择的出差城市范围内，请返回酒店列表重新选择酒店，谢谢！'
    if ((AvailableCount ?? RoomCount) < RoomCount) return '抱歉，库存不足，请修改房间数量后再预订，谢谢！'
    if (arrivesAfter(this.request, LatestArrivalTime))
      return '抱歉，你预计的到店时间晚于该房型的最晚到店时间，请选择其他房型进行预订，谢谢！'
    if (employee.length > RoomCount * Adult)
      return `抱歉，${RoomCount}间房、每间${Adult}人住不下${employee.length}位出差员工，请修改房间数或成人数后再预订，谢谢！`
    return undefined
  }

  /** Checks how the rate is sold now. Where it no longer is, the user is told and the rooms are read anew. */
  async verifyRoom(rate: RoomRate): Promise<RoomRate | undefined> {
    showLoading({ title: '验价中...' })
    const reply = await this.#verify(rate)
    if (reply.ok) await this.#awaitAttribution()
    hideLoading()
    if (reply.ok) return reply.value
    if (reply.failure === 'signed-out') return undefined
    await this.#use.showNotice('抱歉，您选择的酒店房型价格或库存发生变动，请点击下面刷新按钮重新获取数据', {
      confirmText: '刷新数据',
    })
    this.getHotelPriceAsyncId()
    return undefined
  }

  async #verify(rate: RoomRate): Promise<Reply<RoomRate>> {
    const { hotel } = this
    const { isAbroad, ...request } = this.request
    const { RateCode, IsPolicyViolated, PolicyViolations, NightlyRateList } = rate
    const StaffCode = hotel.employee[0]?.PersonCode ?? request.StaffCode
    const verified = await this.#use.verifyRoomPrice({
      ...request,
      StaffCode,
      RateCode,
      HotelID: hotel.rowData.HotelID,
    })
    if (!verified.ok) return verified
    const sold = verified.value.Result
    if (!sold?.RateCode) return refused('')
    return mapReply(await this.#use.getRoomRateCode({ RateCode: sold.RateCode }), ({ Result }) =>
      setCancelableByArrivalDate(
        { ...rate, ...stated(sold), ...stated(Result), IsPolicyViolated, PolicyViolations, NightlyRateList },
        request,
      ),
    )
  }
}
