/*
 * Supplies the trips, list rows, hotels and rates that tests start from, with fixed days and
 * amounts so that expected results can be written out. The builders spread the caller's changes
 * last, so a test states just what differs. The merge is one level deep: a nested object among the
 * changes replaces the default one whole.
 */
import type { HotelSearchCondition } from '~/services/booking/searchConditions'
import type { HotelDetail } from '~/services/methods/hotels'
import type { HotelListRow, HotelTrip, RoomRate } from './handOffs'

/** Two nights in Shanghai on business, for one traveller. */
export const trip = (param: Partial<HotelSearchCondition> = {}, more: Partial<HotelTrip> = {}): HotelTrip => ({
  param: {
    CityCode: 'CNSHA',
    DistrictCode: 'CNSHA',
    DistrictName: '上海',
    CheckInDate: '2027-03-18',
    CheckOutDate: '2027-03-20',
    OfficeID: 'C1',
    Adult: 1,
    Children: 0,
    ChildrenAge: [],
    RoomCount: 1,
    ...param,
  },
  employee: [{ PersonCode: 'P1', PersonName: '李雷', PolicyID: 53 }],
  isPrivate: false,
  ...more,
})

export const binding = { ID: '7', JourneyID: '8', BTANr: 'RN7', PayCompanyCode: 'C9', IsAccompanyingLeader: false }

/**
 * The business days reach one day beyond the default trip on either side: 17 to 21 March around a
 * stay from 18 to 20.
 */
export const businessInfo: HotelTrip['businessInfo'] = {
  info: { costCenterID: 3, reason: '验收' },
  detail: { StartDate: '2027-03-17', EndDate: '2027-03-21' },
}

/**
 * The cast hides the fields that are left out; code that reads one of them gets undefined.
 */
export const listRow = (HotelID = 'H1', more: Partial<HotelListRow> = {}) =>
  ({ HotelID, Star: '4', ...more }) as HotelListRow

export const hotelRecord = { HotelID: 'H1', HotelName: '汀朔酒店', CityCode: 'CNSHA', CityName: '上海' } as HotelDetail

/** A rate of 500 yuan for the stay, within the policy. */
export const rate = (more: Partial<RoomRate> = {}) =>
  ({
    RateCode: 'R1',
    RoomName: '大床房',
    AveragePrice: 240,
    TotalAmount: 500,
    VendorAveragePriceExchange: 200.1,
    ServiceFee: 10,
    ServiceFeeType: 'perNightroom',
    NightlyRateList: ['2027-03-18', '2027-03-19'].map((day) => ({ Date: day, Rate: 240, IsViolated: false })),
    ...more,
  }) as RoomRate

/**
 * Meant to be spread into a rate. A second argument replaces the default mark instead of adding to
 * it: breach(50, {}) has an excess of 50 and no OutOfRange.
 */
export const breach = (Excess: number, more: object = { OutOfRange: true }) => ({
  IsPolicyViolated: true,
  PolicyViolations: [{ ViolationReason: '超过600元', PriceLimit: 600, Excess, ...more }],
})
