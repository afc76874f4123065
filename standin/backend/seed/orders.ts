/*
 * Fills the world with orders by replaying bookings at past moments, so that they pass through the
 * same rules as live ones. Four people, found by phone number, each get their own set, booked
 * through booked and then changed, refunded, cancelled or held in a chosen state. After that
 * everything is settled up to the present, and only then are invoices and service tickets added,
 * since they build on finished orders. People, coupons and outside travellers must already exist.
 * The order of the bookings matters too: daysAgo mixes the number of orders so far into the time
 * of day, so an extra booking shifts the times of later ones.
 */
import type { ProductSalesOrder } from '~/services/methods/salesOrderRequest'
import { InvoiceKind } from '../../../src/services/codes/invoices'
import { OrderStatus } from '../../../src/services/codes/OrderStatus'
import { ServiceTicketType, TicketStatus } from '../../../src/services/codes/serviceTickets'
import { addInvoice } from '../rules/invoices'
import { cancel, enter } from '../rules/orders'
import { settle } from '../rules/settle'
import { DAY, HOUR, MINUTE, SECOND } from '../values/clock'
import { hashPick } from '../values/hash'
import { yuan } from '../values/money'
import { canInvoice } from '../views/salesOrder'
import type { Line, Order } from '../world/orders'
import type { Person, World } from '../world/World'
import { agreed, booked, type Course, daysAgo, followedUp } from './booked'
import type { Leg, Picks } from './Picks'
import { insurance } from './posted'
import { seedTourPurchases } from './tours'

/** The company lies in Shenzhen; this is where its people go. */
const HOME = 'SZX'
const byAir = ['SHA', 'BJS', 'HGH', 'CTU', 'SIA', 'WUH', 'NKG', 'CKG']
const byTrain = ['CAN', 'CSX', 'WUH']
const withHotels = ['SHA', 'BJS', 'CAN', 'HGH', 'CTU']

const month = { payment: 'month' } as const

type Choose = (pick: Picks) => ProductSalesOrder | ProductSalesOrder[]

/** Leaves a line where it is: somebody's hand is needed. */
function hold(world: World, order: Order, line: Line, status: number): void {
  // The move is dated one second after the line was made and left out if the line is already
  // there. The due time is cleared last, and in both cases, so that nothing enter may have set is
  // left to carry the line onwards.
  if (line.status !== status) world.at(line.made + SECOND, () => enter(world, order, line, status))
  line.due = null
}

/** Colleagues whose accounts nobody tries first. */
const staffOf = (world: World, departments: string[]): Person[] =>
  [...world.persons.values()].filter(
    ({ department, userCode, isCancelled }) => departments.includes(department) && userCode > 'U1010' && !isCancelled,
  )

/** One of many, each booked a little earlier than the one before and a week or two ahead of its trip. */
export function bookSomething(world: World, booker: Person, index: number, traveller = booker): Order {
  // Steps back 1.8 days per index: index 0 was booked 1 day ago, index 10 19 days ago. The
  // remainder keeps it within 360 days, so from index 200 the dates start over.
  const days = 1 + (Math.floor(index * 1.8) % 360)
  // Days are counted from today, so taking off the age of the booking puts the trip 6 to 14 days
  // after it. For index 10 that is 7 - 19 = -12, a trip twelve days ago that was booked seven days
  // ahead.
  const day = 6 + (index % 9) - days
  const wish = { payment: index % 3 === 0 ? 'now' : 'month' } as const
  const choose: Choose = (pick) => {
    // Of every four indexes one is a hotel stay, one a train and two are flights.
    if (index % 4 === 1) return pick.hotel(day, 1 + (index % 3), hashPick(withHotels, index), wish)
    if (index % 4 === 3) return pick.train([day, HOME, hashPick(byTrain, index)], wish)
    return pick.flight([[day, HOME, hashPick(byAir, index)]], wish)
  }
  return booked(world, daysAgo(world, days), booker, choose, { travellers: [traveller] })
}

/** The employee: a month of trips with every product, and an order in each state that asks something of its booker. */
function seedEmployee(world: World, employee: Person): void {
  // Two counts of days meet in these calls: the first argument says how many days ago the booking
  // was made, while the days inside pick count from today. A booking 5 days ago for day -1 is a
  // trip of yesterday.
  const book = (days: number, choose: Choose, course?: Course) =>
    booked(world, daysAgo(world, days), employee, choose, course)
  // Both directions go into one flight call and so form one line, unlike the separate lines per
  // way that seedBooker makes for two colleagues.
  const thereAndBack = (days: number, city: string, there: number, back: number) =>
    book(days, (pick) =>
      pick.flight(
        [
          [there, HOME, city],
          [back, city, HOME],
        ],
        month,
      ),
    )

  // The employee is in Guangzhou until tomorrow, and still owes a ride of last week.
  book(7, (pick) => pick.ride(['深圳北站', '科苑路18号'], 58), { isPaid: false })
  book(2, (pick) => pick.ride(['科苑路18号', '深圳北站'], 46, month))
  book(5, (pick) => pick.train([-1, HOME, 'CAN']))
  book(5, (pick) => pick.hotel(-1, 2, 'CAN', month))
  book(5, (pick) => pick.train([1, 'CAN', HOME]))

  // The days between are those of the employee's application, under which nothing is booked yet.
  thereAndBack(20, 'TYO', 7, 10)
  book(9, (pick) => pick.flight([[12, HOME, 'BJS']], month))
  // Two nights from day 12 end on day 14, the day of the flight back below.
  book(9, (pick) => pick.hotel(12, 2, 'BJS', month))
  const changing = book(2, (pick) => pick.flight([[14, 'BJS', HOME]], month))
  // followedUp returns the new line, not the ticket's old one, and it is the new line that is
  // held. The change a few lines below is not held and keeps its due time.
  hold(world, changing, followedUp(world, changing, 'change'), OrderStatus.RefundOrChangeRequested)
  book(15, (pick) => pick.travel(16, 'TP1001'))
  book(6, (pick) => pick.flight([[18, HOME, 'HGH']], month))
  const changed = book(6, (pick) => pick.flight([[19, 'HGH', HOME]], month))
  followedUp(world, changed, 'change')
  thereAndBack(4, 'CTU', 22, 24)
  thereAndBack(3, 'SIA', 26, 28)

  const refunding = book(3, (pick) => pick.flight([[21, HOME, 'CKG']]))
  // Stopped halfway through the refund, while the next order's refund is left to run on.
  hold(world, refunding, followedUp(world, refunding, 'refund'), OrderStatus.Refunding)
  const refunded = book(8, (pick) => pick.flight([[17, HOME, 'SHA']]))
  followedUp(world, refunded, 'refund')
  // booked pays before it returns, so without isPaid: false a payment could already have gone
  // through when cancel is called, although the cancellation is dated earlier than the payment
  // would be.
  const cancelled = book(2, (pick) => pick.flight([[30, HOME, 'WUH']]), { isPaid: false })
  world.at(cancelled.made + SECOND, () => cancel(world, cancelled.number))
  // If the order needs approval, the first level refuses half an hour after the booking. There is
  // no second decision, so no later level speaks.
  book(1, (pick) => pick.flight([[31, HOME, 'SHA']], { ...month, reason: '客户指定行程' }), {
    decisions: [{ isPass: false, remark: '请改订价格更低的航班' }],
  })

  // The empty list is not the same as no list: without decisions every level agrees, with an empty
  // one nobody has spoken and the order waits. isPaid: false likewise leaves an order open that
  // needs no approval. The moment is an exact distance from now instead of an office hour, since
  // these orders must be fresh.
  const lately = (ago: number, choose: Choose) =>
    booked(world, world.now - ago, employee, choose, { decisions: [], isPaid: false })
  lately(3 * HOUR, (pick) => pick.flight([[32, HOME, 'BJS']], { ...month, reason: '会议时间紧急' }))
  lately(2 * MINUTE, (pick) => pick.flight([[34, 'BJS', HOME]]))
  lately(20 * SECOND, (pick) => pick.train([15, HOME, 'CAN']))
}

/** The approver: two dozen orders of colleagues wait for a decision, others are decided. */
function seedApprover(world: World): void {
  const bookers = staffOf(world, ['D7', 'D8', 'D9'])
  // The index settles the booker, the product and the day of travel, which is 5 + index days from
  // now. The 22 undecided orders below lie from 1.5 to 43.5 hours back.
  const order = (index: number, moment: number, course: Course) => {
    // With no matching staff the remainder is NaN and the booker undefined, so the order is
    // skipped.
    const booker = bookers[index % bookers.length]
    // Every fourth order is a hotel stay with a reason. Of the flights, those with an odd index
    // give a reason and the even ones give none.
    const choose: Choose = (pick) =>
      index % 4 === 3
        ? pick.hotel(5 + index, 2, hashPick(withHotels, index), { ...month, reason: '无符合标准的航班或房源' })
        : pick.flight([[5 + index, HOME, hashPick(byAir, index)]], {
            ...month,
            reason: index % 2 ? '会议时间紧急' : undefined,
          })
    if (booker) booked(world, moment, booker, choose, course)
  }
  // The latest order is newer than any application: the approver's home page tells of it.
  for (let index = 0; index < 22; index += 1) order(index, world.now - (index * 2 + 1.5) * HOUR, { decisions: [] })
  // Two roles replace the booker's own rule, and only one decision is given: the first level
  // agreed half an hour after the booking, and the second is still awaited.
  order(22, world.now - 5 * HOUR, { roles: [13, 12], decisions: [agreed] })
  // Booked 3 to 7 days ago. The one from 6 days ago is refused; the others get an empty course,
  // which means that all levels agree.
  for (let index = 0; index < 5; index += 1)
    order(23 + index, daysAgo(world, 3 + index), index === 3 ? { decisions: [{ isPass: false }] } : {})
}

/** Takes a coupon of the booker off a line. */
function withCoupon(world: World, { userCode }: Person, amount: number, line: ProductSalesOrder): ProductSalesOrder {
  // Takes the first coupon with this owner and value and does not look at its dates, so it has to
  // be valid on the day of the booking. That holds for the calls here: the 100 yuan coupons began
  // ten days ago and are used eight days ago, the 30 yuan one began 30 days ago and is used 16
  // days ago.
  const coupon = [...world.coupons.values()].find((each) => each.owner === userCode && yuan(each.amount) === amount)
  const used = { CurrencyID: 4 as const, CashCouponAmount: amount, CashCouponPrice: amount }
  // Without a match the field is undefined and the line is booked without a coupon.
  return { ...line, SalesOrderAdvanceCashCoupons: coupon && [{ ...used, CashCouponNr: coupon.code }] }
}

/** Half of a line goes to each of two cost centres. */
const shared = (world: World, line: ProductSalesOrder): ProductSalesOrder => ({
  ...line,
  PSOCostCenters: [1, 2].map((id) => ({
    CostCenterID: id,
    CostCenterInfo: world.costCentres.get(id)?.name ?? '',
    CurrencyID: 4,
    Amount: line.TotalAmount / 2,
    Percentage: 50,
    SeqNr: id,
  })),
})

/** Who books for others: long lists, and the orders whose details are hard to show. */
function seedBooker(world: World, booker: Person): void {
  const book = (days: number, choose: Choose, course?: Course) =>
    booked(world, daysAgo(world, days), booker, choose, course)
  const colleagues = ['U1021', 'U1022', 'U1036'].flatMap((code) => world.persons.get(code) ?? [])
  // The order is that of the map, not of the names listed here: the adult was added before the
  // child, so they are travellers 0 and 1 in the booking below.
  const family = [...world.outsideTravellers.values()].filter(({ name }) => ['孟繁星', '孟小满'].includes(name))

  // The index is a position in the course's list of travellers. Each call gives two lines for one
  // person, the flight and an insurance built from that flight.
  const insured = (pick: Picks, index: number) => {
    const own = { ...month, travellers: [index] }
    const line = pick.flight([[14, HOME, 'SHA']], own)
    return [line, insurance(line, 30, own)]
  }
  const trip = book(3, (pick) => colleagues.flatMap((_, index) => insured(pick, index)), { travellers: colleagues })
  // Three colleagues make six lines, flights and insurances in turn, so the insurances are
  // filtered out before counting. The first flight stays as it is, the second is changed and the
  // third refunded. An undefined line here would make followedUp fall back to the first line of
  // the order.
  const [, second, third] = trip.lines.filter(({ flight }) => flight)
  followedUp(world, trip, 'change', second)
  followedUp(world, trip, 'refund', third)
  book(6, (pick) => pick.flight([[13, HOME, 'SYX']], { isPrivate: true, travellers: [0, 1], adults: 1, children: 1 }), {
    travellers: family,
  })

  // Her own trips.
  const boarding = book(5, (pick) => pick.flight([[1, HOME, 'CKG']], month))
  // Settles the order as of an hour after its booking, because its ticket numbers are read right
  // below. If there are none, nobody is checked in and nothing fails.
  world.at(boarding.made + HOUR, () => settle(world))
  for (const { number } of boarding.lines[0]?.flight?.tickets ?? []) world.checkedIn.add(number)
  book(7, (pick) => shared(world, pick.flight([[3, 'CKG', HOME]], month)))
  book(5, (pick) =>
    pick.flight(
      [
        [9, HOME, 'BJS'],
        [11, 'BJS', HOME],
      ],
      month,
    ),
  )
  book(4, (pick) => pick.flight([[15, HOME, 'HRB']], { ...month, isConnection: true }))
  book(8, (pick) => withCoupon(world, booker, 100, pick.flight([[17, 'HRB', HOME]])))
  book(9, (pick) => pick.train([22, HOME, 'CTU'], { ...month, isTransfer: true }))
  book(4, (pick) => pick.flight([[24, 'CTU', HOME]], month))
  // Booked directly at two hours ago, since daysAgo gives only office hours of whole days back.
  const grabbing = booked(
    world,
    world.now - 2 * HOUR,
    booker,
    (pick) => pick.train([10, HOME, 'CSX'], { ...month, grabbing: true }),
    { travellers: colleagues.slice(0, 1) },
  )
  // Held so that the search for a seat stays open instead of ending when the orders are settled.
  if (grabbing.lines[0]) hold(world, grabbing, grabbing.lines[0], OrderStatus.Waitlisted)
  seedTourPurchases(world, booker)

  // The project that asks for an approval of its own books by itself.
  const staff = staffOf(world, ['D10', 'D11', 'D12']).filter(({ costCentre }) => costCentre !== 5)
  // The staff take turns as travellers while the booker stays the same. Index 31 reaches 56 days
  // back. If the staff list were empty, the traveller would be undefined and default to the
  // booker.
  for (let index = 0; index < 32; index += 1) bookSomething(world, booker, index, staff[index % staff.length])

  // Two colleagues there and back: each of them has a ticket for each way.
  const ways: Leg[] = [
    [27, HOME, 'NKG'],
    [29, 'NKG', HOME],
  ]
  // One call for each way and each person gives four lines with one traveller each.
  const tickets: Choose = (pick) =>
    ways.flatMap((way) => [0, 1].map((index) => pick.flight([way], { ...month, travellers: [index] })))
  book(6, tickets, { travellers: colleagues.slice(0, 2) })
}

function seedPrivate(world: World, traveller: Person): void {
  const own = { isPrivate: true }
  // No course is given, so the traveller is also the booker and everything is paid or approved by
  // default.
  const book = (days: number, choose: Choose) => booked(world, daysAgo(world, days), traveller, choose)
  book(12, (pick) =>
    pick.flight(
      [
        [20, HOME, 'SYX'],
        [24, 'SYX', HOME],
      ],
      own,
    ),
  )
  book(18, (pick) => pick.hotel(-12, 2, 'WUH', own))
  book(16, (pick) => withCoupon(world, traveller, 30, pick.train([-12, HOME, 'WUH'], own)))
}

/** Invoices in work, with one file and with several; service tickets, most of them new. */
function seedAfterSales(world: World, owner: Person): void {
  // An order counts only if each of its lines can be invoiced, which depends on the state the
  // lines have reached; this is why the orders are settled before this runs.
  const invoiced = [...world.orders.values()].filter(
    ({ booker, lines }) => booker === owner.userCode && lines.every(canInvoice),
  )
  // Takes the orders at positions 0, 3 and 6, with 0, 1 and 3 files.
  for (const [index, files] of [0, 1, 3].entries()) {
    const lines = invoiced[index * 3]?.lines ?? []
    const amount = lines.reduce((sum, line) => sum + line.amount, 0)
    const title = world.companies.get(owner.company)?.name ?? ''
    // Also guards the Math.max below, which would give -Infinity for an order that is missing and
    // so has no lines. The invoice is dated two hours after the newest line.
    if (amount > 0)
      world.at(Math.max(...lines.map(({ made }) => made)) + 2 * HOUR, () =>
        addInvoice(world, owner.userCode, lines, { title, nature: InvoiceKind.Electronic, amount, files }),
      )
  }
  const { Waiting, InWork, Done, SentBack, Closed } = TicketStatus
  // One list of statuses for each ticket, in the order they were reached: 22 that are only
  // waiting, then five that got further.
  const courses = [
    ...Array.from({ length: 22 }, () => [Waiting]),
    [Waiting, InWork],
    [Waiting, InWork],
    [Waiting, InWork, Done],
    [Waiting, InWork, Done, SentBack],
    [Waiting, InWork, Done, Closed],
  ]
  const { Business, Complaint, Fault, Feedback, Other } = ServiceTicketType
  for (const [index, statuses] of courses.entries()) {
    const id = world.next('service ticket', 9001)
    // Eleven hours apart, the newest first, so the five with longer histories are the oldest.
    // Steps follow hourly and there are at most four, so even the last one lies in the past.
    const made = world.now - (index + 1) * 11 * HOUR
    // Tickets with an odd index name an order, and only one made before the ticket; where none
    // fits, the order stays empty.
    world.serviceTickets.set(id, {
      id,
      owner: owner.userCode,
      title: '差旅服务单',
      kind: [Business, Complaint, Fault, Feedback, Other][index % 5] ?? Business,
      order: index % 2 ? (invoiced.filter((order) => order.made < made).at(index % 5)?.number ?? '') : '',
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
  // The keys are the last two digits of the phone numbers. Thanks to the leading zero they are not
  // integer keys, so Object.entries keeps them in the order written.
  const seeds = { '01': seedEmployee, '02': seedApprover, '03': seedBooker, '04': seedPrivate }
  for (const [number, make] of Object.entries(seeds)) {
    const person = world.findPerson(`138000000${number}`)
    if (person) make(world, person)
  }
  // Brings all orders up to the present after the replay, before anything reads their final state.
  settle(world)
  const desk = world.findPerson('13800000003')
  if (desk) seedAfterSales(world, desk)
  // The inbox was looked into a while ago: the last days are unread, and some messages were passed over.
  for (const [index, message] of world.messages.entries())
    if (message.sent < world.now - 3 * DAY && index % 17 !== 0) message.read = message.sent + HOUR
  // filter returns a new array, so removing messages from the original does not disturb the loop.
  // The array is emptied of them in place and stays the same object.
  for (const message of world.messages.filter(({ to }) => to === 'U1004'))
    world.messages.splice(world.messages.indexOf(message), 1)
}
