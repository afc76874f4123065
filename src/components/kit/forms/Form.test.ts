/*
 * Checks how a form finds faults and makes them known. Small fake rows in the document stand in
 * for real fields, so a test can look at three effects: the toast, the focused input and the
 * message handed to the row. The cases cover the order of rows, the rules for each kind of value,
 * and faults that the page reports itself.
 */
import { beforeEach, expect, test } from 'vitest'
import { type CheckedRow, Form } from './Form'

const faults: string[] = []

/** Rows stand in the given order; the form learns of them in the opposite one. */
function page(form: Form, rows: CheckedRow[]) {
  const elements = rows.map((row) => {
    const element = document.createElement('div')
    element.innerHTML = `<input aria-label="${row.label}">`
    document.body.append(element)
    return element
  })
  // Registering from last to first makes the two orders differ; a form that went by registration
  // would name the wrong row.
  for (const [index, row] of [...rows.entries()].reverse())
    form.register({
      element: () => elements[index] ?? null,
      row: () => row,
      showFault: (message) => faults.push(`${row.label}: ${message}`),
    })
}
/**
 * Undefined when no status element is in the document, which the cases without a fault rely on.
 */
const toast = () => document.querySelector('[role=status]')?.textContent
const focused = () => document.activeElement?.getAttribute('aria-label')

// The array is emptied in place because the rows push into this same one. Clearing the body also
// removes the rows and messages of the previous test.
beforeEach(() => {
  document.body.innerHTML = ''
  faults.length = 0
})

test('the first fault in the order of the page is named, and its row gets the focus', () => {
  const form = new Form()
  // The empty address is optional and is passed over. The phone number has only ten digits and is
  // registered first, yet the empty date stands above it and must be the one named.
  page(form, [
    { label: '邮箱', optional: true, ...form.getField('', 'email') },
    { label: '出生日期', ...form.getField('') },
    { label: '联系号码', ...form.getField('1380172271', 'phone') },
  ])
  let hasFault: boolean | undefined
  expect(
    form.validateFields((answer) => {
      hasFault = answer
    }),
  ).toBe(false)
  expect([hasFault, form.isComplete]).toEqual([true, false])
  expect([toast(), focused(), faults]).toEqual(['出生日期为必填项', '出生日期', ['出生日期: 出生日期为必填项']])
})

// The last column is the expected toast; undefined means the row passes. The number with a blank
// is eleven characters long, so counting characters would not catch it. Of the empty values, 0
// counts as missing, while an empty list passes unless the row's own validator objects.
test.each<[string, (form: Form) => CheckedRow, string | undefined]>([
  ['a mobile number', (form) => form.getField('13801722719', 'phone'), undefined],
  ['eleven digits of any kind', (form) => form.getField('02161234567', 'phone'), undefined],
  ['a mobile number with a blank', (form) => form.getField('138 0172271', 'phone'), '手机号码格式不正确'],
  ['an address with many hyphens', (form) => form.getField('li--na-@xn--fiqs8s.cn', 'email'), undefined],
  ['a required address left empty', (form) => form.getField('', 'email'), '邮箱格式不正确'],
  ['an address without a name of its host', (form) => form.getField('chen@', 'email'), '邮箱格式不正确'],
  ['the number 0', (form) => form.getField(0), '数量为必填项'],
  ['an empty list', (form) => form.getField([]), undefined],
  [
    'a list with a check of its own',
    (form) => ({ ...form.getField([]), validator: (list) => (list as []).length > 0, errorInfo: '请选择出行人' }),
    '请选择出行人',
  ],
])('%s', (_, row, expected) => {
  const form = new Form()
  page(form, [{ label: '数量', ...row(form) }])
  expect(form.validateFields()).toBe(expected === undefined)
  expect(toast()).toBe(expected)
})

test('a fault that the page has found itself is shown at the row of its label, or only said', () => {
  const form = new Form()
  page(form, [{ label: '姓名' }, { label: '联系号码' }])
  form.refuse('请输入正确的手机号码', '联系号码')
  expect([toast(), focused(), faults]).toEqual(['请输入正确的手机号码', '联系号码', ['联系号码: 请输入正确的手机号码']])
  form.refuse('请选择出行人')
  // Still one fault, the one from the labelled call: without a label no row is told.
  expect([toast(), faults.length]).toEqual(['请选择出行人', 1])
})
