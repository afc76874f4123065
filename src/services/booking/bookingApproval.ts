import { ApproveInfo } from '~/services/approvals/approvals'
import { ApproveStatus } from '~/services/codes/approvals'
import { PaymentMethod } from '~/services/codes/payments'
import { CostInfo } from '~/services/company/company'
import { answered, explained, type Reply, refused } from '~/services/core/backend/reply'
import type { AccountRecord } from '~/services/methods/account'
import type { ApproveRole, CompanyApproveContent, CustomerApproveRule } from '~/services/methods/policy'
import { getPaymentMethodByID, type PaymentPair } from '~/services/payments/paymentMethods'
import type { RequestNoteBinding } from './searchConditions'

/** Whether an order that is about to be made needs an approval, and whose. */
export interface BookingApproval {
  /** 25 needed, 0 not needed, 13 none applies. */
  CustomerApproveStatusID: 0 | 13 | 25
  /** The approvers whom the company names one by one; they come before the roles. */
  Approves: CompanyApproveContent[]
  /** The levels of the rule that applies. */
  Roles: ApproveRole[]
}

/** What the approval of an order depends on. */
export interface ApprovalQuestion {
  /** 8 flights, 9 flights abroad, 2 hotels, 3 trains. */
  category: number
  isPrivate: boolean
  application?: Pick<RequestNoteBinding, 'IsAccompanyingLeader'>
  costCentre: number | null
  isAgainstPolicy: boolean
  payment: PaymentPair
  /** The person codes of all who travel. */
  travellers: readonly string[]
  /** Somebody travels who is no employee. */
  hasOutsiders: boolean
}

const noApprovers = '客公司的审批人获取失败，请检查网络后重试'
const noRules = '审批规则获取失败，请检查网络后重试'

/** An answer without its list does not say that there are no rules: it counts as none. An empty list may come as null. */
function listOf<T, Entry>(
  reply: Reply<T>,
  list: (value: T) => Entry[] | null | undefined,
  message: string,
): Reply<Entry[]> {
  if (!reply.ok) return explained(reply, message)
  const entries = list(reply.value)
  return entries === undefined ? refused(message) : answered(entries ?? [])
}

/** The rules of a cost centre that has its own; nothing where it goes by the booker's. */
async function costCentreRules(
  CostID: number | null,
  CompanyCode: string,
): Promise<Reply<CustomerApproveRule[] | undefined>> {
  if (!CostID) return answered(undefined)
  const centre = await CostInfo.getCostByID({ CostID })
  if (!centre.ok) return explained(centre, noRules)
  const { ApproveID } = centre.value.CostDetail ?? {}
  if (!ApproveID) return answered(undefined)
  const reply = await ApproveInfo.getApproveRule({ ApproveID, CompanyCode })
  return listOf(reply, ({ ApproveRules }) => ApproveRules, noApprovers)
}

/** The approvals of the company that name one of the travellers, each with those alone. */
async function companyApprovals(
  { category, travellers }: ApprovalQuestion,
  CompanyCode: string,
): Promise<Reply<CompanyApproveContent[]>> {
  const reply = await ApproveInfo.getCustomerCompanyApproveByCompCode({ CompanyCode })
  const approvals = listOf(reply, ({ CusCompanyApproves }) => CusCompanyApproves, noApprovers)
  if (!approvals.ok) return approvals
  return answered(
    approvals.value
      .map(({ Content }) => Content)
      .filter(({ ApplyProducts }) => ApplyProducts?.includes(category))
      .map((content) => ({
        ...content,
        ApprovalUsers: (content.ApprovalUsers ?? []).filter(({ PersonCode }) => travellers.includes(PersonCode)),
      }))
      .filter(({ ApprovalUsers }) => ApprovalUsers.length > 0),
  )
}

function decide(
  { Condition, ArrayOfRole }: CustomerApproveRule,
  { hasOutsiders, isAgainstPolicy, payment, application }: ApprovalQuestion,
  user: AccountRecord,
): BookingApproval {
  const Roles = (ArrayOfRole ?? []).flatMap((entry) => entry.Roles ?? [])
  const decided = (CustomerApproveStatusID: 0 | 13 | 25, levels = Roles): BookingApproval => ({
    CustomerApproveStatusID,
    Approves: [],
    Roles: levels,
  })
  if (Condition.NoApprovalSecond) return decided(ApproveStatus.Needed, isAgainstPolicy ? Roles : Roles.slice(0, 1))
  if (Condition.NoNeed) return decided(ApproveStatus.NotNeeded)
  const method = getPaymentMethodByID(payment)
  const isMonthly = payment.PaymentMethodID === PaymentMethod.Monthly
  const isAsked =
    (Condition.HasPassenger && hasOutsiders) ||
    (Condition.ViolationApproval && isAgainstPolicy) ||
    (Condition.CompanyMonthPayment && isMonthly) ||
    (Condition.PersonalPayment && (method === 1 || method === 4)) ||
    (Condition.CompanyCashAccount && method === 3)
  if (isAsked) return decided(ApproveStatus.Needed)
  const own = application && user.MyInfo.Result.ApproveRule?.ApproveContent
  return decided(own ? (own.CompanyTravelApply ? ApproveStatus.Needed : ApproveStatus.NotNeeded) : ApproveStatus.Exempt)
}

/**
 * The approval that an order needs: by the rule of its cost centre, by the company's approvals that name a traveller, or
 * by the booker's own rule, in this order. A failure must stop the order: it would go out without approval.
 */
export async function bookingApproval(
  question: ApprovalQuestion,
  user: AccountRecord,
): Promise<Reply<BookingApproval>> {
  const none = answered<BookingApproval>({ CustomerApproveStatusID: ApproveStatus.Exempt, Approves: [], Roles: [] })
  if (question.isPrivate || question.application?.IsAccompanyingLeader) return none

  const centre = await costCentreRules(question.costCentre, user.CorpCode)
  if (!centre.ok) return centre
  const [centreRule] = centre.value ?? []
  if (centreRule) {
    const Roles = (centreRule.RoleProductConfigures ?? [])
      .filter(({ ProductCategoryID }) => ProductCategoryID === question.category)
      .flatMap((entry) => entry.Roles ?? [])
    if (Roles.length > 0) return answered({ CustomerApproveStatusID: ApproveStatus.Needed, Approves: [], Roles })
  } else {
    const Approves = await companyApprovals(question, user.CorpCode)
    if (!Approves.ok) return Approves
    if (Approves.value.length > 0)
      return answered({ CustomerApproveStatusID: ApproveStatus.Needed, Approves: Approves.value, Roles: [] })
  }

  if (centre.value) return centreRule ? answered(decide(centreRule, question, user)) : none
  const reply = await ApproveInfo.getCusApproveUserByUserCode({ UserCodes: user.Account })
  const rules = listOf(reply, ({ ApproveRules }) => ApproveRules, noRules)
  if (!rules.ok) return rules
  const [rule] = rules.value
  return rule ? answered(decide(rule, question, user)) : none
}
