import { makeAutoObservable, observableRef } from 'mobx'
import { storage } from '~/platform/storage'
import type { HotelSearchCondition } from '~/services/booking/searchConditions'
import { addDays, chinaTime, daysBetween, firstDay, formatTime, toDay } from '~/services/core/values/dates'
import { findCountry } from '~/services/hotels/search/findCountry'
import {
  convertSearchReq,
  destinationOf,
  type Keyword,
  type KeywordChoice,
  movedBy,
} from '~/services/hotels/search/keywords'
import { lastNight, sellsLastNight, setIsSmallhours } from '~/services/hotels/search/stay'
import type { AccountRecord } from '~/services/methods/account'
import type { DestinationCity } from '~/services/places/DestinationCity'
import { language } from '~/services/texts/language'

const nowhere = destinationOf({ cityCode: '', cityName: '' })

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

/** In five minutes, "YYYY-MM-DDTHH:mm". */
const soon = () =>
  chinaTime(Date.now() + 5 * 60_000)
    .slice(0, 16)
    .replace(' ', 'T')

const oneNightFrom = (CheckInDate: string) => ({ CheckInDate, CheckOutDate: addDays(CheckInDate, 1) })

/** An earlier search as it can be made today: a stay that is over becomes one night from today. */
const renewed = (record: HotelSearchCondition): HotelSearchCondition =>
  toDay(record.CheckInDate) < firstDay(record.isAbroad) || !(daysBetween(record.CheckInDate, record.CheckOutDate) > 0)
    ? { ...record, ...oneNightFrom(firstDay(record.isAbroad)) }
    : record

/**
 * An earlier search in one line. In English the city's code stands for its name, of which the record has only the
 * Chinese one.
 */
export const getHistoryItemText = (record: HotelSearchCondition): string =>
  `${language.get() === 'EN' ? record.DistrictCode : record.DistrictName} ${formatTime(record.CheckInDate, 'M.D')}-${formatTime(record.CheckOutDate, 'M.D')}`

/** Tells earlier searches apart: those that read alike and look at the same place are one. */
const identityOf = (record: HotelSearchCondition) => `${getHistoryItemText(record)} ${record.CurrentLocationName ?? ''}`

/** What is entered in the search for hotels, and the searches before it. */
export class HotelSearchStore {
  /** The search as it is entered. Its city is empty until one is chosen. */
  request: HotelSearchCondition
  keyword: Keyword = {}
  isPrivate = true
  /** When a guest of the small hours will arrive, "HH:mm"; empty until they have said so. */
  arrivalTime = ''
  /** Earlier searches, the newest first. */
  records: readonly HotelSearchCondition[] = []

  constructor(user: Pick<AccountRecord, 'CorpCode'>) {
    this.request = {
      ...nowhere,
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

  /** The earliest time at which a guest of the small hours can arrive; never after six. */
  earliestArrival(): string {
    const time = soon().slice(11)
    return time > '06:00' ? '06:00' : time
  }

  /** The search as it is sent now. Its mark for the small hours goes when that night is over, and is never set here. */
  condition(): HotelSearchCondition {
    return {
      ...(this.request.isSmallhours ? setIsSmallhours(this.request) : { ...this.request, isSmallhours: false }),
      arriveInDate: this.arrivalTime ? `${toDay()}T${this.arrivalTime}` : soon(),
    }
  }

  setPrivate(isPrivate: boolean): void {
    this.isPrivate = isPrivate
  }

  setRequest(request: HotelSearchCondition): void {
    this.request = setIsSmallhours(request)
    void findCountry(this)
  }

  change(fields: Partial<HotelSearchCondition>): void {
    const { CityCode = this.request.CityCode } = fields
    // Nothing that is known of a place outlives its city.
    const place = CityCode !== this.request.CityCode && nowhere
    this.setRequest({ ...this.request, ...place, ...fields })
  }

  setArrivalTime(time: string): void {
    this.arrivalTime = time
  }

  /** Searches in a city, at a place in it, or at the user's position. */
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

  /** Fills the form with the latest search; in the small hours, with the night that has begun. */
  getHistory(): void {
    this.records = storedHistory().map(renewed)
    const request = this.records[0] ?? this.request
    this.setRequest({ ...request, ...(sellsLastNight(request) && lastNight()) })
  }

  /** Takes over an earlier search. The keyword goes when the city changes. */
  setCurrentHistory(record: HotelSearchCondition): void {
    if (record.CityCode !== this.request.CityCode) this.clearKeyword()
    this.setRequest(record)
  }

  /** Saves where and when was searched, not for whom or under which application. */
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
