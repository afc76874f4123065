/*
 * Lets the sending of a decision fail, once without an answer and once with a refusal, and expects
 * success exactly where the record read afterwards shows the user's own decision. Applications and
 * orders share one table, though the former keep a history of flows and the latter a list of
 * entries for each approver.
 */
import { expect, test } from 'vitest'
import { backend, signedIn } from '~tests/session'
import { decideNote, decideOrder } from './decisions'

const me = { UserCode: 'UP1', Name: '李雷' }
const other = { UserCode: 'U7', Name: '韩梅' }
const history = (Operator: typeof me, ActionType = 'Agree') => ({ FlowType: 'History', ActionType, Operator })
const awaited = (...Targets: (typeof me)[]) => ({ FlowType: 'Current', ActionType: 'ApprovePending', Targets })
/**
 * By default an entry with status 12 is the latest and still awaits its approver, and one with 13
 * carries the date of a decision.
 */
const routing = (ApproveUserCode: string, StatusID: number, IsPass: boolean, IsLatestApprove = StatusID === 12) => ({
  ApproveUserCode,
  StatusID,
  IsPass,
  IsLatestApprove,
  OperationDate: StatusID === 13 ? '2027-03-05T08:30:00' : '',
})

const note = () => decideNote({ DocID: 61, Result: 'Agree' })
const order = () => decideOrder({ SOShortNr: '27' }, true)

// The last entry counts: Agree followed by the same user's Reject does not confirm an Agree, nor
// does an Agree that precedes a new Submit.
test.each<[string, typeof note | typeof order, object, boolean]>([
  ['an application shows it', note, { Flows: [history(me), awaited(other)] }, true],
  ['an application waits for the user still', note, { Flows: [awaited(me)] }, false],
  ['it does so again, after an earlier round', note, { Flows: [history(me), awaited(me)] }, false],
  ['an application shows another decision', note, { Flows: [history(me), history(me, 'Reject')] }, false],
  ['a colleague was faster', note, { Flows: [history(other)] }, false],
  ['it was submitted anew since', note, { Flows: [history(me), history(other, 'Submit'), awaited(other)] }, false],
  ['an order shows it', order, { CusApproveRoutings: [routing('UP1', 13, true), routing('U7', 12, false)] }, true],
  ['an order waits for the user still', order, { CusApproveRoutings: [routing('UP1', 12, false)] }, false],
  ['an order shows another decision', order, { CusApproveRoutings: [routing('UP1', 13, false)] }, false],
  [
    'a colleague had the same role',
    order,
    { CusApproveRoutings: [{ ...routing('UP1', 13, true), OperationDate: '' }] },
    false,
  ],
])('a decision that seems to have failed counts when it is stored: %s', async (_, decide, record, isStored) => {
  signedIn()
  for (const failure of [undefined, { body: { Code: 1, Msg: '当前不需要您审批' } }]) {
    backend(({ method }) =>
      /ApproveNote$|ApprovalAdd$/.test(method) ? failure : { body: { Code: 0, Result: record } },
    )
    expect((await decide()).ok).toBe(isStored)
  }
})
