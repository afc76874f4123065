import type { SearchBasis } from '~/components/booking/search/SearchBasis'
import { accompaniesLeader } from '~/services/applications/accompaniesLeader'
import type { RequestNoteCondition } from '~/services/booking/convertCondition'
import { aside } from '~/services/core/async/aside'
import { answered, type Reply, refused } from '~/services/core/backend/reply'
import { addDays, earlierDay, laterDay, toDay } from '~/services/core/values/dates'
import type { RequestNote } from '~/services/methods/applications'
import type { TradeTrain } from '~/services/methods/trade'
import { employeeStore } from '~/services/trains/passengers/employeeStore'
import { passengerEditEnums } from '~/services/trains/passengers/passengers'
import { withoutCitySuffix } from '~/services/trains/search/trainCityStore'
import type { TrainSearchFilter } from '~/services/trains/trainBooking'
import { bookableDays } from '~/services/trains/trainTimes'
import { type TrainChangeOrder, userStore } from '~/services/trains/userStore'

type Fields = Partial<TrainSearchFilter>

export const newSearch = (): TrainSearchFilter => ({
  from_station: '北京',
  arrive_station: '上海',
  form_city: '北京',
  arrivel_city: '上海',
  travel_time: addDays(toDay(), 10),
  isPrivate: false,
  employees: [],
  ordinaryTrain: false,
  advancedTrain: false,
  isChange: false,
  changeTrainNumber: '',
  gdsCode: '',
  recordID: '',
  payCompanyCode: '',
  isAccompanyingLeader: false,
  costs: null,
  minDate: null,
  maxDate: null,
  myChecked: false,
})

/**
 * A search for a planned or booked ride begins with its day, as far as that can be booked; where it has none, with the
 * first day of its application that is not over.
 */
export function searchDays({ application, window, isChange }: SearchBasis, ride = ''): Fields {
  const [first, last] = bookableDays({ ...window, isChange })
  const day = toDay(ride) || window.minDate
  return {
    ...(day && { travel_time: laterDay(earlierDay(day, last), first) }),
    ...(window.minDate && { ...window, start: application?.StartDate, end: application?.EndDate }),
  }
}

/** The cost centre of an application or of an order. */
const settledCentre = (
  { CostCenterID: CostID, CostCenterInfo }: { CostCenterID: number | null; CostCenterInfo?: string },
  CompanyCode = '',
) => (CostID ? { CostID, CostName: CostCenterInfo, CompanyCode } : null)

/** The fields of a search that a train journey of an application settles. */
export function journeyFields({ content, detail, BTANr }: RequestNoteCondition): Fields {
  const { DepartureName = '', ArrivalName = '', CustomerOrderNr } = content.Train?.Trips?.[0] ?? {}
  return {
    recordID: `${detail.RNNr}.${BTANr.JourneyID}`,
    form_city: DepartureName,
    arrivel_city: ArrivalName,
    from_station: withoutCitySuffix(DepartureName),
    arrive_station: withoutCitySuffix(ArrivalName),
    businessPurpose: detail.BusinessPurpose,
    payCompanyCode: detail.PayCompanyCode ?? '',
    customerOrderNr: CustomerOrderNr,
    isAccompanyingLeader: BTANr.IsAccompanyingLeader,
    costs: settledCentre(detail, detail.CompanyCode),
  }
}

/** The trains of a whole city are searched; where a station names none, its own. */
const stationName = ({ CityName, StationName }: TradeTrain['DepartureStation']): string =>
  withoutCitySuffix(CityName ?? '') || StationName

/**
 * The fields of a search that the order of the changed ticket settles, and the application that it was booked under:
 * its days limit the search where it can be read.
 */
export async function readChange(
  changeOrder: TrainChangeOrder,
  place: number,
): Promise<Reply<{ fields: Fields; day: string; application?: RequestNote }>> {
  const { order, index, recordID } = changeOrder
  const train = order.EurailP2P?.Segments?.[0]?.Trains?.[place]
  const ids = index.toLowerCase().split(',')
  const passengers = (order.Passengers ?? []).filter(({ ID }) => ids.includes(String(ID).toLowerCase()))
  if (!train || passengers.length < ids.length) return refused('未找到需要改签的车票，请返回订单重新改签')

  // All passengers change their tickets under the policy of the order's first one. Where it is not known the next pages
  // ask for it.
  const code = order.Passengers?.[0]?.PassengerCode
  const [note, employees] = await Promise.all([
    recordID ? aside(userStore.getRequestNoteByID({ RNNr: recordID })) : undefined,
    code ? aside(employeeStore.get_employees(code)) : undefined,
  ])
  return answered({
    application: note,
    day: train.DepartureTime,
    fields: {
      isChange: true,
      changeOrder,
      isPrivate: order.TravelNatureCode !== 'Public',
      isAccompanyingLeader: accompaniesLeader(note, 'Train'),
      from_station: stationName(train.DepartureStation),
      arrive_station: stationName(train.ArrivalStation),
      gdsCode: order.GDSCode,
      changeTrainNumber: train.TrainNumber,
      businessPurpose: order.TravelPurpose,
      costs: settledCentre(order, userStore.userInfo?.CompanyCode),
      employees: passengers.map(({ Type, PassengerCode, Name, Birthday, CertType, CertNr }) => ({
        Type: passengerEditEnums.PASSENGEREDIT,
        PassengerTypeCode: Type,
        PassengerCode,
        PersonName: Name,
        PolicyID: employees?.[0]?.PolicyID ?? 0,
        Birthday,
        Proofs: [{ Name: CertType, Value: CertNr }],
      })),
    },
  })
}
