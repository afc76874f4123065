/*
 * Checks the small text, list, tree and identifier helpers together, mostly through tables of
 * input and expected output. It also covers the stock wording of the tours service.
 */
import { expect, test } from 'vitest'
import { QlpTravelApi } from '~/services/tours/QlpTravelApi'
import { isAmount } from './checks'
import { formatHtml, isWhiteSpace } from './formatHtml'
import { Guid } from './Guid'
import { distinct, isRepeat, sumOfNumbers, treeFind } from './lists'
import { stringHelper } from './stringHelper'

// In the third rule each match begins with a tag and is put back unchanged, so neither the line
// end between the tags nor the two blanks inside one become a break.
test.each([
  ['No refund\nafter departure', 'No refund<br/>after departure'],
  ['1.Free baggage  2.Change fee', '1.Free baggage<br/>2.Change fee'],
  ['<p>退票</p>\r\n  <font  color="red">改期</font>', '<p>退票</p>\r\n  <font  color="red">改期</font>'],
  [undefined, ''],
])('the rule %j is shown as %j', (text, shown) => {
  expect(formatHtml(text)).toBe(shown)
})

// Each row holds a check's name, the values it must accept and those it must refuse.
test.each<[keyof typeof stringHelper | 'isWhiteSpace', unknown[], unknown[]]>([
  ['isNullOrEmpty', [undefined, null, '', 0, false, [], 'undefined', 'null'], ['0', ' ', 1, {}, ['a']]],
  ['isNullOrWhiteSpace', [undefined, '', '  '], [0, '0', 'null']],
  ['checkIsMobile', ['12345678'], ['1234567', '+8613800000001', '1380000 0001']],
  ['isWhiteSpace', ['<p> </p>', undefined, 'null'], ['<p><IMG src="x"></p>', '<b>a</b>']],
])('%s', (name, yes, no) => {
  const check = (name === 'isWhiteSpace' ? isWhiteSpace : stringHelper[name]) as (value: unknown) => boolean
  // Filtering leaves just the values that were judged wrongly, so a failure names them.
  expect(yes.filter((value) => !check(value))).toEqual([])
  expect(no.filter(check)).toEqual([])
})

test('amounts and bare words are told from the rest', () => {
  expect(['12', '-12', '12.', '0.5', '-12.5', '.5', '1,000', ''].filter(isAmount)).toEqual(['12', '-12', '12.', '0.5'])
  // A bar goes only together with the line end behind it; the one between A and B stays.
  expect(stringHelper.removeHTMLTag('<p>含 早&nbsp;餐 |\n</p>A|B')).toBe('含早餐A|B')
})

test('lists take a number and its text for the same; a tree is searched from the top', () => {
  expect([distinct([1, '1', 2]), isRepeat([1, '1']), isRepeat([1, 2])]).toEqual([[1, 2], true, false])
  // Parsing skips the leading blank and stops at the first character that is no digit, so " 2元"
  // adds 2.
  expect(sumOfNumbers([1, ' 2元', '', null])).toBe(3)
  const tree = [
    { id: 1, children: [{ id: 2, children: [{ id: 3, children: [] }] }] },
    { id: 4, children: [] },
  ]
  // For 2 the search finds node 3 deep in the first branch before it reaches node 4, which would
  // match as well.
  expect([1, 2, 4].map((above) => treeFind(tree, ({ id }) => id > above)?.id)).toEqual([2, 3, undefined])
})

test('identifiers are valid and do not repeat', () => {
  const made = new Set(Array.from({ length: 5000 }, Guid.newGuid))
  expect(made.size).toBe(5000)
  expect([...made].every(Guid.isValid)).toBe(true)
  expect([Guid.isEmpty(Guid.empty), Guid.isValid(Guid.full), Guid.isValid('x')]).toEqual([true, true, false])
})

test('stock is a word where it is no number', () => {
  expect([5, 0, -1, -2, -3].map(QlpTravelApi.getStockDisplay)).toEqual(['余5', '余0', '充足', '待确认', '二次确认'])
})
