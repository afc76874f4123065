/*
 * Builds one approved travel application as sample data, with a flight, a hotel and a car journey.
 * Its dates are counted from today when the module loads, so the trip starts tomorrow whenever the
 * gallery is opened. The same journeys go into the application twice, once wrapped with an ID and
 * once as they are.
 */
import dayjs from 'dayjs'
import { ApplicationStatus } from '~/services/codes/approvals'
import { RecordAction } from '~/services/codes/recordActions'
import type { JourneyContent, RequestNote, RequestNoteSummary } from '~/services/methods/applications'

const day = (offset: number) => dayjs().add(offset, 'day').format('YYYY-MM-DD')
/**
 * The travellers are kept as JSON text, not as an array. Two share policy 11 and the third has 12,
 * so the group is of mixed policy.
 */
const AccompanyingPerson = JSON.stringify([
  { PersonCode: 'P1', FullName: '陈思远', PolicyID: 11 },
  { PersonCode: 'P2', FullName: '欧阳文静', PolicyID: 11 },
  { PersonCode: 'P3', FullName: '林志强', PolicyID: 12 },
])
/**
 * The city's name serves as its code too. The car journey passes '' for `to`, which leaves the
 * arrival empty.
 */
const route = (from: string, to: string, offset: number) => ({
  DepartureCode: from,
  DepartureName: from,
  ArrivalCode: to,
  ArrivalName: to,
  DepartureDate: day(offset),
  AccompanyingPerson,
})

const journeys: JourneyContent[] = [
  { Type: 'Air', Air: { Trips: [route('深圳', '呼和浩特', 1), route('呼和浩特', '深圳', 5)] } },
  {
    Type: 'Hotel',
    Hotel: {
      Trips: [
        {
          DistrictCode: 'CNHET',
          DistrictName: '呼和浩特',
          RegionName: '赛罕区',
          CheckInDate: day(1),
          CheckOutDate: day(5),
          AccompanyingPerson: JSON.stringify([{ PersonCode: 'P1', FullName: '陈思远' }]),
        },
      ],
    },
  },
  { Type: 'Other', Other: { Trips: [{ Type: 'Car', ...route('呼和浩特,包头', '', 1) }] } },
]

/**
 * The IDs of the wrapped journeys run from 1 to 3. Both lists hold the same content objects, so a
 * change made through one shows in the other.
 */
export const application: RequestNote & RequestNoteSummary = {
  ID: 61001,
  RNNr: 'RN61001',
  DocTypeID: 7,
  CompanyCode: 'C01',
  UserCode: 'U1001',
  UserName: '陈思远',
  StaffCode: 'P1',
  DepartmentCode: 'D8',
  DepartmentCName: '华南区',
  BusinessPurpose: '呼和浩特数据中心二期验收与客户拜访',
  Participants: [],
  DisplayParticipant: '陈思远,欧阳文静,林志强',
  StartDate: day(1),
  EndDate: `${day(5)}T23:59:59`,
  CreateDate: day(-1),
  CostCenterID: 1,
  CostCenterInfo: '华南销售中心',
  TotalAmount: 8000,
  StatusID: ApplicationStatus.Approved,
  StatusName: '审批通过',
  Action: RecordAction.Keep,
  RequestNoteJourneys: journeys.map((JourneyContent, index) => ({ ID: index + 1, JourneyContent })),
  JourneyContent: journeys,
  RNExpenseCategoryDetails: [],
  PurchaserDetails: [],
  HeadlineID: 2,
  Headline: '',
  HeadlineCompanyCode: '',
  ProjectID: 4,
  ProjectName: '',
  Remark: '',
}
