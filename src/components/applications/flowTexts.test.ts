/*
 * Checks the wording of approval steps by joining the parts of `describeFlow` into the lines a
 * reader sees. Each case overrides a few fields of a finished finance step, and U1 is the reader
 * throughout.
 */
import { expect, test, vi } from 'vitest'
import { Log } from '~/services/core/logs/Log'
import type { ApproveNoteFlow } from '~/services/methods/applications'
import { describeFlow } from './flowTexts'

const me = { UserCode: 'U1', Name: '李雷' }
const boss = { UserCode: 'U9', Name: '韩梅' }

/**
 * By default a step that `boss` has completed, with both people as targets, so forwarding reads
 * '韩梅转交至韩梅,我'.
 */
const step = (fields: Partial<ApproveNoteFlow>): ApproveNoteFlow => ({
  FlowType: 'History',
  ActionType: 'Agree',
  ApproveType: 'Financial',
  RoleName: '财务',
  Operator: boss,
  Targets: [boss, me],
  Time: '2027-03-05T08:30:00',
  ...fields,
})

test.each<[Partial<ApproveNoteFlow>, string, string, string[]]>([
  [{ ActionType: 'Submit', ApproveType: 'Initiate', Operator: me }, '发起审批 03-05 08:30', '我提交单据', []],
  [{ Remark: '准' }, '财务审批 03-05 08:30', '韩梅审核通过', ['准']],
  [{ ApproveType: 'Countersign' }, '加签审批 03-05 08:30', '韩梅审核通过(加签)', []],
  [{ ActionType: 'Forward', ApproveType: 'None' }, '', '韩梅转交至韩梅,我', []],
  [{ FlowType: 'Current', ActionType: 'ApprovePending', Time: '' }, '财务审批 ', '待韩梅,我审核(审核中)', []],
  [{ FlowType: 'Future', ActionType: 'ApprovePending', Targets: undefined, Time: '' }, '财务审批 ', '待审核', []],
  [
    { FlowType: 'Current', ActionType: 'PayPending', ApproveType: 'Cashier', Time: '' },
    '出纳支付 ',
    '待出纳支付',
    ['韩梅,我'],
  ],
])('a step %o reads', (fields, head, line, notes) => {
  const text = describeFlow(step(fields), 'U1')
  // The space is added here, so a step without a time reads '财务审批 ' with a trailing blank. A step
  // without a head gives an empty text.
  expect(text.head ? `${text.head.title} ${text.head.time}` : '').toBe(head)
  expect(`${text.isAwaited ? '待' : ''}${text.subject}${text.verb}`).toBe(line)
  expect(text.notes).toEqual(notes)
})

test('a step of an unknown kind is reported and leaves the others in place', () => {
  // Replaces the log writer, so that nothing is written and the call can be checked. The unknown
  // step must still return a text with an empty verb, not throw.
  const log = vi.spyOn(Log, 'writeLog').mockReturnValue()
  expect(describeFlow(step({ ActionType: 'Dance' as never }), 'U1').verb).toBe('')
  expect(log).toHaveBeenCalledWith('Error', expect.anything(), '未处理的类型 Dance')
})
