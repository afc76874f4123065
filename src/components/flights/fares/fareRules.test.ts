/*
 * Checks that a fare is summed up in one short line and that a long rule is broken into its terms.
 * Each row builds cabins by overriding a default one, wraps them into legs and joins what
 * `summaryOf` gives for every place, so one string shows direction, cabin and conditions together.
 */
import { expect, test } from 'vitest'
import { type RuledCabin, ruleLines, summaryOf } from './fareRules'

const cabin = (more: RuledCabin = {}): RuledCabin => ({
  CabinName: '经济舱',
  FlightCOS: 'K',
  DiscountRate: 6.2,
  BriefRule: { Change: '156', Refund: '234', Baggage: '20KG' },
  ...more,
})
/**
 * The spread in `cabin` is shallow, so this replaces the whole `BriefRule`: baggage that is not
 * given here is gone, not 20KG. The cast lets fees through as numbers.
 */
const brief = (Change: string | number, Refund?: string | number, Baggage?: string) =>
  ({ BriefRule: { Change, Refund, Baggage } }) as RuledCabin
/**
 * Place 0 reads -2, -1 and 20KG; place 1 reads 50, 80 and -1.
 */
const both = cabin(brief('-2|50', '-1|80', '20KG|-1'))

test.each<[string, RuledCabin[], string[]]>([
  ['one way', [cabin()], ['经济舱K6.2折 改签￥156起 退票￥234起 20KG']],
  ['full fare', [cabin({ DiscountRate: 10 })], ['经济舱K全价 改签￥156起 退票￥234起 20KG']],
  ['no discount', [cabin({ DiscountRate: 0, ...brief('-1', '100') })], ['经济舱K 退票￥100起']],
  ['neither refund nor change', [cabin(brief('-2', '-2', '10KG'))], ['经济舱K6.2折 不可退改 10KG']],
  ['fees as numbers', [cabin(brief(156, 0))], ['经济舱K6.2折 改签￥156起 退票￥0起']],
  ['nothing said', [cabin(brief(''))], ['']],
  ['there and back', [both, both], ['去 经济舱K6.2折 不可退改 20KG', '回 经济舱K6.2折 改签￥50起 退票￥80起']],
])('a fare in one line: %s', (_, cabins, lines) => {
  // Where no fare has been chosen yet the first offered one counts.
  const legs = cabins.map((selectedCabin, place) => (place ? { BerthList: [selectedCabin] } : { selectedCabin }))
  const shown = legs.map((_leg, place) => {
    const summary = summaryOf(legs, place)
    return summary ? [summary.direction, summary.cabin, ...summary.conditions].filter(Boolean).join(' ') : ''
  })
  expect(shown).toEqual(lines)
})

test('each term of a rule has a line of its own, and its words stay together', () => {
  const rule = '最短停留：3天 改期规定：每次 ¥312<br />起飞后：不可 Noshow：¥156'
  expect(ruleLines(rule)).toBe('最短停留：3天\n改期规定：每次 ¥312\n起飞后：不可\nNoshow：¥156')
})
