import { LevelStatus } from '~/services/codes/approvals'
import { CostInfo } from '~/services/company/company'
import { sendChange } from '~/services/core/async/sendChange'
import type { Reply } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { sessionState } from '~/services/core/session/sessionState'
import { sameId } from '~/services/core/values/ids'
import { ApproveInfo } from './approvals'

export type DecisionResult = 'Agree' | 'Reject'

const isUser = (code: string | undefined) => sameId(code, sessionState.account)

/** Whether the user's word on an application, as it was last submitted, is this one, and none is awaited from them. */
async function hasDecidedNote(DocID: number | string, result: DecisionResult): Promise<boolean> {
  const reply = await CostInfo.getApproveNoteFlowGetList({ DocTypeID: 2, DocID })
  const flows = (reply.ok && reply.value.Flows) || []
  const isAwaited = flows.some(
    ({ FlowType, Targets }) => FlowType === 'Current' && Targets?.some(({ UserCode }) => isUser(UserCode)),
  )
  const [last] = flows
    .filter(
      ({ FlowType, ActionType, Operator }) =>
        FlowType === 'History' && (ActionType === 'Submit' || isUser(Operator?.UserCode)),
    )
    .reverse()
  return !isAwaited && last?.ActionType === result
}

/** Sends a decision on an application. After a failure the application's own record says whether it has arrived. */
export const sendNoteDecision = <T>(DocID: number | string, result: DecisionResult, post: () => Promise<Reply<T>>) =>
  sendChange(post, () => hasDecidedNote(DocID, result))

/** The signed-in user decides on a business-trip application. */
export const decideNote = (decision: { DocID: number | string; Result: DecisionResult; Remark?: string }) =>
  sendNoteDecision(decision.DocID, decision.Result, () =>
    CostInfo.approveNote({ ...decision, DocTypeID: 2, UserCode: sessionState.account ?? '' }),
  )

/** What is decided on: an order, or one of its changes that waits for an approval of its own. */
type Decided = { SOShortNr: string } | { PSOShortNr: string; SOShortNr?: string | null }

async function hasDecidedOrder(decided: Decided, isPass: boolean, account: string): Promise<boolean> {
  const asked = 'PSOShortNr' in decided ? { PSOShortNr: decided.PSOShortNr } : { SOShortNr: decided.SOShortNr }
  const reply = await ServingClient.execute('QelApi.Qel.PSOCustomerApproveRoutingPlanBySONr', asked)
  const own = ((reply.ok && reply.value.CusApproveRoutings) || []).filter((entry) =>
    sameId(entry.ApproveUserCode, account),
  )
  const isAwaited = own.some(({ IsLatestApprove, StatusID }) => IsLatestApprove && StatusID !== LevelStatus.Decided)
  // The word of a colleague with the same role settles the user's entry, too, which then has no date.
  const decisions = own.filter(({ StatusID, OperationDate }) => StatusID === LevelStatus.Decided && OperationDate)
  return !isAwaited && decisions.some(({ IsPass }) => Boolean(IsPass) === isPass)
}

/** The signed-in user decides on an order. */
export const decideOrder = (decided: Decided, isPass: boolean, Remark?: string, account = sessionState.account ?? '') =>
  sendChange(
    () =>
      ApproveInfo.PSOCustomerActuallyApprovalAdd({
        ...decided,
        IsPass: isPass,
        Remark,
        UserCode: account,
      }),
    () => hasDecidedOrder(decided, isPass, account),
  )
