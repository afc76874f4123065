import type { Policy } from '../world/World'

/** 53 is the number by which the client knows a company without a travel policy. */
export const policies: Omit<Policy, 'company'>[] = [
  {
    id: 11,
    name: '员工差旅标准',
    rules: {
      PolicyDomestic: { HighestCabin: 'Y', TimeLowTicket: 120 },
      PolicyInternational: { HighestCabin: 'Y', LatestBooking: 3 },
      PolicyDomesticTrain: {
        ExpreeTrainClassLimit: 'rz2',
        OtherClassLimit: 'yz',
        BerthClassLimit: 'yw',
        MovingClassLimit: 'dw2',
        PolicyTrainLeader: {
          LeaderANoFirstBerth: true,
          ExpreeTrainClassLimit: 'rz1',
          BerthClassLimit: 'rwx',
          MovingClassLimit: 'dw1',
        },
      },
      PolicyHotel: {
        ConfigCityPriceLimits: [
          {
            Price: 600,
            Cities: [
              { Code: 'CNBJS', Name: '北京', Price: 650 },
              { Code: 'CNSHA', Name: '上海' },
              { Code: 'CNCAN', Name: '广州' },
            ],
          },
        ],
        OtherCityPriceLimit: 450,
        StarLimit: 4,
        AgreementHotel: true,
      },
      PolicyCarV2: {
        Exceeding: 'MixedPay',
        Grade: { IsUseful: true, CarType: [{ CarTypeCode: 'Economic', Exceeding: 'MixedPay' }] },
        Cost: {
          IsUseful: true,
          Detail: { UpperLimitType: 'T', UpperLimit: 100, Exceeding: 'MixedPay', IsBookingLow: false },
        },
      },
    },
  },
  {
    id: 12,
    name: '管理层差旅标准',
    rules: {
      PolicyDomestic: {
        HighestCabin: 'C',
        TicketDiscountUpperLimit: 10,
        LatestBooking: 1,
        TimeLowTicket: 60,
        FlightLowestPrice: true,
        BookingYcabin: true,
        AgreementAirline: true,
        DepartureTimeStart: '07:00',
        DepartureTimeEnd: '22:00',
        DepartureLowestCount: 5,
      },
      PolicyInternational: {
        HighestCabin: 'C',
        LatestBooking: 2,
        AgreementAirline: true,
        OnlyDirectFlight: true,
      },
      PolicyDomesticTrain: {
        ExpreeTrainClassLimit: 'rz1',
        OtherClassLimit: 'rz',
        BerthClassLimit: 'rwx',
        MovingClassLimit: 'dw1',
      },
      PolicyHotel: {
        ConfigCityPriceLimits: [
          {
            Price: 900,
            Cities: [
              { Code: 'CNBJS', Name: '北京', Price: 1000 },
              { Code: 'CNSHA', Name: '上海', Price: 1000 },
            ],
          },
        ],
        OtherCityPriceLimit: 800,
        StarLimit: 5,
        AgreementHotel: true,
      },
      PolicyCarV2: {
        Exceeding: 'ExceedNoPay',
        Grade: {
          IsUseful: true,
          CarType: [
            { CarTypeCode: 'Economic', Exceeding: 'ExceedNoPay' },
            { CarTypeCode: 'Comfortable', Exceeding: 'ExceedNoPay' },
          ],
        },
        Cost: {
          IsUseful: true,
          Detail: { UpperLimitType: 'S', UpperLimit: 200, Exceeding: 'ExceedNoPay', IsBookingLow: false },
        },
      },
    },
  },
  { id: 53, name: '无差旅政策', rules: {} },
]
