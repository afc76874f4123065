/*
 * Checks the calendar, the states of sales, the reminders and the kept category list against a
 * clock that stands at noon on 6 May 2026, from which the expected days and states follow. The
 * calendar gets its answers from a function passed to it, while the reminders and categories go
 * through `backend`, which records the calls. Several tests take one object through successive
 * steps, so the order of those steps matters.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { storage } from '~/platform/storage'
import { answered } from '~/services/core/backend/reply'
import type { PriceCalendarEntry } from '~/services/methods/travel'
import { backend, person, signedIn } from '~tests/session'
import { commonStore } from './commonStore'
import { PriceCalendar, type PricedDay } from './PriceCalendar'
import { Reminders } from './Reminders'
import { type SaleRow, salePage, saleState } from './sales'

beforeEach(() => {
  // Only `Date` is replaced: timers stay real, so code that waits on one still finishes. The clock
  // is set again before each test, so a test may move it.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-05-06T12:00:00+08:00') })
  signedIn()
})

const entry = (day: number, more: Partial<PriceCalendarEntry> = {}): PriceCalendarEntry => ({
  ...{ DayDate: `2026-05-${String(day).padStart(2, '0')}T00:00:00`, PPSUCode: 'A', SalesPrice: 300, StockQty: -1 },
  ...more,
})

test('a calendar begins today, has the cheapest price of each day, and keeps the chosen day while it can', async () => {
  // The stub reads this variable at each call, so a new list assigned further down is what the
  // next load receives.
  let CalendarList: PriceCalendarEntry[] | null = [5, 6, 10, 12].map((day) => entry(day))
  CalendarList.push(entry(10, { SalesPrice: 280, PPSUCode: 'B' }), entry(11, { StockQty: 0 }))
  const calendar = new PriceCalendar({ calendar: async () => answered({ CalendarList }) })
  const shown = () => [calendar.chosen?.date.slice(8), calendar.strip.map(({ date }) => date.slice(8)).join()]
  await calendar.load({ RecordTypeID: 4 })
  // The 5th is already past and drops out, while the 11th stays in the strip although its
  // `StockQty` is 0.
  expect(shown()).toEqual(['06', '06,10,11,12'])
  calendar.backDate(calendar.days[1] as PricedDay)
  // The 10th has two entries, 300 for unit A and 280 for unit B; the cheaper one supplies the unit
  // code.
  expect([calendar.chosen?.PPSUCode, ...shown()]).toEqual(['B', '10', '10,12'])

  // Each round goes on from the state that the last one left. The 10th stays chosen while it is
  // offered, an empty list leaves the earlier days standing, and a list without the 10th moves the
  // choice to its first day, the 8th.
  for (const [days, expected] of [
    [
      [9, 10, 13],
      ['10', '10,13'],
    ],
    [[], ['10', '10,13']],
    [
      [8, 9],
      ['08', '08,09'],
    ],
  ] as const) {
    CalendarList = days.map((day) => entry(day))
    await calendar.load({ RecordTypeID: 1 })
    expect(shown()).toEqual(expected)
  }
})

// The calendar ends 90 days after today or the tour's start, whichever is later: 6 May gives 4
// August, 1 September gives 30 November.
test.each([
  ['2026-04-01T00:00:00', '2026-08-04'],
  ['2026-09-01T00:00:00', '2026-11-30'],
])('the calendar of a tour that begins on %s reaches to %s', async (StartDate, until) => {
  const asked = vi.fn(async () => answered({ CalendarList: [] }))
  await new PriceCalendar({ calendar: asked }).load({ RecordTypeID: 4, StartDate })
  expect(asked).toHaveBeenCalledWith({ RecordTypeID: 4, StartDate, EndDate: until })
})

const sale = (StartDate: string, more: Partial<SaleRow> = {}) =>
  ({
    ...{ productType: 1, ownerID: 'S&1', SKPID: 'K1', ProductID: '7', ProductName: '雪山游', PPSUCode: 'U1' },
    ...{ StartDate: `2026-05-${StartDate}`, EndDate: '2026-05-09 00:00:00', ...more },
  }) as SaleRow

// The starts sit on the edges of the ten-minute lead. At 12:00 a sale of 12:11 is still coming,
// one of 12:10 is already imminent because the comparison is strict, and one of 12:00 runs.
test.each<[SaleRow, string, string]>([
  [sale('06 12:11'), 'coming', 'skpid=K1&unitCode=U1&isTeam=false&productType=4'],
  [sale('06 12:10', { productType: 3 }), 'imminent', 'skpid=K1&unitCode=U1&productType=3'],
  [sale('06 12:00'), 'running', 'skpid=K1&unitCode=U1&productType=1'],
  [
    sale('01 10:00', { productType: 2, EndDate: '2026-05-06 11:59' }),
    'ended',
    'skpid=&unitCode=U1&isTeam=true&productType=4',
  ],
])('the state of a sale decides how its product opens: %#', (row, state, query) => {
  // An undefined `isTeam` vanishes from the address, whereas an empty `skpid` stays in it. The `&`
  // in the owner's id shows that values are encoded.
  expect([saleState(row), salePage(row).split('?')[1]]).toEqual([state, `id=7&productId=S%261&${query}`])
})

test('a reminder names its product, goes out ten minutes ahead, and counts only once its message is booked', async () => {
  let Code = -1
  // `Code` is read at each call, and only methods with "Memo" in their name answer with it; the
  // others succeed throughout.
  const calls = backend(({ method }) => ({ body: { Code: method.includes('Memo') ? Code : 0, Msg: '短信通道繁忙' } }))
  const said: string[] = []
  const reminders = new Reminders((text) => void said.push(text))
  const row = sale('08 00:05')
  reminders.open(row)
  for (const wrong of ['1380000', '138000000012']) await reminders.confirm(wrong)
  expect(calls).toEqual([])
  await reminders.confirm('13800000001')
  expect([reminders.remind, reminders.isRemind(row)]).toEqual([row, false])
  Code = 0
  await reminders.confirm('13800000001')
  expect([reminders.remind, reminders.isRemind(row)]).toEqual([undefined, true])
  expect(said).toEqual(['请输入正确的手机号码', '请输入正确的手机号码', '短信通道繁忙', '设置成功'])
  // Ten minutes before 00:05 on the 8th is 23:55 on the 7th, so the date has to move back along
  // with the time.
  expect(calls.at(-1)?.param).toMatchObject({
    Content: expect.stringContaining('你关注的雪山游产品'),
    RemindCycle: { ActiveStartDate: '2026-05-07', ActiveEndDate: '2026-05-07 23:59:59', RemindTime: '23:55' },
  })
})

test('after a lost answer the sale says whether the reminder stands, and its message is not booked twice', async () => {
  // `delete` is true only the first time, so each of these two methods loses one answer and
  // succeeds afterwards.
  const lost = new Set(['CustomerRemindCU', 'MemoRemindCU'])
  const calls = backend(({ method }) =>
    lost.delete(method.split('.').at(-1) ?? '') ? undefined : { body: { Code: 0, Result: { StatusID: 1 } } },
  )
  const reminders = new Reminders(() => undefined)
  reminders.open(sale('08 00:05'))
  expect([await reminders.confirm('13800000001'), await reminders.confirm('13800000001')]).toEqual([false, true])
  const memos = calls.filter(({ method }) => method.endsWith('MemoRemindCU')).map(({ param }) => param.ID)
  // Exactly two requests for the message went out, and the repeated one carries the same ID as the
  // first.
  expect(memos).toEqual([memos[0], memos[0]])
})

test('the categories are asked for once a day for each company', async () => {
  const calls = backend(({ param }) => ({
    body: { Code: 0, Result: { CategoryList: [{ CName: param.PSPOwnerCode }] } },
  }))
  // An earlier version has kept them for good.
  storage.set('categoryskey', { company: 'C1', categoryData: [{ CName: '旧' }] })
  // The entry above has no `day`, so it cannot match today and the backend is asked.
  await commonStore.categoryData.load()
  await commonStore.categoryData.load()
  expect(calls).toHaveLength(1)
  vi.setSystemTime(new Date('2026-05-07T00:00:00+08:00'))
  await commonStore.categoryData.load()
  await commonStore.categoryData.load()
  expect(calls).toHaveLength(2)
  const other = person({ code: 'P2' })
  signedIn({ ...other, Company: { ...other.Company, CompanyCode: 'C2' } })
  expect(await commonStore.categoryData.load()).toEqual([{ CName: 'C2' }])
})
