import type { ProductSalesOrder, SaleOrder } from '~/services/methods/salesOrderRequest'
import { decide, route } from '../approval'
import { DAY, HOUR, MINUTE, SECOND } from '../clock'
import { addInvoice } from '../invoices'
import { balanceOf, isPayable } from '../lines'
import type { Line, Order } from '../orderRecord'
import { book, cancel, enter, followUp, pay } from '../orders'
import { callRide } from '../rides'
import { settle } from '../settle'
import { table } from '../tables'
import { canInvoice } from '../views/sales-order'
import type { OutsideTraveller, Person, World } from '../world'
import { type FlightText, flight, hotel, insurance, type LineOptions, ride, sale, train, travel } from './posted'

const flights: FlightText[] = [
  'SZX-SHA MU5332 08:30 2:20',
  'SZX-PEK CA1306 10:05 3:10',
  'SZX-HGH CZ3821 07:45 2:05',
  'SZX-CTU 3U8702 13:20 2:35',
  'SZX-XIY CZ3205 15:10 2:50',
  'SZX-WUH CZ3481 09:25 1:55',
  'SZX-NKG ZH9856 18:40 2:15',
  'SZX-CKG PN6412 16:05 2:20',
]
const trains = [
  'G80 深圳北-北京西 07:50 8:16 二等座',
  'G1002 深圳北-武汉 08:45 4:38 二等座',
  'D2282 深圳北-上海虹桥 07:12 11:20 二等座',
]

const hotelAt = (index: number) => {
  const hotels = table('hotels')
  const found = hotels[index % hotels.length]
  if (!found) throw new Error('There are no hotels')
  return found
}
const flightAt = (index: number) => flights[index % flights.length] ?? 'SZX-SHA MU5332 08:30 2:20'

type Travellers = (Person | OutsideTraveller)[]

/** Books at a moment that has passed; what the traveller owes is paid at once, unless it is to stay open. */
export function bookedAgo(
  world: World,
  ago: number,
  booker: Person,
  lines: ProductSalesOrder[],
  {
    travellers = [booker],
    isPaid = true,
    ...more
  }: Partial<SaleOrder> & { travellers?: Travellers; isPaid?: boolean } = {},
): Order {
  const moment = world.now - ago
  const order = world.at(moment, () => {
    const made = book(world, booker, sale(world, travellers, lines, more))
    for (const line of made.lines) if (line.car) callRide(world, made, line)
    return made
  })
  if (isPaid) {
    world.at(moment + 20 * SECOND, () => {
      settle(world)
      if (order.lines.some(isPayable)) pay(world, order.number, balanceOf(order))
    })
  }
  return order
}

/** Sends an order to its approvers, each level a person. */
function sendToApprovers(world: World, order: Order, approvers: string[]): void {
  world.at(order.made + SECOND, () =>
    route(
      world,
      approvers.map((code, index) => ({
        SOID: order.id,
        RoleID: index === 0 ? 12 : 11,
        RoleName: index === 0 ? '部门负责人' : '财务',
        SeqNr: index + 1,
        CusApproveRoleUsers: [{ UserCode: code }],
      })),
    ),
  )
}

const needsApproval = { CustomerApproveStatusID: 25 } as const

/** Leaves a line where it is: somebody's hand is needed. */
function hold(world: World, order: Order, line: Line, status: number): void {
  world.at(line.made + SECOND, () => enter(world, order, line, status))
  line.due = null
}

function changeOrRefund(world: World, order: Order, kind: 2 | 4, amount: number, line = order.lines[0]): Line {
  if (!line) throw new Error('An order without lines')
  const posted = flight(world, [[15, flightAt(world.orders.size)]], Math.abs(amount), { payment: 'month' })
  const details = kind === 4 ? line.posted.AirTicket?.TicketDetails : posted.AirTicket?.TicketDetails
  const expense = { TicketPrice: amount, Tax: 0, OtherFee: 0, TotalAmount: amount }
  return world.at(order.made + 2 * HOUR, () => {
    settle(world)
    return followUp(world, order, line, {
      ...posted,
      PSOTypeID: kind,
      CustomerDocStatusID: 13,
      TotalAmount: amount,
      AirTicket: {
        TicketDetails: details ?? [],
        TicketExpenses: (posted.AirTicket?.TicketExpenses ?? []).map((each) => ({
          ...each,
          ...expense,
          TicketChangeFee: kind === 2 ? 80 : 0,
          RefundTicketFee: kind === 4 ? 120 : 0,
        })),
      },
    })
  })
}

/** One of many: product, place and price follow from its index, a day further back each. */
export function bookSomething(world: World, booker: Person, index: number, options: LineOptions = {}): Order {
  const payment = index % 3 === 0 ? 'now' : 'month'
  const ago = (index + 1) * DAY + (index % 7) * HOUR
  const day = (index % 25) - 8
  const common = { payment, ...options } as const
  const makers = [
    () => flight(world, [[day, flightAt(index)]], 480 + index * 13, common),
    () =>
      hotel(world, [day, 1 + (index % 3)], hotelAt(index * 5), 360 + (index % 9) * 20, {
        ...common,
        rooms: [[booker.name]],
      }),
    () => flight(world, [[day, flightAt(index + 3)]], 620 + index * 7, common),
    () => train(world, day, [trains[index % trains.length] ?? ''], 538, common),
  ]
  return bookedAgo(world, ago, booker, [(makers[index % makers.length] ?? (makers[0] as () => ProductSalesOrder))()])
}

/** The employee: every product once, and an order in each state that asks something of him. */
function seedEmployee(world: World, employee: Person): void {
  const month = { payment: 'month' } as const
  const go = (day: number, index: number, options: LineOptions = month) =>
    flight(world, [[day, flightAt(index)]], 560 + index * 40, options)

  bookedAgo(world, 20 * DAY, employee, [
    flight(world, [[6, 'SZX-NRT CZ8085 09:10 4:20']], 2380, { ...month, category: 9 }),
  ])
  bookedAgo(world, 9 * DAY, employee, [train(world, 3, [trains[0] ?? ''], 944.5, month)])
  bookedAgo(world, 4 * DAY, employee, [hotel(world, [-2, 4], hotelAt(30), 428, { ...month, rooms: [[employee.name]] })])
  bookedAgo(world, 3 * DAY, employee, [ride(world, ['科苑路18号', '深圳北站'], 46, month)])
  bookedAgo(world, 15 * DAY, employee, [travel(world, 9, ['TP1001', '世界之窗一日票'], 220)])
  for (let index = 0; index < 9; index += 1) bookedAgo(world, (5 + index) * DAY, employee, [go(4 + index * 2, index)])

  const waiting = bookedAgo(world, 3 * HOUR, employee, [go(8, 1, { ...month, breach: '会议时间紧急' })], needsApproval)
  sendToApprovers(world, waiting, ['U1002', 'U1008'])
  bookedAgo(world, 2 * MINUTE, employee, [go(9, 2, { payment: 'now' })], { isPaid: false })
  const refused = bookedAgo(world, 30 * HOUR, employee, [go(7, 3, { ...month, breach: '客户指定行程' })], needsApproval)
  sendToApprovers(world, refused, ['U1002'])
  const manager = world.findPerson('U1002')
  if (manager)
    world.at(refused.made + HOUR, () =>
      decide(world, manager, refused.number, { isPass: false, remark: '请改订早班机，价格更低' }),
    )
  const cancelled = bookedAgo(world, 50 * HOUR, employee, [go(6, 4, { payment: 'now' })], { isPaid: false })
  world.at(cancelled.made + SECOND, () => cancel(world, cancelled.number))

  const ticket = (days: number, index: number) => bookedAgo(world, days * DAY, employee, [go(11 + index, index)])
  const changing = ticket(2, 5)
  hold(world, changing, changeOrRefund(world, changing, 2, 160), 13)
  changeOrRefund(world, ticket(6, 6), 2, 200)
  const refunding = ticket(3, 7)
  hold(world, refunding, changeOrRefund(world, refunding, 4, -480), 51)
  changeOrRefund(world, ticket(8, 0), 4, -420)

  bookedAgo(world, 20 * SECOND, employee, [train(world, 5, [trains[1] ?? ''], 538)], { isPaid: false })
  bookedAgo(world, 5 * HOUR, employee, [ride(world, ['深圳北站', '科苑路18号'], 58)], { isPaid: false })
}

/** The approver: two dozen orders of his people wait for him, others he has decided. */
function seedApprover(world: World, approver: Person): void {
  const bookers = [...world.persons.values()].filter(
    ({ company, department, userCode, role }) =>
      company === 'C01' && ['D7', 'D8', 'D9'].includes(department) && userCode > 'U1010' && role === 1,
  )
  const bookerAt = (index: number) => bookers[index % bookers.length] ?? approver
  const order = (index: number, ago: number) =>
    bookedAgo(
      world,
      ago,
      bookerAt(index),
      [
        index % 4 === 3
          ? hotel(world, [5 + index, 2], hotelAt(index * 3), 688, {
              payment: 'month',
              breach: '无符合标准的航班或房源',
              rooms: [[bookerAt(index).name]],
            })
          : flight(world, [[5 + index, flightAt(index)]], 700 + index * 15, {
              payment: 'month',
              breach: index % 2 ? '会议时间紧急' : undefined,
            }),
      ],
      needsApproval,
    )
  for (let index = 0; index < 22; index += 1)
    sendToApprovers(world, order(index, (index + 1) * 2 * HOUR), [approver.userCode, 'U1008'])
  const director = world.findPerson('U1009')
  const second = order(23, 5 * HOUR)
  sendToApprovers(world, second, ['U1009', approver.userCode])
  if (director)
    world.at(second.made + HOUR, () => decide(world, director, second.number, { isPass: true, remark: '同意' }))
  for (let index = 0; index < 14; index += 1) {
    const decided = order(index + 24, (index + 3) * DAY)
    sendToApprovers(world, decided, [approver.userCode])
    world.at(decided.made + 2 * HOUR, () => decide(world, approver, decided.number, { isPass: index % 5 !== 4 }))
  }
}

/** Who books for others: long lists, and the orders whose details are hard to show. */
function seedBooker(world: World, booker: Person): void {
  const month = { payment: 'month' } as const
  const colleagues = ['U1021', 'U1022', 'U1036'].flatMap((code) => world.persons.get(code) ?? [])
  const outsiders = [...world.outsideTravellers.values()].filter(({ owner }) => owner === booker.userCode)
  const outsider = outsiders[0]
  const child = outsiders.find(({ name }) => name === '孟小满')

  const three = [0, 1, 2].map((index) =>
    flight(world, [[14, 'SZX-SHA MU5332 08:30 2:20']], 780, { ...month, travellers: [index] }),
  )
  const trip = bookedAgo(
    world,
    3 * DAY,
    booker,
    [...three, ...three.map((line, index) => insurance(line, 30, { ...month, travellers: [index] }))],
    {
      travellers: colleagues,
    },
  )
  const [, second, third] = trip.lines
  if (second && third) {
    changeOrRefund(world, trip, 2, 150, second)
    changeOrRefund(world, trip, 4, -500, third)
  }
  bookedAgo(world, 4 * DAY, booker, [
    flight(world, [[10, 'SZX-WUH CZ3481 09:25 1:55', 'WUH-HRB CZ6281 13:10 3:25']], 1340, month),
  ])
  bookedAgo(world, 5 * DAY, booker, [
    flight(
      world,
      [
        [9, 'SZX-PEK CA1306 10:05 3:10'],
        [12, 'PEK-SZX CA1305 17:30 3:20'],
      ],
      1980,
      month,
    ),
  ])
  if (outsider && child)
    bookedAgo(
      world,
      6 * DAY,
      booker,
      [
        flight(world, [[13, 'SZX-SYX HU7092 14:05 1:35']], 900, {
          ...month,
          travellers: [0, 1],
          adults: 1,
          children: 1,
        }),
      ],
      { travellers: [outsider, child] },
    )
  const boarding = bookedAgo(world, 5 * DAY, booker, [flight(world, [[1, 'SZX-CKG PN6412 16:05 2:20']], 610, month)])
  world.at(boarding.made + HOUR, () => settle(world))
  for (const { number } of boarding.lines[0]?.flight?.tickets ?? []) world.checkedIn.add(number)
  const shared = flight(world, [[16, 'SZX-CTU 3U8702 13:20 2:35']], 940, month)
  shared.PSOCostCenters = ['华南销售费用', '研发项目费用'].map((name, index) => ({
    CostCenterID: index ? 5 : 2,
    CostCenterInfo: name,
    CurrencyID: 4,
    Amount: 500,
    Percentage: 50,
    SeqNr: index + 1,
  }))
  bookedAgo(world, 7 * DAY, booker, [shared])
  const coupon = [...world.coupons.values()].find(({ owner, amount }) => owner === booker.userCode && amount === 100_00)
  const cheaper = flight(world, [[17, 'SZX-HGH CZ3821 07:45 2:05']], 700)
  if (coupon)
    cheaper.SalesOrderAdvanceCashCoupons = [
      { CurrencyID: 4, CashCouponNr: coupon.code, CashCouponAmount: 100, CashCouponPrice: 100 },
    ]
  bookedAgo(world, 8 * DAY, booker, [cheaper])
  const grabbing = bookedAgo(world, 2 * HOUR, booker, [
    train(world, 12, [trains[0] ?? ''], 944.5, { ...month, grabbing: true }),
  ])
  if (grabbing.lines[0]) hold(world, grabbing, grabbing.lines[0], 22)
  bookedAgo(world, 9 * DAY, booker, [
    train(world, 18, ['G1002 深圳北-武汉 08:45 4:38 二等座', 'G520 武汉-北京西 14:20 5:10 二等座'], 1058, month),
  ])
  bookedAgo(world, 2 * DAY, booker, [travel(world, 20, ['TP1003', '温泉度假双人套票'], 398)], { SaleModeID: 3 })
  bookedAgo(world, 10 * DAY, booker, [travel(world, 40, ['TP1004', '海岛三日自由行'], 1299)], { SaleModeID: 4 })
  for (let index = 0; index < 33; index += 1) bookSomething(world, booker, index)
}

function seedPrivate(world: World, traveller: Person): void {
  const own = { payment: 'now', isPrivate: true } as const
  bookedAgo(world, 12 * DAY, traveller, [flight(world, [[20, 'SZX-SYX HU7092 14:05 1:35']], 860, own)])
  bookedAgo(world, 40 * DAY, traveller, [
    hotel(world, [-30, 2], hotelAt(11), 328, { ...own, rooms: [[traveller.name]] }),
  ])
  const line = train(world, -12, [trains[1] ?? ''], 538, own)
  const coupon = [...world.coupons.values()].find(
    ({ owner, until }) => owner === traveller.userCode && until > world.now,
  )
  if (coupon)
    line.SalesOrderAdvanceCashCoupons = [
      { CurrencyID: 4, CashCouponNr: coupon.code, CashCouponAmount: 30, CashCouponPrice: 30 },
    ]
  bookedAgo(world, 16 * DAY, traveller, [line])
}

/** Invoices in work, with one file and with several; service tickets, most of them new. */
function seedAfterSales(world: World, owner: Person): void {
  const invoiced = [...world.orders.values()].filter(
    ({ booker, lines }) => booker === owner.userCode && lines.every(canInvoice),
  )
  for (const [index, files] of [0, 1, 3].entries()) {
    const lines = invoiced[index * 3]?.lines ?? []
    const amount = lines.reduce((sum, line) => sum + line.amount, 0)
    const title = world.companies.get(owner.company)?.name ?? ''
    if (amount > 0)
      world.at(world.now - (index + 1) * DAY, () =>
        addInvoice(world, owner.userCode, lines, { title, nature: 5, amount, files }),
      )
  }
  const courses = [...Array.from({ length: 22 }, () => [1]), [1, 7], [1, 7], [1, 7, 2], [1, 7, 2, 3], [1, 7, 2, 4]]
  for (const [index, statuses] of courses.entries()) {
    const id = world.next('service ticket', 9001)
    const made = world.now - (index + 1) * 11 * HOUR
    world.serviceTickets.set(id, {
      id,
      owner: owner.userCode,
      title: '差旅服务单',
      kind: [1, 2, 4, 7, 5][index % 5] ?? 1,
      order: index % 2 ? (invoiced[index % invoiced.length]?.number ?? '') : '',
      text: ['请协助确认航班座位', '发票抬头需要修改', '酒店未查到预订信息'][index % 3] ?? '',
      contact: { name: owner.name, phone: owner.phone },
      made,
      steps: statuses.map((status, step) => ({
        by: step === 0 ? owner.name : (world.advisers[0]?.name ?? ''),
        status,
        time: made + step * HOUR,
        remark: step === 0 ? '' : '已联系供应商核实',
      })),
    })
  }
}

export function seedOrders(world: World): void {
  const seeds = { '01': seedEmployee, '02': seedApprover, '03': seedBooker, '04': seedPrivate }
  for (const [number, make] of Object.entries(seeds)) {
    const person = world.findPerson(`138000000${number}`)
    if (person) make(world, person)
  }
  settle(world)
  const desk = world.findPerson('13800000003')
  if (desk) seedAfterSales(world, desk)
  // Who has just looked finds the last days unread, and some that he passed over.
  for (const [index, message] of world.messages.entries())
    if (message.sent < world.now - 3 * DAY && index % 17 !== 0) message.read = message.sent + HOUR
  for (const message of world.messages.filter(({ to }) => to === 'U1004'))
    world.messages.splice(world.messages.indexOf(message), 1)
}
