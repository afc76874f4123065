import { ApproveInfo } from '~/services/approvals/approvals'
import { ApproveStatus } from '~/services/codes/approvals'
import { PaymentMethod, SettlementType } from '~/services/codes/payments'
import { isFlight, ProductCategory } from '~/services/codes/productCategory'
import { CostInfo } from '~/services/company/company'
import { answered, explained, guarded, type Reply, refused } from '~/services/core/backend/reply'
import type { AccountRecord } from '~/services/methods/account'
import type { ApproveRole, CompanyApproveContent, CustomerApproveRule } from '~/services/methods/policy'
import { getPaymentMethodByID, type PaymentPair, PayWay } from '~/services/payments/paymentMethods'
import type { RequestNoteBinding } from './searchConditions'

/** Whether an order that is about to be made needs an approval, and whose. */
export interface BookingApproval {
  CustomerApproveStatusID: (typeof ApproveStatus)[keyof typeof ApproveStatus]
  /** The approvers whom the company names one by one; they come before the roles. */
  Approves: CompanyApproveContent[]
  /** The levels of the rule that applies. */
  Roles: ApproveRole[]
}

/** What the approval of an order depends on. */
export interface ApprovalQuestion {
  /** The product category: flights, hotels and trains read the rules a little differently. */
  category: number
  isPrivate: boolean
  application?: Pick<RequestNoteBinding, 'IsAccompanyingLeader'>
  costCentre: number | null
  isAgainstPolicy: boolean
  payment: PaymentPair
  /** The person codes of those whom the company's approvals may name. */
  travellers: readonly string[]
  /** Whether somebody travels who is no employee. */
  hasOutsiders: boolean
}

const noApprovers = '客公司的审批人获取失败，请检查网络后重试'
const noRules = '审批规则获取失败，请检查网络后重试'

/**
 * The list in an answer. An empty list may come as null; an answer without the list does not say that there are no
 * rules, and counts as a failure.
 */
function listOf<T, Entry>(
  reply: Reply<T>,
  list: (value: T) => Entry[] | null | undefined,
  message: string,
): Reply<Entry[]> {
  if (!reply.ok) return explained(reply, message)
  const entries = list(reply.value)
  return entries === undefined ? refused(message) : answered(entries ?? [])
}

/** The approval rules of a cost centre that has its own; nothing where the booker's rules apply. */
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
      .filter((content) => content?.ApplyProducts?.includes(category))
      .map((content) => ({
        ...content,
        ApprovalUsers: (content.ApprovalUsers ?? []).filter(({ PersonCode }) => travellers.includes(PersonCode)),
      }))
      .filter(({ ApprovalUsers }) => ApprovalUsers.length > 0),
  )
}

const { Needed, NotNeeded, Exempt } = ApproveStatus

/** The status of an order to which no rule applies. Train orders send the same as for needing no approval. */
const unruled = (category: number) => (category === ProductCategory.Train ? NotNeeded : Exempt)

/** Authorised payment has a settlement of its own. Any other one is monthly, also where the booker could not choose it. */
const isMonthly = ({ PaymentMethodID, SettlementTypeID }: PaymentPair) =>
  PaymentMethodID === PaymentMethod.Monthly && SettlementTypeID !== SettlementType.Authorised

function decide(rule: CustomerApproveRule, question: ApprovalQuestion, user: AccountRecord): BookingApproval {
  const { category, hasOutsiders, isAgainstPolicy, payment, application } = question
  const Condition = rule.Condition ?? {}
  const Roles = (rule.ArrayOfRole ?? []).flatMap((entry) => entry.Roles ?? [])
  const decided = (CustomerApproveStatusID: BookingApproval['CustomerApproveStatusID'], levels = Roles) => ({
    CustomerApproveStatusID,
    Approves: [],
    Roles: levels,
  })
  if (Condition.NoApprovalSecond && isFlight(category))
    return decided(Needed, isAgainstPolicy ? Roles : Roles.slice(0, 1))
  if (Condition.NoNeed) return decided(NotNeeded)
  const method = getPaymentMethodByID(payment)
  const isAsked =
    (Condition.HasPassenger && hasOutsiders) ||
    (Condition.ViolationApproval && isAgainstPolicy) ||
    (Condition.CompanyMonthPayment && isMonthly(payment)) ||
    (Condition.PersonalPayment && (method === PayWay.Now || method === PayWay.DigitalYuan)) ||
    (Condition.CompanyCashAccount && method === PayWay.CashAccount)
  if (isAsked) return decided(Needed)
  const own = (application || category === ProductCategory.Train) && user.MyInfo.Result.ApproveRule?.ApproveContent
  if (own) return decided(own.CompanyTravelApply ? Needed : NotNeeded)
  return decided(unruled(category))
}

async function ownRules(UserCodes: string): Promise<Reply<CustomerApproveRule[]>> {
  const reply = await ApproveInfo.getCusApproveUserByUserCode({ UserCodes })
  return listOf(reply, ({ ApproveRules }) => ApproveRules, noRules)
}

/**
 * The approval that an order needs: by the rule of its cost centre, by the company's approvals that name a traveller, or
 * by the booker's own rule, in this order. A failure must stop the order: it would go out without approval.
 */
export async function bookingApproval(
  question: ApprovalQuestion,
  user: AccountRecord,
): Promise<Reply<BookingApproval>> {
  const { category } = question
  const none = answered<BookingApproval>({ CustomerApproveStatusID: unruled(category), Approves: [], Roles: [] })
  if (question.isPrivate || question.application?.IsAccompanyingLeader) return none

  // All three are asked at once. An answer that turns out not to be needed is not waited for, and may fail.
  const named = guarded(() => companyApprovals(question, user.CorpCode))
  const own = guarded(() => ownRules(user.Account))
  const centre = await costCentreRules(question.costCentre, user.CorpCode)
  if (!centre.ok) return centre
  const [centreRule] = centre.value ?? []
  if (centreRule) {
    const Roles = (centreRule.RoleProductConfigures ?? [])
      .filter(({ ProductCategoryID }) => ProductCategoryID === category)
      .flatMap((entry) => entry.Roles ?? [])
    return answered(
      Roles.length > 0 ? { CustomerApproveStatusID: Needed, Approves: [], Roles } : decide(centreRule, question, user),
    )
  }

  const Approves = await named
  if (!Approves.ok) return Approves
  if (Approves.value.length > 0)
    return answered({ CustomerApproveStatusID: Needed, Approves: Approves.value, Roles: [] })
  if (centre.value) return none

  const rules = await own
  if (!rules.ok) return rules
  const [rule] = rules.value
  return rule ? answered(decide(rule, question, user)) : none
}
