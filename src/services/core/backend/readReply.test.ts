/*
 * Feeds raw answer texts and statuses to `readReply` and compares the replies. The first table
 * covers where a value may lie and how failures are told apart, the second what a success without
 * a result means for different methods, the third the methods that may leave out their code.
 */
import { expect, test } from 'vitest'
import type { MethodName } from '~/services/methods'
import { readReply } from './readReply'
import type { Reply } from './reply'

const answer = (text: string, status = 200) => ({ status, ok: status < 300, header: () => null, text })
const good = (value: unknown, rowCount = 0): Reply<unknown> => ({ ok: true, value, rowCount, message: '' })

// With a result in two places, the filled field inside wins and an empty one gives way: `a` stays
// 1 against 3 beside it, while `b`, null inside, becomes 2. `UserCode` 7 turns into text, but `ID`
// is no listed field and 7.5 is no whole number. An empty code is not replaced by another; it
// parses to no number and fails.
test.each<[string, string, number, object]>([
  ['in Result', '{"Code":0,"Result":[1],"RowCount":7}', 200, good([1], 7)],
  ['in Data', '{"Code":"0","Result":{"old":1},"Data":{"new":1}}', 200, good({ new: 1 })],
  ['beside the code', '{"Code":0,"Msg":"","Result":null,"Location":{"ID":1}}', 200, good({ Location: { ID: 1 } })],
  ['with the total inside', '{"Code":0,"Result":{"RowCount":3}}', 200, good({ RowCount: 3 }, 3)],
  ['with null for none', '{"Code":0,"Result":{"CostDetails":null}}', 200, good({ CostDetails: null })],
  [
    'with a code as a number',
    '{"Code":0,"Result":[{"UserCode": 7 ,"ID":7},{"Value":7.5}]}',
    200,
    good([{ UserCode: '7', ID: 7 }, { Value: 7.5 }]),
  ],
  ['in two places', '{"Code":0,"Result":{"a":1,"b":null},"b":2,"a":3}', 200, good({ a: 1, b: 2 })],
  ['that has found nothing', '{"code":0,"msg":"操作成功","Result":null,"RowCount":0}', 200, { value: {} }],
  ['with an empty code', '{"Code":"","Result":[1]}', 200, { ok: false, code: undefined }],
  ['a bare text', '"error"', 200, { ok: false }],
  ['an order without a number', '{"SOShortNr":null,"Msg":"已售完"}', 200, { ok: false, message: '已售完' }],
  ['the end of a session', '{"Code":-2}', 200, { failure: 'signed-out', message: '登录信息已过期，请重新登录' }],
  ['a refusal', '{"Code":5,"Msg":"已售完"}', 200, { failure: 'refused', code: 5, message: '已售完' }],
  ['a refusal without code', '{"Msg":"已售完"}', 200, { ok: false, failure: 'refused', message: '已售完' }],
  ['too many questions', '{"code":7,"msg":"请稍后"}', 429, { failure: 'refused', code: 7, message: '请稍后' }],
  ['an expired token', '{"IsTokenExpired":true}', 500, { ok: false, failure: 'signed-out' }],
  ['a broken server', '{"Code":0}', 500, { ok: false, failure: 'unreachable' }],
  ['a page of a proxy', '<html>', 200, { ok: false, failure: 'unreachable' }],
])('an answer %s', (_, text, status, expected) => {
  expect(readReply('QelApi.CRM.CostGetList', answer(text, status))).toMatchObject(expected)
})

// An owed record that is missing is a refusal, an owed outcome is `unreachable`, as the order may
// exist all the same. A message such as `成功` explains nothing and changes neither; `已售完` is a
// reason and makes it a refusal. Methods that owe nothing succeed with an empty object.
test.each<[string, MethodName, string, object]>([
  ['the record that was asked for is missing', 'QelApi.Tundral.SimTradeGet', '', { failure: 'refused' }],
  ['what became of an order is in doubt', 'QelApi.Tundral.SalesOrderAddAutoFlow', '成功', { failure: 'unreachable' }],
  ['unless it says why', 'QelApi.Tundral.SalesOrderAddAutoFlow', '已售完', { failure: 'refused', message: '已售完' }],
  ['approval rules may be lost', 'QelApi.ApproveMgt.CusApproveUserByUserCode', '', { ok: false }],
  ['what is only sent is done', 'QelApi.Qel.Cost.ApproveNote', '', good({})],
  ['a list is empty', 'QelApi.Qel.Cost.RequestNoteByUserCode', '', good({})],
])('a success without a result: %s', (_, method, Msg, expected) => {
  expect(readReply(method, answer(JSON.stringify({ Code: 0, Msg, Result: null })))).toMatchObject(expected)
})

// Without a code, one filled field is enough for success, so `{}` and a null message fail. A code
// that is present decides by itself, and status 429 fails even where the text alone would pass.
test.each([
  ['{"Msg":"已处理"}', 200, true],
  ['{"Code":null,"Result":true}', 200, true],
  ['{"Code":3,"Msg":"尚有未完成的订单"}', 200, false],
  ['{}', 200, false],
  ['{"Msg":null}', 200, false],
  ['', 200, false],
  ['{"Msg":"请稍后"}', 429, false],
])('a method that may omit its code answers %j with status %i', (text, status, ok) => {
  expect(readReply('QelApi.CRM.BatchUpdateEmployeeState', answer(text, status)).ok).toBe(ok)
})
