import { makeAutoObservable, observableRef } from 'mobx'
import { storage } from '~/platform/storage'
import type { HotelSearchCondition } from '~/services/booking/searchConditions'
import { addDays, chinaNow, daysBetween, formatTime, toDay } from '~/services/core/values/dates'
import {
  convertSearchReq,
  destinationOf,
  type Keyword,
  type KeywordChoice,
  movedBy,
} from '~/services/hotels/search/keywords'
import { isInSmallhours, lastNight, setIsSmallhours } from '~/services/hotels/search/stay'
import type { AccountRecord } from '~/services/methods/account'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { language } from '~/services/texts/language'

const HISTORY = 'hotelQueryV3'

const storedHistory = () =>
  storage.getList<HotelSearchCondition>(HISTORY, {
    CityCode: '',
    DistrictCode: '',
    DistrictName: '',
    CheckInDate: '',
    CheckOutDate: '',
    Adult: 0,
    RoomCount: 0,
  })

const oneNightFrom = (CheckInDate: string) => ({ CheckInDate, CheckOutDate: addDays(CheckInDate, 1) })

/** An earlier search as it can be made today. */
const renewed = (record: HotelSearchCondition): HotelSearchCondition =>
  toDay(record.CheckInDate) < toDay() || !(daysBetween(record.CheckInDate, record.CheckOutDate) > 0)
    ? { ...record, ...oneNightFrom(toDay()) }
    : record

/** The code of a city is all of its name that is not Chinese. */
export const getHistoryItemText = (record: HotelSearchCondition): string =>
  `${language.get() === 'EN' ? record.DistrictCode : record.DistrictName} ${formatTime(record.CheckInDate, 'M.D')}-${formatTime(record.CheckOutDate, 'M.D')}`

/** Searches that read alike and look at the same place are one. */
const identityOf = (record: HotelSearchCondition) => `${getHistoryItemText(record)} ${record.CurrentLocationName ?? ''}`

/** What is entered in the search for hotels, and the searches before it. */
export class HotelSearchStore {
  /** Its city is empty until one is chosen. */
  request: HotelSearchCondition
  keyword: Keyword = {}
  isPrivate = true
  /** When a guest of the small hours comes, "HH:mm", once he has said so. */
  arrivalTime = ''
  /** Newest first. */
  records: readonly HotelSearchCondition[] = []

  constructor(user: Pick<AccountRecord, 'CorpCode'>) {
    this.request = {
      ...destinationOf({ cityCode: '', cityName: '' }),
      ...oneNightFrom(addDays(toDay(), 1)),
      OfficeID: user.CorpCode,
      Adult: 1,
      Children: 0,
      ChildrenAge: [],
      RoomCount: 1,
      Timeout: 30,
      ShowLocationData: true,
    }
    makeAutoObservable(
      this,
      { request: observableRef, keyword: observableRef, records: observableRef },
      { autoBind: true },
    )
  }

  /** The soonest that a guest of the small hours can be there; never after six. */
  earliestArrival(): string {
    const time = chinaNow().add(5, 'minute').format('HH:mm')
    return time > '06:00' ? '06:00' : time
  }

  /**
   * The search as it goes out now. It loses its mark for the small hours when that night is over, and never gains it
   * here.
   */
  condition(): HotelSearchCondition {
    const soon = chinaNow().add(5, 'minute').format('YYYY-MM-DDTHH:mm')
    return {
      ...(this.request.isSmallhours ? setIsSmallhours(this.request) : { ...this.request, isSmallhours: false }),
      arriveInDate: this.arrivalTime ? `${toDay()}T${this.arrivalTime}` : soon,
    }
  }

  setPrivate(isPrivate: boolean): void {
    this.isPrivate = isPrivate
  }

  setRequest(request: HotelSearchCondition): void {
    this.request = setIsSmallhours(request)
  }

  change(fields: Partial<HotelSearchCondition>): void {
    this.setRequest({ ...this.request, ...fields })
  }

  setArrivalTime(time: string): void {
    this.arrivalTime = time
  }

  /** A city, a place in one, or the user's position. */
  setSearchReq(choice: DestinationCity): void {
    this.change(destinationOf(choice))
    this.keyword = convertSearchReq(choice)
  }

  setKeyword(choice: KeywordChoice): void {
    this.change(movedBy(choice, this.request.CityCode))
    this.keyword = { keyWords: choice.keyWords, filter: choice.filter }
  }

  clearKeyword(): void {
    this.keyword = {}
  }

  /** The form begins with the latest search; in the small hours with the night that has begun. */
  getHistory(): void {
    this.records = storedHistory().map(renewed)
    this.setRequest({ ...(this.records[0] ?? this.request), ...(isInSmallhours() && lastNight()) })
  }

  /** A keyword belongs to its city, and goes with it. */
  setCurrentHistory(record: HotelSearchCondition): void {
    if (record.CityCode !== this.request.CityCode) this.clearKeyword()
    this.setRequest(record)
  }

  /** Where and when: neither for whom a search was made nor under which application. */
  saveHistory(): void {
    const { StaffCode, StaffUserCode, BTANr, customerPSONr, allowedCities, isSmallhours, isPrivate, ...kept } =
      this.request
    const record = { ...kept, RoomCount: 1, Adult: 1 }
    const others = storedHistory().filter((other) => identityOf(other) !== identityOf(record))
    const records = [record, ...others].slice(0, 10)
    this.records = records.map(renewed)
    storage.keep(HISTORY, records)
  }

  clearHistory(): void {
    storage.remove(HISTORY)
    this.records = []
  }
}
