/*
 * Plays whole bookings through `Confirmation` against a small backend in memory that keeps the
 * orders made and the approvers written. `open` builds this backend and a page on it; a test then
 * submits, in some cases reloads, and compares the orders, the approvers, the sentences shown and
 * the calls of `finish`. Faults wait in a queue for each method and are used up one by one. The
 * recurring demand is that neither an order nor its approvers are written twice, and that the user
 * hears of it when a result is unknown.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { showModal, showNotice } from '~/platform/dialog'
import { ProductCategory } from '~/services/codes/productCategory'
import { answered, refused, unreachable } from '~/services/core/backend/reply'
import { HandOff } from '~/services/core/navigation/HandOff'
import { sessionState } from '~/services/core/session/sessionState'
import type { AccountRecord } from '~/services/methods/account'
import type { CusApproveRoutingPlan } from '~/services/methods/policy'
import { salesOrderAddServer } from '~/services/orders/orders'
import { PayWay, paymentPair } from '~/services/payments/paymentMethods'
import { backend, signedIn } from '~tests/session'
import { bookedBefore } from './bookedBefore'
import { type BookingApproval, bookingApproval } from './bookingApproval'
import { Confirmation, type MadeOrder, type Orderable } from './Confirmation'
import { isPaymentAuthorised } from './salesOrder'

vi.mock('~/platform/dialog')
// What a test leaves under this key would reach the next one. A drop that fails must not fail the
// test.
afterEach(() => new HandOff('SentOrder').drop().catch(() => {}))

/**
 * The short names serve as keys of `faults` and `carryOut` and as titles. A method added here also
 * gets a case of its own in which it is slow, and the type of `carryOut` then demands an answer
 * for it.
 */
const calls = {
  'QelApi.Tundral.CheckPassengerJournal': 'duplicate',
  'QelApi.CRM.CostByIDGet': 'centre',
  'QelApi.ApproveMgt.CustomerApproveByCondition': 'centreRule',
  'QelApi.ApproveMgt.CustomerCompanyApproveByCompCode': 'company',
  'QelApi.ApproveMgt.CusApproveUserByUserCode': 'rule',
  'QelApi.CRM.CompanyAuthPaymentByCompCode': 'authorised',
  'QelApi.SystemSecurity.UserRoleByResourceIDAndRoleID': 'holders',
  'QelApi.Tundral.SalesOrderAddAutoFlow': 'order',
  'QelApi.Tundral.PSOCustomerApproveRoutingAdd': 'routing',
  'QelApi.Qel.PSOCustomerApproveRoutingPlanBySONr': 'levels',
  'QelApi.Tundral.SimTradeGet': 'trade',
} as const
type Call = (typeof calls)[keyof typeof calls]

/**
 * What can happen to a request: it never arrives; it is carried out but its answer is lost, comes late or never; it is
 * refused; the backend is still at work on it.
 */
type Fault = 'dropped' | 'lost' | 'slow' | 'hanging' | 'refused' | 'pending'

interface Company {
  /** What befalls the next calls of a method, one after the other. */
  faults?: Partial<Record<Call, Fault[]>>
  /**
   * Gives the cost centre a rule of its own, with which the rules of the company and the user are
   * no longer needed.
   */
  hasCentreRule?: boolean
  /** The roles that nobody holds. */
  vacant?: string[]
}

/** A backend that keeps orders and their routing, and a page on it for a booking that two levels approve. */
function open(
  { faults = {}, hasCentreRule, vacant = [] }: Company = {},
  more: Partial<Orderable<MadeOrder, boolean>> = {},
) {
  // `orders` is both the number of orders and the ID of the latest; `inARow` is the longest chain
  // of calls that had to wait for one another.
  const world = { orders: 0, plans: [] as CusApproveRoutingPlan[], inARow: 0 }
  // Neither role names its people, so the holders of both have to be looked up.
  const Roles = [1, 2].map((ID) => ({ ID, Name: `角色${ID}`, SeqNr: ID }))
  const ApproveRules = [{ Condition: { CompanyMonthPayment: true }, ArrayOfRole: [{ Roles }] }]
  const carryOut: Record<Call, (param: Record<string, unknown>) => object> = {
    // Once an order exists this check finds it, so a second try meets the user's own order here.
    duplicate: () => ({ PassengerOrders: world.orders > 0 ? [{}] : null }),
    centre: () => ({ CostDetail: { ApproveID: hasCentreRule ? 7 : null } }),
    centreRule: () => ({ ApproveRules }),
    company: () => ({ CusCompanyApproves: null }),
    rule: () => ({ ApproveRules }),
    authorised: () => ({ CompanyAuthPayment: null }),
    // A vacant role is answered without a list rather than with an empty one, which makes
    // `approversOf` ask a second time before the level stays without users.
    holders: ({ RoleIDs }) => ({
      UserRoles: vacant.includes(String(RoleIDs)) ? undefined : [{ UserCode: `U${RoleIDs}`, UserName: '某人' }],
    }),
    order: () => ({ ID: ++world.orders, SOShortNr: `270000${world.orders}` }),
    // This is the first order whatever number is asked for, so a test that gets here may make only
    // one.
    trade: () => ({ Trade: { InnerID: { ID: '1' } } }),
    // Plans are added and never replaced, so that approvers written twice show up as doubled
    // levels.
    routing: ({ CusApproveRoutingPlans }) => ({ Count: world.plans.push(...(CusApproveRoutingPlans as [])) }),
    levels: () => ({ CusApproveRoutings: world.plans.length > 0 ? world.plans : null }),
  }
  let answeredInARow = 0
  signedIn()
  backend(async ({ method, param }) => {
    const call = calls[method as keyof typeof calls]
    if (!call) return { body: { Code: 0 } }
    // A call stands one place behind the longest chain answered so far. Calls sent together share
    // a place: after two answers in a row, two parallel calls are both third.
    const place = answeredInARow + 1
    world.inARow = Math.max(world.inARow, place)
    const fault = faults[call]?.shift()
    // The order of these lines matters: a dropped, pending or refused call ends before it changes
    // anything, while a lost, slow or hanging one is carried out first and only its answer
    // suffers.
    if (fault === 'dropped') return undefined
    if (fault === 'pending') return new Promise(() => {})
    if (fault === 'refused') return { body: { Code: 1, Msg: '不行' } }
    const Result = carryOut[call](param)
    // For a hanging call no timer is set, so this promise never resolves.
    await new Promise((resolve) => fault !== 'hanging' && setTimeout(resolve, fault === 'slow' ? 60 : 5))
    answeredInARow = Math.max(answeredInARow, place)
    return fault === 'lost' ? undefined : { body: { Code: 0, Result } }
  })

  const said: string[] = []
  // Read when a dialog opens, so a test can still change it after `open`. Unless it does, the user
  // declines.
  const user = { agrees: false }
  vi.mocked(showNotice).mockImplementation(async (content) => said.push(content) > 0)
  vi.mocked(showModal).mockImplementation(async ({ title, content }) => {
    said.push(title ? `${title}：${content}` : content)
    return user.agrees
  })
  const account = sessionState.record as AccountRecord
  const finish = vi.fn()
  // Each call makes a new page on the same backend, as a reload does; other names stand for
  // corrected travellers.
  const reload = (travellers = ['周砚青']) =>
    new Confirmation<MadeOrder, boolean>({
      subject: 'MU5101',
      travellers,
      approval: () =>
        bookingApproval(
          {
            category: ProductCategory.DomesticFlight,
            isPrivate: false,
            costCentre: 3,
            isAgainstPolicy: false,
            payment: paymentPair(PayWay.Month),
            travellers: ['P1'],
            hasOutsiders: false,
          },
          account,
        ),
      duplicate: () => bookedBefore([], () => ({ content: '已经下单' })),
      // Lists what the backend holds at that moment, so an order whose answer was lost can be told
      // by being new.
      find: async () =>
        answered(Array.from({ length: world.orders }, (_, place) => ({ SOShortNr: `270000${place + 1}` }))),
      prepare: () => isPaymentAuthorised(account),
      posts: () => [() => salesOrderAddServer({} as never)],
      // A storage that fails keeps nobody from the order.
      dropRecords: () => [Promise.reject(new Error('full'))],
      finish,
      ...more,
    })
  // One text for each level written; a level without users gives an empty one, as in `['', 'U2']`.
  const approvers = () =>
    world.plans.map(({ CusApproveRoleUsers }) => CusApproveRoleUsers.map(({ UserCode }) => UserCode).join())
  return { page: reload(), reload, world, approvers, said, user, finish }
}

const both = ['U1', 'U2']
const noRules = /^审批规则获取失败/
const noApprovers = /^客公司的审批人获取失败/
const doubt =
  /^未收到提交结果，订单可能已经生成，请先在“我的订单”中查看.*\n.*还没有审批人，请取消后重新提交，或致电客服/
const twice = (fault: Fault) => [fault, fault]
/**
 * What must be left in the backend, and the one sentence that the user may hear. Without a
 * sentence nothing may be said.
 */
type Ending = [orders: number, approvers: string[], said?: RegExp]
type Case = [string, Company, Ending]

test.each<Case>([
  ['all goes well', {}, [1, both]],
  ...Object.values(calls).map((call): Case => [`${call} is slow`, { faults: { [call]: ['slow'] } }, [1, both]]),
  ...(['lost', 'refused'] as const).flatMap((fault): Case[] => {
    // Some steps pass on the cause, the network's sentence or the backend's own words; rules and
    // approvers have fixed sentences for both faults.
    const backends = fault === 'lost' ? /^网络异常/ : /^不行$/
    // Each of the two roles is looked up twice at most. One fault is therefore made good by the
    // second try, while three leave at least one role without any answer.
    return [
      [`duplicate is ${fault}`, { faults: { duplicate: [fault] } }, [0, [], backends]],
      [`centre is ${fault}`, { faults: { centre: [fault] } }, [0, [], noRules]],
      [`its rule is ${fault}`, { hasCentreRule: true, faults: { centreRule: [fault] } }, [0, [], noApprovers]],
      [`company is ${fault}`, { faults: { company: [fault] } }, [0, [], noApprovers]],
      [`rule is ${fault}`, { faults: { rule: [fault] } }, [0, [], noRules]],
      [
        `what is not needed is ${fault}`,
        { hasCentreRule: true, faults: { company: [fault], rule: ['hanging'] } },
        [1, both],
      ],
      [`authorised is ${fault}`, { faults: { authorised: [fault] } }, [0, [], backends]],
      [`holders is ${fault} once`, { faults: { holders: [fault] } }, [1, both]],
      [`holders is ${fault} for good`, { faults: { holders: [...twice(fault), fault] } }, [0, [], noApprovers]],
    ]
  }),
  ['the order is refused', { faults: { order: ['refused'] } }, [0, [], /^不行$/]],
  ['the order does not arrive', { faults: { order: ['dropped'] } }, [0, [], doubt]],
  ['its answer is lost', { faults: { order: ['lost'] } }, [1, both]],
  [
    'the routing is refused',
    { faults: { routing: ['refused'] } },
    [1, [], /^订单2700001已提交，但审批人未能写入：不行$/],
  ],
  [
    'the routing does not arrive',
    { faults: { routing: ['dropped'] } },
    [1, [], /^订单2700001已提交，但未收到审批人的写入结果/],
  ],
  ['the answer to the routing is lost', { faults: { routing: ['lost'] } }, [1, both]],
  [
    'and so is the look at it',
    { faults: { routing: ['lost'], levels: ['lost'] } },
    [1, both, /未收到审批人的写入结果/],
  ],
  ['nobody holds the first level', { vacant: ['1'] }, [1, ['', 'U2']]],
  ['nobody holds any', { vacant: ['1', '2'] }, [1, [], /^订单2700001已提交，但没有找到审批人/]],
])('two taps on the button, and %s', async (_, company, [orders, levels, sentence]) => {
  const { page, world, approvers, said, finish } = open(company)
  // The second tap comes while the first is still at work, and must not lead to a second order.
  await Promise.all([page.submit(), page.submit()])
  expect([world.orders, approvers()]).toEqual([orders, levels])
  expect(said).toEqual(sentence ? [expect.stringMatching(sentence)] : [])
  // A known order is handed to `finish` once, and lacks approvers exactly where something had to
  // be said.
  const isKnown = orders > 0 && sentence !== doubt
  expect(finish.mock.calls.map(([{ lacksApprovers }]) => Boolean(lacksApprovers))).toEqual(
    isKnown ? [Boolean(sentence)] : [],
  )
})

// Four are the first round of reading, the holders, the order and its routing. A rule of the cost
// centre adds a fifth, because it can be asked for only when the cost centre is known.
test.each([
  [false, 4],
  [true, 5],
])('with a rule of the cost centre (%s) the user waits for %i calls in a row', async (hasCentreRule, count) => {
  const { page, world } = open({ hasCentreRule })
  await page.submit()
  expect(world.inARow).toBe(count)
})

test.each<[string, Company['faults']]>([
  ['refused', { routing: ['refused'] }],
  ['written without a word', { routing: ['lost'], levels: ['dropped'] }],
])('approvers that were %s stand once after the second try', async (_, faults) => {
  const { page, user, approvers, said } = open({ faults })
  // The user agrees to another try. After the refusal it writes the approvers; after the lost
  // answer they are already there, and it must find them instead of writing again.
  user.agrees = true
  await page.submit()
  expect([said.length, approvers()]).toEqual([1, both])
})

const askedAgain = /^上一次提交可能已经成功：请先在“我的订单”中查看/
const nothing = undefined

// Each list answers one call of `find`, and `undefined` stands for a failure. The first is taken
// before the order is sent, the others are compared with it. Only a single new number settles the
// doubt: with 2700001 and 2700002 both new, nobody can tell which one is meant.
test.each<[string, lists: (string[] | undefined)[], tries: number, string[], RegExp[]]>([
  ['at once', [[], ['2700001']], 1, both, []],
  ['beside an older one', [['2600001'], ['2700001', '2600001']], 1, both, []],
  ['before the next try', [[], [], ['2700001']], 2, both, [doubt, /^上一次提交已生成订单2700001/]],
  ['never', [[], [], []], 2, [], [doubt, askedAgain]],
  ['not among two new ones', [[], ['2700001', '2700002']], 1, [], [doubt]],
  ['not where nobody knows what was there before', [nothing, ['2700001']], 2, [], [doubt, askedAgain]],
])('an order whose answer was lost is found %s', async (_, lists, tries, levels, sentences) => {
  const find = async () => {
    const list = lists.shift()
    return list ? answered(list.map((SOShortNr) => ({ SOShortNr }))) : unreachable
  }
  const { page, world, approvers, said, finish } = open({ faults: { order: ['lost'] } }, { find })
  // The user agrees to nothing here, so even a second try that finds no order must not send
  // another.
  for (let each = 0; each < tries; each++) await page.submit()
  expect([world.orders, approvers()]).toEqual([1, levels])
  expect(said).toEqual(sentences.map((sentence) => expect.stringMatching(sentence)))
  expect(finish).toHaveBeenCalledTimes(levels.length > 0 ? 1 : 0)
})

test.each([
  ['a reload', undefined],
  ['a correction of the travellers', ['周砚清']],
])('the doubt outlives %s, and nothing is ordered twice', async (_, travellers) => {
  const { page, reload, world, said } = open({ faults: { order: ['hanging'] } }, { find: async () => unreachable })
  // Not awaited, because the answer never comes; the test goes on as soon as the backend has the
  // order.
  void page.submit()
  await vi.waitFor(() => expect(world.orders).toBe(1))
  const again = reload(travellers)
  await again.resume()
  await again.submit()
  expect(said).toEqual([expect.stringMatching(doubt), expect.stringMatching(askedAgain)])
  expect(world.orders).toBe(1)
})

// A hanging order is found by its number and then gets its approvers. A hanging routing has been
// written and is merely found. A pending one has left nothing, so the user is told, and agrees,
// before the approvers are written.
test.each<['order' | 'routing', Fault, sentences: string[]]>([
  ['order', 'hanging', ['上一次提交已生成订单2700001，没有重复下单。']],
  ['routing', 'hanging', []],
  // Approvers that are written twice would have to approve twice.
  ['routing', 'pending', ['订单2700001已提交，但未收到审批人的写入结果。']],
])('a reload ends the booking whose %s was %s', async (call, fault, sentences) => {
  const faults = { [call]: [fault] }
  const { page, reload, world, approvers, said, user, finish } = open({ faults })
  user.agrees = true
  void page.submit()
  // The empty queue shows that the faulty call has reached the backend. For the routing, the order
  // alone would be too early a sign.
  await vi.waitFor(() => expect([faults[call], world.orders]).toEqual([[], 1]))
  const again = reload()
  await again.load()
  await again.submit()
  expect([world.orders, approvers(), said]).toEqual([1, both, sentences])
  expect(finish.mock.lastCall).toMatchObject([{ made: [{ SOShortNr: '2700001' }], lacksApprovers: undefined }])
})

test('an order that cannot be built is not sent, and leaves no doubt', async () => {
  const posts = () => {
    throw new Error('No price')
  }
  const { page, reload, said } = open({}, { posts })
  await page.submit()
  // A record of a sent order would make the new page speak of a doubt here.
  await reload().resume()
  expect(said).toEqual(['订单资料不完整，未能提交，请返回重新选择'])
})

test('each changed ticket gets its approvers at once; after a refusal only the rest is posted', async () => {
  const change = (PSOID: number) => answered({ SOShortNr: '2700001', changes: [{ PSOID, PSOShortNr: `.${PSOID}` }] })
  const first = vi.fn().mockResolvedValue(change(1))
  // The first try is refused for the second ticket, and the next one succeeds.
  const second = vi.fn().mockResolvedValueOnce(refused('余额不足')).mockResolvedValue(change(3))
  const { page, world, said } = open({}, { isChange: true, namesApprovers: true, posts: () => [first, second] })
  await page.submit()
  expect(said).toEqual(['余额不足\n2张机票中有1张已提交改签，重试只提交其余的。'])
  // The plan hangs on the changed product order, not on the whole order. `toEqual` passes over
  // keys that are undefined, so an `SOID` without a value does not matter.
  expect(world.plans[0]).toEqual({
    PSOID: 1,
    RoleID: 1,
    RoleName: '角色1',
    SeqNr: 1,
    CusApproveRoleUsers: [{ UserCode: 'U1', UserName: '某人' }],
  })
  await page.submit()
  // Two roles make two plans for each ticket, hence 1, 1, 3, 3. The first ticket is posted only
  // once over both tries.
  expect([first.mock.calls.length, world.plans.map(({ PSOID }) => PSOID)]).toEqual([1, [1, 1, 3, 3]])
})

test('approvers whom a rule names itself are written with their names', async () => {
  const Roles = [{ ID: 1, Name: '经理', SeqNr: 1, ApproveUsers: [{ UserCode: 'U7', UserName: '韩梅' }] }]
  // The cast lets the role name its person by `UserName`, as some answers do, where the type knows
  // only `Name`.
  const approval = { CustomerApproveStatusID: 25, Approves: [], Roles } as unknown as BookingApproval
  const { page, world } = open({}, { approval: async () => answered(approval), namesApprovers: true })
  await page.submit()
  expect(world.plans[0]?.CusApproveRoleUsers).toEqual([{ UserCode: 'U7', UserName: '韩梅' }])
})

test('those whom the company names approve, whatever its roles', async () => {
  const ApprovalPersons = [{ SeqNr: 1, ApprovalUsers: [{ UserCode: 'U7' }, { UserCode: 'U8' }] }]
  const approval: BookingApproval = {
    CustomerApproveStatusID: 25,
    Approves: [{ ApplyProducts: [8], ApprovalUsers: [], ApprovalPersons }],
    Roles: [{ ID: 1, Name: '经理', SeqNr: 1 }],
  }
  const { page, world } = open({}, { approval: async () => answered(approval) })
  await page.submit()
  // The role with ID 1 is passed over, and the named persons stand under role 0. Their names are
  // left out, as `namesApprovers` is not set.
  expect(world.plans).toEqual([
    { SOID: 1, RoleID: 0, RoleName: '审批名单', SeqNr: 1, CusApproveRoleUsers: ApprovalPersons[0]?.ApprovalUsers },
  ])
})

test('of two questions for the approval the later one counts', async () => {
  const exempt = answered({ CustomerApproveStatusID: 13, Approves: [], Roles: [] })
  // `setTimeout` hands its third argument to `resolve`, so the first question fails only after the
  // second has been answered. That late failure must not replace the newer approval.
  const late = new Promise((resolve) => setTimeout(resolve, 10, unreachable))
  const { page } = open({}, { approval: vi.fn().mockReturnValueOnce(late).mockResolvedValue(exempt) })
  await Promise.all([page.tryApproval(), page.tryApproval()])
  expect(page.approval).toEqual(exempt.value)
})
