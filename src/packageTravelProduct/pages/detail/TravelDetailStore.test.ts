import { beforeEach, expect, test, vi } from 'vitest'
import { ProductType } from '~/services/codes/productTypes'
import { heldPlaces } from '~/services/tours/booking/heldPlaces'
import type { PricedDay } from '~/services/tours/PriceCalendar'
import type { TravelProductBookingItem } from '~/services/tours/travelProduct'
import { type Answer, type Asked, backend, person, signedIn } from '~tests/session'
import { once } from '~tests/tourWorld'
import { call } from '../../../../standin/backend/methods/answer'
import { sellOut } from '../../../../standin/backend/rules/tours'
import { visit } from '../../../../standin/backend/visit'
import { Purchase } from './Purchase'
import { type SalesPackage, type SalesSeriesEntry, type SalesUnitEntry, unitsOf } from './salesTree'
import { TravelDetailStore } from './TravelDetailStore'

const { General, Advance, Spike, Group } = ProductType
/**
 * Parameters as a link carries them. Several tests take the flash link with `productType` 4 and no
 * `skpid`, which opens the same product in the ordinary way.
 */
const links = {
  stay: { id: '1002', productType: '4' },
  flash: { id: '1005', productId: 'SK1005', skpid: 'SK1005', productType: '1' },
  group: { id: '1003', productId: 'TB1003', productType: '2' },
  presale: { id: '1004', productId: 'PS1004', unitCode: 'TP1004-1', productType: '3' },
}

// Only `Date` is faked: timers and promises go on as usual, which `vi.waitFor` needs. As this runs
// before each test, a time set by one does not reach the next.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-05-06T12:00:00+08:00') }))

/** Opens the page as a link does, before the stand-in; `instead` may answer in its place, or delay it. */
async function open(link: Record<string, string>, instead?: (asked: Asked) => unknown, who = '1001') {
  const { world } = visit()
  // Backend and phone have the same time.
  world.clock.offset = 0
  signedIn(person({ code: who }))
  backend(async (asked) => {
    const said = (await instead?.(asked)) as Answer | undefined
    return said ?? { body: call(world, asked.method, asked.param, world.findPerson(`U${who}`)) }
  })
  const booked: TravelProductBookingItem[] = []
  const said: string[] = []
  // Store and purchase get the same function, so `said` mixes the messages of both in the order
  // they come.
  const toast = (text: string) => void said.push(text)
  const store = new TravelDetailStore(link, toast)
  // `push` returns the new length, so this records the item and reports true.
  const purchase = new Purchase(store, { openBooking: async (item) => booked.push(item) > 0, toast })
  await store.fetch()
  // Sales and running groups may still be loading after `fetch`. A failed state ends the wait as
  // well, so tests can open a page whose requests are refused.
  await vi.waitFor(() => expect([store.choice.sales.state, store.team.Data.state]).not.toContain('loading'))
  const unit = (code: string) => store.choice.packages.flatMap(unitsOf).find((u) => u.Code === code) as SalesUnitEntry
  const series = () => store.choice.packages[0]?.BaseUnitSales[0] as SalesSeriesEntry
  // The day must be in the calendar, as the cast only quiets the type checker. The promise is
  // returned so that a test can await the new prices, or tap while they load.
  function pickDay(date: string) {
    store.calendar.backDate(store.calendar.days.find((day) => day.date === date) as PricedDay)
    return store.chooseDate()
  }
  // Opens a tab by its place and ticks nothing in it.
  function openPackage(place: number) {
    store.choice.open(store.choice.packages[place] as SalesPackage)
    return store.handleUnit()
  }
  /** Taps a unit, in the package where it stands. */
  function tick(code: string) {
    const { choice } = store
    // The package is opened first, since only what is chosen in the open one counts.
    choice.open(choice.packages.find((each) => unitsOf(each).includes(unit(code))) as SalesPackage)
    choice.chooseSingle(unit(code))
    return store.handleUnit()
  }
  return { world, store, purchase, booked, said, series, pickDay, openPackage, tick }
}

/**
 * Reduces a booking to pairs of code and price, one for each line of the order.
 */
const lines = (item?: TravelProductBookingItem) => item?.Expenses.map((each) => [each.VendorCode, each.SalesPrice])
/**
 * The message is what the user is shown when such an answer stops a booking.
 */
const refusal = { body: { Code: -1, Msg: '系统繁忙' } }

// TP1005-1 is in a flash sale and TP1005-7 is not, so the ways change with the package while 16
// May stays.
test('the day stays when another package is chosen, also one with another calendar, and both are booked', async () => {
  const { store, purchase, booked, pickDay, tick } = await open({ ...links.flash, productType: '4', skpid: '' })
  expect(store.calendar.strip[0]?.date).toBe('2026-05-06')
  await pickDay('2026-05-16')
  expect(purchase.ways).toEqual(['direct', 'flash'])
  await tick('TP1005-7')
  expect(purchase.ways).toEqual(['plain'])
  // The day in the calendar carries 1870, but the line booked below costs 2660: the price is that
  // of the unit, not of the day.
  expect(store.calendar.chosen).toMatchObject({ date: '2026-05-16', SalesPrice: 1870 })
  await purchase.onSubmit(General)
  expect(booked[0]).toMatchObject({ StartDate: '2026-05-16', UnitCode: 'TP1005-7', SubName: '豪华房 含双人门票' })
  expect(lines(booked[0])).toEqual([['TP1005-7', 2660]])
})

test('only what is chosen in the open tab is booked, and another day leads to no other one', async () => {
  const { store, purchase, booked, said, pickDay, openPackage, tick } = await open(links.stay)
  // The second tab has no ticked unit, so `choice.current` is empty and the first submit is
  // refused although a day is chosen.
  await openPackage(1)
  await pickDay('2026-05-16')
  await purchase.onSubmit(General)
  expect([store.choice.openPackage?.DisplayName, booked, said]).toEqual(['酒店+门票', [], ['请选择套餐']])
  // Nothing is ticked after going back, yet TP1002-1 is booked: the first tab has its own choice.
  // The day picked under the other tab holds too.
  await openPackage(0)
  await purchase.onSubmit(General)
  await tick('TP1002-7')
  await pickDay('2026-05-13')
  await purchase.onSubmit(General)
  expect(booked.map((item) => [item.StartDate, lines(item)])).toEqual([
    ['2026-05-16', [['TP1002-1', 980]]],
    ['2026-05-13', [['TP1002-7', 1270]]],
  ])
})

test('a tap right after another day books that day at its own price, or nothing when its prices do not come', async () => {
  const { purchase, booked, said, pickDay } = await open(links.stay, ({ param }) =>
    param.TravelDate === '2026-05-20' ? refusal : undefined,
  )
  // Not awaited, so the submit below starts while the prices of the day load. `#prepare` waits
  // until `unsettled` is 0 and then books at 980, the price of 16 May.
  void pickDay('2026-05-16')
  await purchase.onSubmit(General)
  // This time the prices are refused. The submit finds the failed state after its wait and passes
  // the message on, rather than book at the prices of 16 May.
  void pickDay('2026-05-20')
  await purchase.onSubmit(General)
  expect(booked.map((item) => [item.StartDate, lines(item)])).toEqual([['2026-05-16', [['TP1002-1', 980]]]])
  expect(said).toEqual(['系统繁忙'])
})

/** On this day there is one package, with one unit. */
const onlyFirstOn =
  (date: string, Code: string) =>
  ({ param }: Asked) => {
    // Other days, and requests without a day, get undefined and so the usual answer.
    if (param.TravelDate !== date) return undefined
    // `BasePrice` is there because a unit without one would be refused as not priced, and the
    // tests would end for the wrong reason.
    const only = { ID: '1', Code, SalesPrice: 1, BasePrice: 1, StockQty: -1 }
    return { body: { Code: 0, Result: { PPProductSales: [{ Code: 'P', PPSalesUnits: [only] }] } } }
  }

// Nothing is ticked at the tap, so `ticked` is undefined. The new day then brings a single package
// whose unit gets chosen, and undefined differs from 'TP1002-1', so the submit is refused instead
// of booking a unit the user never saw.
test('a tap under an open tab without a choice books nothing when the new day lacks that tab', async () => {
  const { purchase, booked, said, pickDay, openPackage } = await open(links.stay, onlyFirstOn('2026-05-20', 'TP1002-1'))
  await openPackage(1)
  void pickDay('2026-05-20')
  await purchase.onSubmit(General)
  expect([booked, said.at(-1)]).toEqual([[], '套餐已随日期变更，请确认'])
})

// The code in each row is the one chosen in the end. On 16 May the tapped TP1005-7 exists and is
// booked; on 20 May only TP1005-1 is left, which differs from what was ticked.
test.each([
  ['2026-05-16', 'TP1005-7'],
  ['2026-05-20', 'TP1005-1'],
])(
  'a package that is tapped while the prices of %s load is booked, unless that day lacks it: %s',
  async (date, code) => {
    const { store, purchase, booked, said, pickDay, tick } = await open(
      { ...links.flash, productType: '4', skpid: '' },
      onlyFirstOn('2026-05-20', 'TP1005-1'),
    )
    void pickDay(date)
    // Both changes are under way when the submit begins: it notes TP1005-7 as ticked, waits for
    // both, and compares.
    void tick('TP1005-7')
    await purchase.onSubmit(General)
    expect(store.choice.unitCodes).toEqual([code])
    // Nobody books a package that was not ticked when they tapped.
    expect([booked.map(({ UnitCode }) => UnitCode), said]).toEqual(
      code === 'TP1005-7' ? [[code], []] : [[], ['套餐已随日期变更，请确认', '套餐已随日期变更，请确认']],
    )
  },
)

test('a tap before the first days have come waits for them and for their package', async () => {
  // The refused calendar leaves the page without packages. `isShown` is then false and the
  // comparison of ticked units is skipped, so the package that `loadDays` brings may be booked.
  // 398 is the price for starting a group.
  const { store, purchase, booked, said } = await open(links.group, once('CalendarByDate', refusal))
  void store.loadDays()
  await purchase.onSubmit(Group)
  expect([said, lines(booked[0])]).toEqual([[], [['TP1003-1', 398]]])
})

test('a tap books no other day than the one that was marked', async () => {
  // Switched on after `open`, so that the page starts with the usual calendar and only the
  // ordinary days asked for later are replaced.
  let isChosen = false
  const CalendarList = [{ DayDate: '2026-05-20T00:00:00', PPSUCode: 'TP1005-7', SalesPrice: 2520, StockQty: -1 }]
  const { purchase, booked, said, tick } = await open({ ...links.flash, productType: '4', skpid: '' }, ({ param }) =>
    isChosen && param.RecordTypeID === General ? { body: { Code: 0, Result: { CalendarList } } } : undefined,
  )
  // From here on the ordinary calendar has 20 May alone. The tick moves the page to that day, the
  // submit had noted another one, and it refuses because the two differ.
  isChosen = true
  void tick('TP1005-7')
  await purchase.onSubmit(General)
  expect([booked, said]).toEqual([[], ['该套餐在所选日期不可预订，请确认日期']])
})

test('a sale that lacks the day which the user has chosen says that it takes another', async () => {
  const { store, said, pickDay, tick } = await open({ id: '1005', productType: '4' }, ({ param }) => {
    if (param.RecordTypeID !== Spike) return undefined
    // The flash sale has 20 May alone, while the ordinary calendar also has the 16th.
    const CalendarList = [{ DayDate: '2026-05-20T00:00:00', PPSUCode: 'TP1005-1', SalesPrice: 1299, StockQty: -1 }]
    return { body: { Code: 0, Result: { CalendarList } } }
  })
  // No message at the opening: the user had not picked a day yet, so none was taken from them.
  expect([store.calendar.chosen?.date, said]).toEqual(['2026-05-20', []])
  await tick('TP1005-7')
  await pickDay('2026-05-16')
  // Going back to the unit in the sale gives up 16 May, which the user did pick, and now the
  // change is announced.
  await tick('TP1005-1')
  expect([store.calendar.chosen?.date, said]).toEqual(['2026-05-20', ['该套餐在所选日期不可预订，请确认日期']])
})

// Each row has a name, the link, the mode of the first tap, the unit, the ways offered after the
// start, and the price booked at last.
test.each<[string, Record<string, string>, ProductType, string, string, number[]]>([
  ['flash sale', { id: '1006', productType: '4' }, General, 'TP1006-1', 'direct,flash', [1899]],
  ['group buy', { id: '1009', productType: '4' }, General, 'TP1009-1', 'direct,group', [568]],
  ['presale', { id: '1012', productId: 'PS1012', productType: '3' }, Advance, 'TP1012-7', 'plain', [1689]],
])('a %s that begins while its page is open is read before anything is booked', async (...row) => {
  const [, link, mode, code, ways, prices] = row
  // Ten seconds before the sales begin at 10:00; the clock then moves to ten seconds after it.
  vi.setSystemTime('2026-05-07T09:59:50+08:00')
  const { purchase, booked, said, tick } = await open(link)
  await tick(code)
  vi.setSystemTime('2026-05-07T10:00:10+08:00')
  // The units on the page were read before the start. `#prepare` notices that a sale has begun
  // since, reads them again and refuses this one tap, so that the user sees the new price first.
  await purchase.onSubmit(mode)
  expect([booked, said, purchase.ways.join()]).toEqual([[], ['活动刚刚开始，请确认日期和价格'], ways])
  // The second tap uses the mode that the page now offers, and the sale price is booked.
  await purchase.onSubmit(mode === Advance ? Advance : ways.endsWith('flash') ? Spike : Group)
  expect(booked.map(({ Expenses }) => Expenses[0]?.SalesPrice)).toEqual(prices)
})

test('a flash sale is not lost to a phone whose clock is ahead of the backend', async () => {
  vi.setSystemTime('2026-05-07T09:59:50+08:00')
  const { world, purchase, booked, said } = await open({ id: '1006', productType: '4' })
  // The backend is now 30 seconds behind the phone. At 10:00:10 on the phone it is 09:59:40 there
  // and the sale has not begun; at 10:00:40 it is 10:00:10 and it has.
  world.clock.offset -= 30_000
  for (const [time, ways] of [
    ['10:00:10', 'plain'],
    ['10:00:40', 'direct,flash'],
  ]) {
    vi.setSystemTime(`2026-05-07T${time}+08:00`)
    await purchase.onSubmit(General)
    expect(purchase.ways.join()).toBe(ways)
  }
  // Both taps were refused with a message. The first reading came too early to find the sale, yet
  // the second tap read again instead of booking at the ordinary price.
  expect([booked, said.length]).toEqual([[], 2])
})

test('the link of a sale that has no days left leads to the ordinary way', async () => {
  // The calendar of the group buy has no days, although the link names that sale. The page then
  // offers the ordinary way at 698.
  const { purchase, booked } = await open({ id: '1010', productId: 'TB1010', productType: '2' }, ({ param }) =>
    param.RecordTypeID === Group ? { body: { Code: 0, Result: { CalendarList: null } } } : undefined,
  )
  expect(purchase.ways).toEqual(['plain'])
  await purchase.onSubmit(General)
  expect(lines(booked[0])).toEqual([['TP1010-1', 698]])
})

test('opening a series gives up what was chosen; each of its members is a line of its own', async () => {
  const { store, purchase, booked, said, series } = await open(links.presale)
  // Leaves nothing chosen, so the submit is refused until members are toggled.
  store.choice.openSeries(series())
  await purchase.onSubmit(Advance)
  expect([booked, said]).toEqual([[], ['请选择套餐']])
  // Two units may be booked together here: a presale returns from `#prepare` before the limit of
  // one package, which holds for flash sales and group buys.
  for (const member of series().UnitSales) store.choice.toggleMember(member)
  await purchase.onSubmit(Advance)
  expect(booked[0]).toMatchObject({ SaleModeID: 3, PUnitCode: 'PS-TP1004-5', StartDate: '2026-05-01T00:00:00' })
  expect(booked[0]?.SubName).toBe(store.choice.openPackage?.DisplayName)
  expect(lines(booked[0])).toEqual([
    ['TP1004-4', 1635],
    ['TP1004-5', 1467],
  ])
})

test('a flash sale that is sold out meanwhile is booked as the ordinary unit, at the price of the chosen day', async () => {
  const { world, purchase, booked, pickDay } = await open(links.flash)
  // On this day the flash price is 1299 and the ordinary one 1870, so the lines show which way was
  // booked.
  await pickDay('2026-05-16')
  expect(purchase.ways).toEqual(['flash'])
  await purchase.onSubmit(Spike)
  expect(booked[0]).toMatchObject({ SaleModeID: 1, UnitCode: 'SK1005-1', SecondKillID: 'SK1005' })
  expect(lines(booked[0])).toEqual([['TP1005-1', 1299]])

  // What the user has taken for an order that was refused stays theirs.
  sellOut(world, 'TP1005')
  // With a held place `#checkStock` returns the item without asking the backend, so the booking
  // goes through although the stock is gone.
  if (booked[0]) heldPlaces.keep(booked[0], { Qty: 1, header: {} })
  await purchase.onSubmit(Spike)
  // `splice` counts the repeated booking and also removes it, which leaves only the first flash
  // booking in the list.
  expect(booked.splice(1)).toHaveLength(1)

  // Without the held place the stock is checked again, and the sale is sold out.
  if (booked[0]) heldPlaces.drop(booked[0])
  await purchase.onSubmit(Spike)
  expect(purchase.shortage).toEqual({ text: '亲，您要秒杀的产品已抢完,如需继续预订需按原价提交订单哦~', price: 1870 })
  // The same call as confirming the shortage dialog: it books the ordinary unit at the 1870 that
  // the dialog named.
  await purchase.onSubmit(General)
  expect(booked).toHaveLength(2)
  expect(booked[1]).toMatchObject({ SaleModeID: 4, UnitCode: 'TP1005-1', Expenses: [{ VendorBasePrice: 1496 }] })
  expect(lines(booked[1])).toEqual([['TP1005-1', 1870]])
})

test('a stock check that is refused holds nobody back', async () => {
  // The stock check alone is refused. `#checkStock` treats a refusal as no objection and stops
  // only at other kinds of failure.
  const { purchase, booked } = await open(links.flash, ({ method }) => (method.endsWith('Stock') ? refusal : undefined))
  await purchase.onSubmit(Spike)
  expect(booked).toHaveLength(1)
})

test('a group is started at the price of its head and joined at that of a member, but not by one of its own', async () => {
  // Opened as user 1003, who is already in the second of the two running groups.
  const { store, purchase, booked, said } = await open(links.group, undefined, '1003')
  expect(store.team.Buy.value?.TeamBuys.map(({ PersonQty }) => PersonQty)).toEqual([3, 5])
  const [others, own] = store.team.Data.value?.BookingTeamBuyList ?? []
  // Three taps in turn: start a group, join that of others, join the own one. The first two are
  // booked at 398 for the head and 428 for a member; the last gives only the message.
  for (const joined of [undefined, others, own]) await purchase.onSubmit(Group, joined)
  expect(booked).toMatchObject([
    { GroupBuy: { ID: 'TB1003', BTBID: null, HeadPrice: 398 }, Expenses: [{ SalesPrice: 398, BasePrice: 528 }] },
    { GroupBuy: { BTBID: others?.BTBID, HeadPrice: null }, Expenses: [{ SalesPrice: 428 }] },
  ])
  expect(said).toEqual(['您已经在拼团中'])
})

test('a group buy over several packages sells the chosen one, and one at a time', async () => {
  const sale = { TBAID: 'TB1003', TBAStartDate: '2026-05-01T00:00:00', Effectiveness: true, StockQty: -1 }
  // Both units belong to the group buy TB1003, so changing between them keeps the activity and
  // only changes which sizes sell the unit.
  const PPSalesUnits = ['A', 'B'].map((Code, place) => ({
    ...sale,
    ID: Code,
    Code,
    SalesPrice: 500 + place,
    BasePrice: 1,
  }))
  const offer = (PPSalesUnitCode: string, HeadPrice: number) => ({ TBPSUID: 'TB1003', PPSalesUnitCode, HeadPrice })
  // The size of 5 comes first to show that `teamBuy` sorts by the number of people. A is sold in
  // both sizes, B only in that of 3.
  const TeamBuys = [
    { TeamBuyID: 'T5', PersonQty: 5, TBProductSalesUnits: [offer('A', 300)] },
    { TeamBuyID: 'T3', PersonQty: 3, TBProductSalesUnits: [offer('A', 310), offer('B', 410)] },
  ]
  // The activity is refused until this is switched off, so the page first has a failed group buy.
  let isDown = true
  const { store, purchase, booked, said, tick } = await open(links.group, ({ method }) => {
    if (method.endsWith('ProductPricingByIDWS'))
      return { body: { Code: 0, Result: { PPProductSales: [{ Code: 'P', PPSalesUnits }] } } }
    if (!method.endsWith('TeamBuyActivityByIDWS')) return undefined
    return isDown ? refusal : { body: { Code: 0, Result: { TBActivityDetail: { TeamBuys } } } }
  })
  const sizes = () => store.team.options.map(({ PersonQty, unit }) => [PersonQty, unit.HeadPrice])
  await tick('B')
  await vi.waitFor(() => expect(store.team.Buy.state).toBe('failed'))
  isDown = false
  // The id is unchanged; it loads again only because the state was failed.
  await store.team.teamBuy(store.team.id)
  expect(sizes()).toEqual([[3, 410]])
  await purchase.onSubmit(Group)
  // The activity is not loaded again: `options` follows the new unit code, and the size of 3, the
  // smallest, sells A at 310.
  await tick('A')
  expect(sizes()).toEqual([
    [3, 310],
    [5, 300],
  ])
  await purchase.onSubmit(Group)
  expect(booked.splice(0).map(lines)).toEqual([[['B', 410]], [['A', 310]]])

  // Adds B to the chosen A. With two units the group buy is refused, while the ordinary way books
  // both, each on its own line.
  store.choice.toggleMember(store.choice.packages[0]?.CommonUnits[1] as SalesUnitEntry)
  await purchase.onSubmit(Group)
  await purchase.onSubmit(General)
  expect([said, booked.map(lines)]).toEqual([
    ['秒杀和拼团每次只能选择一个套餐'],
    [
      [
        ['A', 500],
        ['B', 501],
      ],
    ],
  ])
})

// The outcome is matched against a booking if it is an object, and against the message if it is a
// text.
test.each<[string, string, Partial<TravelProductBookingItem> | string]>([
  ['a flash sale that has ended', '1008', { Expenses: [expect.objectContaining({ SalesPrice: 55 })] }],
  ['a group buy that has ended', '1010', { Expenses: [expect.objectContaining({ SalesPrice: 698 })] }],
  ['a flash sale of tomorrow', '1006', { Expenses: [expect.objectContaining({ SalesPrice: 2380 })] }],
  ['goods', '1015', { IsVirtual: 0, ExpressCharge: 12 }],
  ['a product that is not published', '1029', '此产品以及下架'],
])('only the ordinary way is offered for %s', async (_, id, outcome) => {
  const { purchase, booked, said } = await open({ id, productType: '4' })
  expect(purchase.ways).toEqual(['plain'])
  await purchase.onSubmit(General)
  // Joined into one list, whose length must match too, so a booking that also gives a message
  // would fail.
  expect([...booked, ...said]).toMatchObject([outcome])
})

test('the running groups are those of the shown activity, whatever sale the address names', async () => {
  // The address names no sale, so the id of the group buy must come from the shown unit.
  const { store } = await open({ ...links.group, productId: '', productType: '4' })
  expect(store.team.Data.value?.BookingTeamBuyList).not.toHaveLength(0)
})

test('a unit without a vendor price is refused before its form is filled in', async () => {
  const { purchase, booked, said } = await open(links.stay, ({ method, param }) => {
    if (!method.endsWith('ProductPricingByIDWS')) return undefined
    // Has a `SalesPrice` but no `BasePrice`. `onSubmit` then finds the item not priced and gives a
    // message instead of opening the booking page.
    const unit = {
      ID: '1',
      Code: 'TP1002-1',
      DisplayName: '标准房',
      Effectiveness: true,
      SalesPrice: 880,
      StockQty: -1,
    }
    return {
      body: {
        Code: 0,
        Result: { PPProductSales: [{ Code: 'P', DisplayName: param.ProductID, PPSalesUnits: [unit] }] },
      },
    }
  })
  await purchase.onSubmit(General)
  expect([booked, said]).toEqual([[], ['未能获取价格，请稍后重试']])
})

test('a presale without stock books nothing', async () => {
  const { purchase, booked } = await open({ id: '1013', productId: 'PS1013', unitCode: 'TP1013-1', productType: '3' })
  await purchase.onSubmit(Advance)
  // This shortage has no price: there is no ordinary way to offer, and confirming the dialog of a
  // presale only closes it.
  expect([purchase.shortage, booked]).toEqual([{ text: '亲，您要预订的预售产品库存不足' }, []])
})
