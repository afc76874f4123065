/*
 * Turns one step of an approval flow into the words and tone of its line. Tables keyed by the
 * step's codes supply the title, verb and tone, while `describeFlow` picks the subject and fills
 * in names. Codes absent from the tables fall back to empty texts and grey, so one odd step does
 * not stop the others from being shown.
 */
import { Log } from '~/services/core/logs/Log'
import { formatTime } from '~/services/core/values/dates'
import type { ApproveNoteFlow } from '~/services/methods/applications'
import type { ApproveUser } from '~/services/methods/policy'

/** How a step of an approval reads. */
interface FlowText {
  /** Which kind of step it is, and when it happened; a step without a kind has neither. */
  head?: { title: string; time: string }
  /**
   * True for current and future steps alike, that is, for whatever is not 'History'.
   */
  isAwaited: boolean
  subject: string
  verb: string
  tone: 'grey' | 'green' | 'red'
  /** Texts below the line: an opinion, or who pays. */
  notes: string[]
}

/**
 * A kind that is absent here gives an empty title and, unlike an absent verb, no log entry.
 */
const kinds: Partial<Record<string, (flow: ApproveNoteFlow) => string>> = {
  Initiate: () => '发起审批',
  Financial: ({ RoleName }) => `${RoleName ?? ''}审批`,
  Countersign: () => '加签审批',
  Cashier: () => '出纳支付',
}

type Verb = (flow: ApproveNoteFlow, targets: string) => string
/**
 * Makes a verb that depends on how the step was approved: '审核通过' becomes '审核通过(加签)' for a
 * countersigning step.
 */
const countersigned: (text: string) => Verb =
  (text) =>
  ({ ApproveType }) =>
    ApproveType === 'Countersign' ? `${text}(加签)` : text

const verbs: Partial<Record<string, Verb>> = {
  Submit: () => '提交单据',
  Recall: () => '召回单据',
  Agree: countersigned('审核通过'),
  Reject: countersigned('驳回申请'),
  PayPending: () => '支付',
  Pay: () => '已支付',
  ApprovePending: ({ FlowType }) => (FlowType === 'Current' ? '审核(审核中)' : '审核'),
  Forward: (_, targets) => `转交至${targets}`,
  Countersign: (_, targets) => `加签至${targets}, 并审核通过`,
  CountersignPending: () => '或签(加签中)',
}

/**
 * Only outcomes have a colour; other actions, pending ones included, are grey.
 */
const tones: Partial<Record<string, FlowText['tone']>> = { Agree: 'green', Pay: 'green', Reject: 'red' }

/** The reader, whose user code is given, is called "我". */
export function describeFlow(flow: ApproveNoteFlow, reader: string | undefined): FlowText {
  const { ActionType, ApproveType, FlowType, Operator, Targets, Time, Remark } = flow
  const namesOf = (people: ApproveUser[] = []) =>
    people.map(({ UserCode, Name }) => (UserCode === reader ? '我' : Name)).join(',')
  // The parameter's default covers only undefined, so null is turned into an empty list here.
  const targets = namesOf(Targets ?? [])
  const isAwaited = FlowType !== 'History'
  // A pending payment names the cashier as its subject and moves the targets into the notes: for
  // 韩梅 and the reader, the line is '待出纳支付' with '韩梅,我' below.
  const isPayment = ActionType === 'PayPending'
  const verb = verbs[ActionType]
  // Reported, but not thrown: the step keeps its head, subject and notes.
  if (!verb) Log.writeLog('Error', { flow }, `未处理的类型 ${ActionType}`)
  return {
    head:
      ApproveType === 'None'
        ? undefined
        : { title: kinds[ApproveType]?.(flow) ?? '', time: formatTime(Time, 'MM-DD HH:mm') },
    isAwaited,
    subject: !isAwaited ? namesOf(Operator ? [Operator] : []) : isPayment ? '出纳' : targets,
    verb: verb?.(flow, targets) ?? '',
    tone: tones[ActionType] ?? 'grey',
    notes: [isPayment ? targets : '', Remark ?? ''].filter(Boolean),
  }
}
