/*
 * Fills the world with travel applications in various states, along with some bookings made under
 * one of them. A plan with days relative to today becomes a request note, which is saved and
 * decided through the ordinary rules at past moments of the world's clock. The older kind of
 * application is written straight into its map instead. People have to be in the world beforehand,
 * since missing ones are skipped, and settle runs at the end to carry out what has fallen due.
 */
import type { JourneyContent, RequestNote } from '~/services/methods/applications'
import { ApplicationStatus } from '../../../src/services/codes/approvals'
import { ProductCategory } from '../../../src/services/codes/productCategory'
import { RecordAction } from '../../../src/services/codes/recordActions'
import { decideApplication, OlderStatus, saveApplication } from '../rules/applications'
import { holdersOf } from '../rules/people'
import { settle } from '../rules/settle'
import { chinaDay, DAY, dayStart, HOUR } from '../values/clock'
import type { Application } from '../world/applications'
import type { Person, World } from '../world/World'
import { booked, daysAgo } from './booked'

const city = (code: string, name: string) => ({ code, name })
const shenzhen = city('CNSZX', '深圳')
/**
 * The city constants are compared by identity in neighbourOf, so a plan has to pass this very
 * object: a copy would be sent to 杭州 instead of 天津.
 */
const beijing = city('CNBJS', '北京')
const shanghai = city('CNSHA', '上海')

/** Where one goes by train for a day. */
const neighbourOf = (place: typeof shenzhen) => (place === beijing ? city('CNTSN', '天津') : city('CNHGH', '杭州'))

const route = (from: typeof shenzhen, to: typeof shenzhen, day: string) => ({
  DepartureCode: from.code,
  DepartureName: from.name,
  ArrivalCode: to.code,
  ArrivalName: to.name,
  DepartureDate: day,
})

/** Airlines have codes of their own for cities. */
const byAir = ({ code, name }: typeof shenzhen) => ({ code: code.slice(2), name })

/**
 * Only purpose and days are required. Without the others, one person flies to 北京 on the first day
 * and back on the last, with flights as the only product.
 */
interface Plan {
  purpose: string
  /** First and last day, counted from today. */
  days: [from: number, until: number]
  /** The day of the flight there, where that is not the first. */
  leaves?: number
  companions?: Person[]
  /** Every product, or only flights. */
  isFull?: boolean
  to?: typeof shenzhen
}

/**
 * Days are counted from the world's time at the moment of the call, so the caller decides whether
 * they are relative to today or to the day of sending.
 */
function toNote(
  world: World,
  applicant: Person,
  { purpose, days, leaves = days[0], companions = [], isFull, to = beijing }: Plan,
): RequestNote {
  const day = (days: number) => chinaDay(dayStart(world.now, days))
  const [from, until] = [day(days[0]), day(days[1])]
  const travellers = [applicant, ...companions]
  // The travellers go into each trip as JSON text, not as objects, and the applicant comes first.
  const AccompanyingPerson = JSON.stringify(
    travellers.map(({ userCode, personCode, name, policy, phone }) => ({
      AccountCode: userCode,
      PersonCode: personCode,
      FullName: name,
      PolicyID: policy,
      Phone: phone,
    })),
  )
  // The flight out is on the day of leaving and the flight back on the last day of the plan, both
  // with the airlines' shorter city codes.
  const flights: JourneyContent = {
    Type: 'Air',
    TripType: 1,
    Air: {
      Trips: [
        { ...route(byAir(shenzhen), byAir(to), day(leaves)), AccompanyingPerson },
        { ...route(byAir(to), byAir(shenzhen), until), AccompanyingPerson },
      ],
    },
  }
  // Used only for a full plan. With days -1 to 9 and leaving on day 1, the hotel runs from day 1
  // to 9, the train goes on day 3, and the car covers all days from -1 to 9.
  const others: JourneyContent[] = [
    {
      Type: 'Hotel',
      Hotel: {
        Trips: [
          {
            DistrictCode: to.code,
            DistrictName: to.name,
            CheckInDate: day(leaves),
            CheckOutDate: until,
            RoomCount: 1,
            AccompanyingPerson,
          },
        ],
      },
    },
    { Type: 'Train', Train: { Trips: [{ ...route(to, neighbourOf(to), day(leaves + 2)), AccompanyingPerson }] } },
    {
      Type: 'Other',
      Other: {
        Trips: [
          {
            Type: 'Car',
            IsGoBack: true,
            UseMode: [1],
            Qty: 5,
            StartTime: '06:00',
            EndTime: '23:00',
            StartDate: from,
            EndDate: until,
            DepartureLocation: '',
            ArrivalLocation: '',
            DepartureInfos: [
              { cityCode: to.code, cityName: to.name },
              { cityCode: shenzhen.code, cityName: shenzhen.name },
            ],
            DepartureCode: `${to.code},${shenzhen.code}`,
            DepartureName: `${to.name},${shenzhen.name}`,
            ArrivalCode: '',
            ArrivalName: '',
            DepartureDate: from,
            AccompanyingPerson,
          },
        ],
      },
    },
  ]
  // The end date is stretched to the last second of its day, so that the last day still belongs to
  // the application.
  return {
    DocTypeID: 7,
    CompanyCode: applicant.company,
    UserCode: applicant.userCode,
    StaffCode: applicant.personCode,
    DepartmentCode: applicant.department,
    DepartmentCName: world.departments.get(applicant.department)?.name ?? '',
    BusinessPurpose: purpose,
    Participants: travellers.map(({ userCode, personCode, name, policy }) => ({
      DisplayOrder: 1,
      Action: RecordAction.Add,
      StaffCode: personCode,
      UserCode: userCode,
      UserName: name,
      PolicyID: policy,
    })),
    DisplayParticipant: travellers.map(({ name }) => name).join(','),
    StartDate: from,
    EndDate: `${until}T23:59:59`,
    CostCenterID: applicant.costCentre,
    CostCenterInfo: world.costCentres.get(applicant.costCentre)?.name ?? '',
    TotalAmount: isFull ? 20_000 : 8000,
    StatusID: ApplicationStatus.Waiting,
    Action: RecordAction.Add,
    RequestNoteJourneys: [flights, ...(isFull ? others : [])].map((JourneyContent) => ({
      Action: RecordAction.Add,
      JourneyContent,
    })),
    RNExpenseCategoryDetails: [],
    PurchaserDetails: [],
    HeadlineID: 2,
    Headline: '',
    HeadlineCompanyCode: '',
    ProjectID: 4,
    ProjectName: '',
    Remark: '',
  }
}

/** An application that was sent some days ago, and what its approvers have said since. */
function appliedAgo(
  world: World,
  ago: number,
  applicant: Person,
  plan: Plan,
  approvers: string[],
  decisions: boolean[] = [],
): Application {
  // The note is built before the clock is turned back, so the plan's days count from today and not
  // from the day of sending.
  const note = toNote(world, applicant, plan)
  const moment = world.now - ago
  const application = world.at(moment, () =>
    saveApplication(world, applicant, {
      ...note,
      ApproveContext: {
        Rule: null,
        ApprovalUsers: approvers.map((code, index) => ({
          RoleID: 12 + index,
          Users: [{ UserCode: code, Name: world.persons.get(code)?.name ?? '' }],
        })),
      },
    }),
  )
  // Decisions go with approvers by position, each an hour after the one before. Fewer decisions
  // than approvers leave the application waiting for the rest, and the time since sending must be
  // longer than the hours the decisions take.
  for (const [index, isPass] of decisions.entries()) {
    const approver = world.persons.get(approvers[index] ?? '')
    // An approver who is not in the world is passed over, and the later decisions keep their
    // hours.
    if (approver)
      world.at(moment + (index + 1) * HOUR, () =>
        decideApplication(world, approver, application.id, { isPass, remark: isPass ? '同意' : '请合并到下月的行程' }),
      )
  }
  return application
}

function seedCurrent(world: World): void {
  const applicant = world.persons.get('U1005')
  const companion = world.persons.get('U1010')
  if (!applicant || !companion) return
  // Holders of role 12 come before those of role 13, in the order in which they decide. appliedAgo
  // numbers roles by position, so the numbers and the pairs of decisions below fit while each role
  // has one holder here.
  const both = [12, 13].flatMap((role) => holdersOf(world, role, applicant.department).map(({ userCode }) => userCode))
  // Sent six days ago and approved within two hours, so it is already approved when the bookings
  // of three and two days ago refer to it.
  const running = appliedAgo(
    world,
    6 * DAY,
    applicant,
    { purpose: '北京客户项目验收', days: [-1, 9], leaves: 1, companions: [companion], isFull: true },
    both,
    [true, true],
  )
  // Her colleague follows a day later; her own flights are still to be booked.
  const under = { RecordID: running.number, travellers: [applicant, companion] }
  const month = { payment: 'month' } as const
  const guests = [applicant.name, companion.name]
  // The travellers given after the spread replace the pair, so this flight is for the companion
  // alone.
  booked(world, daysAgo(world, 3), applicant, (pick) => pick.flight([[2, 'SZX', 'BJS']], month), {
    ...under,
    travellers: [companion],
  })
  // Eight nights from day 1 end on day 9, matching the stay in the application, with a room for
  // each of the two guests.
  booked(world, daysAgo(world, 3), applicant, (pick) => pick.hotel(1, 8, 'BJS', { ...month, guests }), under)
  // Day 3 and the route to 天津 are those of the application's train trip, two days after leaving.
  booked(world, daysAgo(world, 2), applicant, (pick) => pick.train([3, 'BJS', 'TSN'], { ...month, adults: 2 }), under)

  // Without decisions this one still waits for its first approver.
  appliedAgo(world, 2 * HOUR, applicant, { purpose: '上海产品发布会', days: [12, 14], to: shanghai }, both)
  // The first approver agrees and the second refuses, which gives a rejected application with a
  // partly approved history.
  appliedAgo(world, 9 * DAY, applicant, { purpose: '供应商走访', days: [3, 5], to: shanghai }, both, [true, false])
  const cancelled = appliedAgo(world, 12 * DAY, applicant, { purpose: '行业展会', days: [5, 7] }, both)
  // Cancelling means saving the same note again under its existing id with a new status, here one
  // day after it was sent.
  world.at(world.now - 11 * DAY, () =>
    saveApplication(world, applicant, {
      ...cancelled.note,
      ID: cancelled.id,
      StatusID: ApplicationStatus.Cancelled,
      Action: RecordAction.Change,
    }),
  )
  // The trip itself is over, and it was sent ten days before it began.
  appliedAgo(world, 40 * DAY, applicant, { purpose: '年度技术交流', days: [-30, -26] }, both, [true, true])
}

/** The older kind, which the first account's other company still has. */
function seedOlder(world: World): void {
  const applicant = world.persons.get('U2001')
  const approver = world.persons.get('U1002')
  if (!applicant || !approver) return
  // The third value is the approver's own state. A closed application still shows that the
  // approver had agreed.
  const states = [
    [OlderStatus.Waiting, '审批中', OlderStatus.Waiting],
    [OlderStatus.Approved, '审批通过', OlderStatus.Approved],
    [OlderStatus.Closed, '已关闭', OlderStatus.Approved],
  ] as const
  for (let index = 0; index < 12; index += 1) {
    // The three states take turns, so twelve applications give four of each. The fallback only
    // satisfies the compiler, since the remainder stays within 0 to 2.
    const [status, name, step] = states[index % 3] ?? states[0]
    const day = (days: number) => `${chinaDay(dayStart(world.now, days))}T00:00:00`
    const id = 71001 + index
    // Each trip lasts three days and starts a day later than the one before: index 5 leaves on day
    // 8, returns on day 11 and goes to 北京, as odd ones do.
    const trip = {
      TripType: 'RT' as const,
      DepartureDate: day(3 + index),
      ArrivalDate: day(6 + index),
      DepartureCityName: '上海',
      DepartureCityCode: 'SHA',
      ArrivalCityName: index % 2 ? '北京' : '深圳',
      ArrivalCityCode: index % 2 ? 'BJS' : 'SZX',
    }
    // Stored directly, without saveApplication or decideApplication, so status, approver's state
    // and dates have to agree with each other here.
    world.olderApplications.set(id, {
      ID: id,
      BTANr: `BTA${id}`,
      ApplicantUserCode: applicant.userCode,
      ApplicantUserName: applicant.name,
      StatusID: status,
      StatusCName: name,
      Reason: index % 2 ? '数据平台上线支持' : '季度例会',
      CostCenterID: applicant.costCentre,
      CostCenterInfo: '平台建设费用',
      CompantionDisplay: applicant.name,
      TravelPolicyContent: '最高舱位限制经济舱;其他城市价格限制:450元/间/夜',
      CreateDate: day(-index * 4),
      Persons: [{ PersonCode: applicant.personCode }],
      Contents: [
        { Content: { ProductCategoryID: ProductCategory.DomesticFlight, Segment: trip } },
        {
          Content: {
            ProductCategoryID: ProductCategory.Hotel,
            Hotel: {
              DepartureCityName: trip.ArrivalCityName,
              DepartureCityCode: `CN${trip.ArrivalCityCode}`,
              CheckInDate: trip.DepartureDate,
              CheckOutDate: trip.ArrivalDate,
            },
          },
        },
      ],
      AApproveUser: [
        {
          UserCode: approver.userCode,
          UserName: approver.name,
          RoleID: 12,
          IsPass: step === OlderStatus.Approved,
          StatusID: step,
          StatusCName: step === OlderStatus.Approved ? '审批通过' : '待审批',
          CreateDate: day(-index * 4),
          OperationDate: step === OlderStatus.Approved ? day(-index * 4 + 1) : undefined,
        },
      ],
    })
  }
}

export function seedApplications(world: World): void {
  seedCurrent(world)
  // Codes without a person vanish from the list, which moves the later colleagues forward and so
  // changes who gets which state below.
  const colleagues = ['U1021', 'U1022', 'U1036', 'U1037', 'U1051', 'U1052'].flatMap(
    (code) => world.persons.get(code) ?? [],
  )
  // They were sent 5 to 30 hours ago. The first four wait, the fifth is approved and the sixth
  // refused. The fifth was sent 25 hours ago, so its answer, an hour later, lies in the past.
  for (const [index, applicant] of colleagues.entries())
    appliedAgo(
      world,
      (index + 1) * 5 * HOUR,
      applicant,
      { purpose: index % 2 ? '渠道商培训' : '区域销售会议', days: [6 + index, 8 + index], to: shanghai },
      ['U1002'],
      index < 4 ? [] : [index === 4],
    )
  const first = world.persons.get('U1001')
  if (first) {
    // A full plan that is already approved, with its trip starting in two days and nothing booked
    // for it here.
    appliedAgo(
      world,
      4 * DAY,
      first,
      { purpose: '拜访华东客户', days: [2, 6], isFull: true, to: shanghai },
      ['U1002'],
      [true],
    )
    // Its trains are not on sale yet.
    appliedAgo(world, 5 * DAY, first, { purpose: '华北渠道年会', days: [21, 24], isFull: true }, ['U1002'], [true])
  }
  seedOlder(world)
  // Comes last, so that steps which fell due since the backdated bookings are carried out in order
  // of time up to now.
  settle(world)
}
