import { makeAutoObservable, runInAction, when } from 'mobx'
import type { CarPlace } from '~/components/cars/search/SearchStore'
import { showModal, showNotice } from '~/platform/dialog'
import { currentPage, navigateBack } from '~/platform/navigation'
import { hideLoading, showLoading, showToast } from '~/platform/overlay'
import {
  bookerAsStaff,
  type CarBookingFilter,
  type CarStaff,
  employeeAsStaff,
  lastBooking,
  type RequestNoteBookingLink,
} from '~/services/cars/booking/carBooking'
import { type CostLimit, carPolicy, costLimit } from '~/services/cars/booking/carLimits'
import { Asked } from '~/services/core/async/Asked'
import { Latest } from '~/services/core/async/Latest'
import type { AccountRecord } from '~/services/methods/account'
import { toGeoPoint } from '~/services/places/GeoPoint'
import { CarCall } from './CarCall'
import { CarStore } from './CarStore'
import { type OfferedApplication, readCarApplications, readCarJourney } from './carApplications'
import { Estimate } from './Estimate'

type End = 'departure' | 'arrival'
type Popup = End | 'staff' | 'payWay' | 'application' | 'policy'

/** The car home page: from the user's position to a called car. */
export class CarIndex {
  /** The popup that is open over the page. */
  popup?: Popup = undefined
  /** The application or the earlier ride that the address names is being read; until then nobody knows who travels. */
  isOpening = false
  readonly store: CarStore
  readonly estimate: Estimate
  readonly requestNoteList: Asked<OfferedApplication[]>
  readonly #user: AccountRecord
  readonly #call: CarCall
  readonly #application = new Latest()
  #isClosed = false

  constructor(user: AccountRecord, store = new CarStore(user)) {
    this.#user = user
    this.store = store
    this.estimate = new Estimate(store)
    this.requestNoteList = new Asked(() => readCarApplications(user))
    this.#call = new CarCall(store, user)
    makeAutoObservable(this, { store: false, estimate: false, requestNoteList: false }, { autoBind: true })
  }

  get limit(): CostLimit | undefined {
    return costLimit(carPolicy(), this.estimate.currentDatePublicAmount ?? 0)
  }

  /** Whether the policy exempts rides from and to airports and stations from its rules. */
  get isAirport(): boolean {
    const cost = carPolicy()?.Cost
    return Boolean(cost?.IsUseful && cost.Detail?.IsBookingLow)
  }

  /** Asks for all that the page needs at once; a question that fails stops no other. */
  async open(query = currentPage().query): Promise<void> {
    await Promise.all([
      this.#begin(query),
      this.#offerRideInProgress(),
      this.store.getCityDatas(),
      this.requestNoteList.load(),
      this.limit?.isDaily && this.estimate.readUsedAmount(),
    ])
  }

  /** Called when the page closes: answers that are still on their way show nothing over the next page. */
  close(): void {
    this.#isClosed = true
    this.estimate.close()
  }

  show(popup?: Popup): void {
    this.popup = popup
  }

  hide(): void {
    this.popup = undefined
  }

  onBack(): void {
    if (this.estimate.carData) this.estimate.close()
    else navigateBack()
  }

  /**
   * Opens the picker for one end of the ride. It offers places around the start, so it waits for the user's position.
   * Prices for the old points disappear.
   */
  async chooseAddress(end: End): Promise<void> {
    const { store } = this
    if (end === 'arrival' && store.filter.staff.length === 0) return showToast({ title: '请先选择员工' })
    if (store.isLocating || this.isOpening) {
      showLoading({ title: store.isLocating ? '定位中...' : '数据加载中…' })
      await when(() => !store.isLocating && !this.isOpening)
      hideLoading()
    }
    this.estimate.close()
    this.show(end)
  }

  async onAddressBack(
    end: End,
    { Address, AddressDetail, Latitude, Longitude }: CarPlace,
    city: string,
  ): Promise<void> {
    this.hide()
    const point = toGeoPoint(Latitude, Longitude)
    if (!point) return showToast({ title: '该地点没有位置信息，请重新选择' })
    this.store.change({ [end]: { ...point, address: Address, detail: AddressDetail, city } })
    if (this.store.filter.arrival) await this.goHiCar()
  }

  /** Asks for the route and the offers between the two points. */
  async goHiCar(isAgain = false): Promise<void> {
    const { departure, arrival } = this.store.filter
    if (!departure?.address || !arrival) return showToast({ title: '请选择上车点' })
    void this.store.getRoute(departure, arrival)
    if (this.store.payWay) return this.estimate.goHiCar(departure, arrival, isAgain)
    await showNotice('抱歉您没有支付权限，暂不能使用叫车功能，请联系管理人员配置权限，谢谢！')
    this.onBack()
  }

  chooseStaff(employees: readonly CarStaff[]): void {
    this.store.change({ staff: employees.map(employeeAsStaff) })
  }

  /** Whether the ride is booked under this application, which may have no number yet. */
  isApplication(id: number): boolean {
    return String(id) === this.store.filter.requestNote?.requestNoteID
  }

  /** Books the ride under an application; a second tap on it takes that back. */
  async chooseApplication({ ID }: OfferedApplication): Promise<void> {
    if (this.isApplication(ID)) return this.store.change({ requestNote: undefined, staff: [bookerAsStaff(this.#user)] })
    showLoading()
    await this.#readApplication({ requestNoteID: String(ID) })
  }

  onSubmit(): Promise<void> {
    return this.#call.onSubmit(this.estimate.currentDatePublicAmount ?? 0)
  }

  async openRideInProgress(): Promise<void> {
    const [ride] = this.store.progressData
    if (ride) await this.#call.onHanderOrderIng(ride)
  }

  /** Begins a ride where the user stands, or calls the last one again when the address names it by `id` and `pnr`. */
  async #begin({ id, pnr, requestNoteID, journeyID, personCodes }: Record<string, string | undefined>): Promise<void> {
    const isAgain = Boolean(id && pnr)
    this.isOpening = isAgain || Boolean(requestNoteID)
    const saved = isAgain ? await lastBooking.read() : undefined
    const link = requestNoteID ? { requestNoteID, journeyID, personCodes } : saved?.requestNote
    if (saved) this.#restore(saved)
    const locating = saved || this.store.getLocation()
    if (link) await this.#readApplication(link)
    runInAction(() => {
      this.isOpening = false
    })
    await locating
    if (saved && !this.#isClosed) await this.goHiCar(true)
  }

  /** Takes over an earlier ride, but not its application and its prices, which are read anew. */
  #restore({ requestNote, ...saved }: CarBookingFilter): void {
    const staff = requestNote ? this.store.filter.staff : saved.staff
    this.store.change({
      ...saved,
      staff,
      isTrainTicket: saved.isTrainTicket && this.isAirport,
      orderId: '',
      priceMarks: [],
    })
  }

  async #readApplication(link: RequestNoteBookingLink): Promise<void> {
    const isCurrent = this.#application.begin()
    const reply = await readCarJourney(link, this.#user)
    if (!isCurrent() || this.#isClosed) return
    hideLoading()
    if (reply.ok) this.store.change(reply.value)
    else if (reply.failure !== 'signed-out') void showNotice(reply.message, { title: '未能使用出差申请单' })
  }

  async #offerRideInProgress(): Promise<void> {
    const rides = await this.store.progressIngOrder()
    if (!rides?.length || this.#isClosed) return
    const isWanted = await showModal({ content: '您有1个正在进行的行程', cancelText: '关闭', confirmText: '立即前往' })
    if (isWanted) await this.openRideInProgress()
  }
}
