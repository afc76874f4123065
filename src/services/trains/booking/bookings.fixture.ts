/*
 * Builds sample bookings for tests. `chosenTrain` puts together the results of `traveller`, `seat`
 * and `train`, and each call makes new objects. Overrides are spread last and only one level deep,
 * so passing `datas` or `items` replaces that whole object. The casts let fields be left out, so a
 * test must supply any further field that its code reads.
 */
import type { TrainData, TrainLeftTicket } from '~/services/methods/trains'
import type { ChosenSeat, TrainTraveller } from '~/services/trains/trainBooking'
import type { TrainUserRecord } from '~/services/trains/userStore'
import type { ChosenTrain } from './trainLegs'

/** An employee with an identity card and a mobile number. */
export const traveller = (
  PersonCode: string,
  more: Partial<TrainTraveller> = {},
  born = '19900501',
): TrainTraveller => ({
  Type: 2,
  PersonCode,
  PersonName: `旅客${PersonCode}`,
  Proofs: [{ Name: 'ID', Value: `110101${born}0011` }],
  Annts: [{ Name: 'Phone', Value: '13900000001' }],
  ...more,
})

/**
 * The class and price match the 二等座 entry of G1 in `chosenTrain`, so a lookup by name finds the
 * booked class. `canHb: 0` means no queueing; with 1, `isWaiting` is true for an unchanged booking
 * without a transfer.
 */
export const seat = (more: Partial<ChosenSeat> = {}) =>
  ({ type: '二等座', code: 'rz2', price: 553.5, flag: 1, canHb: 0, contentStatus: false, ...more }) as ChosenSeat

/** A train that sells these classes at these prices, five tickets of each. */
export const train = (train_code: string, prices: Record<string, number> = {}, from_time = '23:30') =>
  ({
    train_code,
    from_station: '北京南',
    arrive_station: '上海虹桥',
    train_pro1: 'VNP',
    train_pro2: 'AOH',
    from_date: '2027-05-01',
    from_time,
    cost_time: 90,
    trainSeatDetails: Object.entries(prices).map(([SeatName, Price]) => ({ SeatName, Price, SeatCnt: '5' })),
  }) as TrainLeftTicket & TrainData & { trainSeatDetails: [] }

/** Two employees on G1, bought without the railway's check for a fee of 10 a ticket. */
export const chosenTrain = (more: Partial<ChosenTrain> = {}) =>
  ({
    from_station: '北京',
    arrive_station: '上海',
    form_city: '北京',
    arrivel_city: '上海',
    travel_time: '2027-05-01',
    isPrivate: false,
    recordID: '',
    employees: [traveller('1'), traveller('2')],
    items: seat(),
    datas: { return_code: '000', queryKey: 'key', train_data: train('G1', { 二等座: 553.5, 一等座: 900 }) },
    serviceFeeV2: [{ BuyWay: 908, ServicePrice: 10 }],
    subProductCategoryID: 908,
    ...more,
  }) as ChosenTrain

/**
 * One shared object, unlike the builders' results, so a change made to it in one test is seen by
 * the next.
 */
export const trainUser = {
  FullName: '李雷',
  PhoneNumber: '13800000001',
  CompanyCode: 'C1',
  costs: { CostID: 3, CostName: '市场费用', CompanyCode: 'C1' },
  permission: [],
  reasons: [
    { ID: 7, ReasonContent: '拜访客户' },
    { ID: 0, ReasonContent: '自定义', Content: '' },
  ],
  policys: [{ ID: 0, ReasonContent: '自定义', Content: '' }],
} as Partial<TrainUserRecord> as TrainUserRecord
