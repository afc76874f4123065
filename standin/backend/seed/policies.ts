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
  {
    id: 13,
    name: '总经理差旅标准',
    // One rule of every kind.
    rules: {
      PolicyDomestic: {
        HighestCabin: 'F',
        TicketDiscountUpperLimit: 10,
        LatestBooking: 1,
        TimeLowTicket: 30,
        FlightLowestPrice: true,
        BookingYcabin: true,
        AgreementAirline: true,
        DepartureTimeStart: '08:00',
        DepartureTimeEnd: '12:00',
        DepartureLowestCount: 3,
        ArriveTimeStart: '10:00',
        ArriveTimeEnd: '23:00',
      },
      PolicyInternational: { HighestCabin: 'C', OnlyDirectFlight: true },
      PolicyDomesticTrain: { ExpreeTrainClassLimit: 'rz1', OtherClassLimit: 'rz', BerthClassLimit: 'rwx' },
      PolicyHotelV2: {
        DistrictAreas: [
          {
            DistrictAreaNr: [{ Name: '三亚' }, { Name: '海口' }],
            PriceLimit: 900,
            HotDateLimit: {
              HotDate: [{ StartDate: '2027-01-20T00:00:00', EndDate: '2027-02-28T00:00:00' }],
              HotMonth: [7, 8],
              PriceLimit: 1500,
            },
            Stars: [5],
            AgreementHotel: true,
          },
          { DistrictAreaNr: [], IsOtherPriceLimit: true, PriceLimit: 800 },
        ],
      },
      PolicyHotel: {
        ConfigCityPriceLimits: [
          { Price: 1200, Cities: [{ Code: 'CNBJS', Name: '北京' }] },
          { Price: 1000, Cities: [{ Code: 'CNHGH', Name: '杭州' }] },
        ],
        OtherCityPriceLimit: 800,
        StarLimit: 5,
        AgreementHotel: true,
      },
      PolicyCarV2: {
        Scene: 'S',
        Exceeding: 'Reasons',
        Grade: { IsUseful: true, CarType: [{ CarTypeCode: 'Comfortable' }, { CarTypeCode: 'Business' }] },
        Cost: { IsUseful: true, Detail: { UpperLimitType: 'T', UpperLimit: 600 } },
        Time: {
          IsUseful: true,
          Detail: {
            IsWeekday: true,
            IsWeekend: true,
            UseCarTimeTypes: [
              { TimeType: 1, StartTime: '06:00', EndTime: '23:00' },
              { TimeType: 2, StartTime: '08:00', EndTime: '20:00' },
            ],
          },
        },
        Place: {
          IsUseful: true,
          Detail: { IsRestrictedCity: true, Cities: [{ Name: '深圳' }, { Name: '上海' }], RestrictedCity: 'Allow' },
        },
        Settlement: { IsUseful: true, SetmentDetail: [{ Code: 'M' }] },
      },
    },
  },
  { id: 53, name: '无差旅政策', rules: {} },
]
