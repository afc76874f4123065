/** What the role of a new company's employees may do. */
export const employeeRights = [
  1058, 1059, 1060, 1283, 1233, 1065, 1069, 1073, 1080, 1081, 1082, 1083, 1084, 1085, 1086, 1087, 1088, 1089, 1090,
  1091, 1224, 1225, 1226, 1092, 1093, 1094, 1095, 1096, 1097, 1098, 1105, 1112, 1113, 1117, 1118, 1119, 1114, 1115,
  1116, 1235, 1236, 1237,
]

/**
 * Both flight policies below use these rules: the domestic one is this very object, the
 * international one a copy with one more field. A rule changed here changes both.
 */
const airRules = {
  HighestCabin: 'C',
  AgreementAirline: false,
  LatestBooking: null,
  TimeLowTicket: null,
  TicketDiscountUpperLimit: null,
  DepartureTimeStart: null,
  DepartureTimeEnd: null,
  ArriveTimeStart: null,
  ArriveTimeEnd: null,
  DepartureLowestCount: null,
}

/**
 * The set-up sends this object twice in one request, as QelPolicyContent and as Content. Prices
 * are strings: '2000' holds for the four cities listed, '600' for the others.
 */
export const policyContent = {
  PolicyInternational: { ...airRules, OnlyDirectFlight: false },
  PolicyDomestic: airRules,
  PolicyDomesticTrain: { ExpreeTrainClassLimit: null, BerthClassLimit: null, OtherClassLimit: null },
  PolicyHotel: {
    OtherCityPriceLimit: '600',
    ConfigCityPriceLimits: [
      {
        Price: '2000',
        Cities: [
          { Code: 'CNBJS', Name: '北京' },
          { Code: 'CNSHA', Name: '上海' },
          { Code: 'CNCAN', Name: '广州' },
          { Code: 'CNSZX', Name: '深圳' },
        ],
      },
    ],
    StarLimit: null,
    AgreementHotel: false,
  },
}

/**
 * Sent twice as well, as ApproveContent and as Content, in the request that ties the approval rule
 * to the employees' role.
 */
export const approveContent = {
  noNeed: false,
  violationApproval: true,
  hasPassenger: false,
  personalPayment: true,
  companyMonthPayment: false,
  companyCashAccount: false,
}
