/*
 * Exercises ShareCost without any UI: equal sharing, typing into fields, filling up a line and
 * removing lines. The expected figures pin down the rounding rule that the line completing the
 * order takes the remainder instead of its own rounded share. The confirmation dialog is replaced
 * through the constructor, so removal runs without a user.
 */
import { expect, test } from 'vitest'
import { ShareCost } from './ShareCost'

const figures = (share: ShareCost) => share.lines.map(({ Amount, Percentage }) => [Amount, Percentage])

/** Types as a user does: into the field and out of it. */
function enter(share: ShareCost, index: number, figure: 'Amount' | 'Percentage', text: string): void {
  const line = share.costInfos[index]
  if (!line) throw new Error(`There is no line ${index}`)
  // Entering comes first, as onFocus does. When the text that follows is refused, as with 12元, the
  // text from entering remains, and leaving changes nothing.
  share.type(line, figure)
  share.type(line, figure, text)
  share.leave()
}

test.each([
  [
    100,
    3,
    [
      [33.33, 33.33],
      [33.33, 33.33],
      [33.34, 33.34],
    ],
  ],
  [
    0.05,
    2,
    [
      [0.03, 60],
      [0.02, 40],
    ],
  ],
  [
    99.99,
    2,
    [
      [50, 50.01],
      [49.99, 49.99],
    ],
  ],
  [
    0,
    2,
    [
      [0, 0],
      [0, 100],
    ],
  ],
])('%d yuan shared equally over %d lines', (total, count, expected) => {
  const share = new ShareCost(total)
  // A new share begins with two lines, so just the case with three adds one.
  while (share.costInfos.length < count) share.addCostInfo()
  // For 99.99 over two lines, 49.995 rounds to 50, which is 50.01 per cent; the last line then
  // takes the remaining 49.99 of both figures. For a total of 0 each percentage is 0, and the last
  // line takes all 100.
  share.avgAmount()
  expect(figures(share)).toEqual(expected)
  expect(share.left).toBe(0)
})

test.each([
  [
    'a percentage gives the amount',
    300,
    [['Percentage', '50']],
    [
      [150, 50],
      [null, null],
    ],
  ],
  [
    'an amount gives the percentage',
    300,
    [['Amount', '100.005']],
    [
      [100.01, 33.34],
      [null, null],
    ],
  ],
  [
    'two halves give the whole',
    99.99,
    [
      ['Percentage', '50'],
      ['Percentage', '50'],
    ],
    [
      [50, 50],
      [49.99, 50],
    ],
  ],
  [
    'amounts that make the whole give a hundred per cent',
    800,
    [
      ['Amount', '1'],
      ['Amount', '799'],
    ],
    [
      [1, 0.13],
      [799, 99.87],
    ],
  ],
  [
    'an emptied field bears nothing',
    300,
    [['Amount', '']],
    [
      [null, null],
      [null, null],
    ],
  ],
  [
    'what is no number is not taken',
    300,
    [['Amount', '12元']],
    [
      [null, null],
      [null, null],
    ],
  ],
] as const)('%s', (_, total, typed, expected) => {
  const share = new ShareCost(total)
  // The lines are filled in order, which decides who takes the remainder. With 800, the 1 gives
  // 0.125, rounded to 0.13 per cent; 799 completes the amount and so gets 100 - 0.13 = 99.87,
  // where its own share would round to 99.88.
  for (const [index, [figure, text]] of typed.entries()) enter(share, index, figure, text)
  expect(figures(share)).toEqual(expected)
})

test('a line takes what the others leave, never less than nothing, and keeps it when its field is only looked at', () => {
  const share = new ShareCost(100)
  const [, second] = share.costInfos
  if (!second) throw new Error('A new order has two lines')
  enter(share, 0, 'Amount', '66.67')
  share.fillAmount(second)
  // Entering shows the bare number, and leaving it unchanged returns early, so the amount is not
  // computed again from a rounded percentage.
  share.type(second, 'Percentage')
  expect(share.textOf(second, 'Percentage')).toBe('33.33')
  share.leave()
  expect([share.textOf(second, 'Amount'), share.textOf(second, 'Percentage')]).toEqual(['33.33', '33.33%'])
  enter(share, 0, 'Amount', '120')
  // 100 - 120 - 33.33: the second line still bears its old part.
  expect(share.left).toBe(-53.33)
  // The other line alone exceeds the total by 20, so the remainder is clamped to 0.
  share.fillAmount(second)
  expect(figures(share)).toEqual([
    [120, 120],
    [0, 0],
  ])
})

test('the order keeps its lines until new ones are confirmed', async () => {
  const booked = {
    CostCenterID: 1,
    CostCenterInfo: '销售',
    CurrencyID: 4 as const,
    Amount: 10,
    Percentage: 100,
    SeqNr: 1,
  }
  let isSure = false
  const share = new ShareCost(10, [booked], undefined, { showModal: async () => isSure })
  share.addCostInfo()
  enter(share, 0, 'Amount', '4')
  await share.dellAllCostInfo()
  expect(share.lines).toMatchObject([
    { Amount: 4, SeqNr: 1 },
    { CostCenterID: null, SeqNr: 2 },
  ])
  isSure = true
  const [first] = share.costInfos
  if (first) await share.delCostInfo(first)
  expect(share.lines).toMatchObject([{ CostCenterID: null, SeqNr: 1 }])
  // The 4 typed above went into a copy.
  expect(booked.Amount).toBe(10)
})
