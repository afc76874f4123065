/*
 * Checks which approval status, role levels and named approvers `bookingApproval` derives from a
 * question about a booking and from what the backend answers. A case describes a company in a few
 * fields and overrides part of a default question; `ask` signs a person in, turns the fields into
 * backend answers and passes the question on. The first table compares decided outcomes, while the
 * two after it expect a failed reply when a method stays silent or answers without a result.
 */
import { expect, test } from 'vitest'
import { sessionState } from '~/services/core/session/sessionState'
import type { ApproveCondition, CustomerApproveRule } from '~/services/methods/policy'
import { paymentPair } from '~/services/payments/paymentMethods'
import { backend, person, signedIn } from '~tests/session'
import { type ApprovalQuestion, bookingApproval } from './bookingApproval'

/**
 * One number serves as id, name and sequence, so an expected outcome can list levels by id alone.
 */
const role = (ID: number) => ({ ID, Name: `角色${ID}`, SeqNr: ID })
/**
 * Both roles are there unless `more`, spread last, replaces them; hence the many outcomes with
 * levels 1 and 2.
 */
const rule = (Condition: ApproveCondition, more: Partial<CustomerApproveRule> = {}): CustomerApproveRule => ({
  ID: 1,
  Name: '规则',
  Condition,
  ArrayOfRole: [{ Roles: [role(1), role(2)] }],
  ...more,
})
/**
 * For category 8 and travellers P1 and P2, `named([2], 'P1')` is for another product and
 * `named([8], 'P9')` names no traveller. Of `named([8], 'P2', 'P3')` only P2 is expected to
 * remain.
 */
const named = (ApplyProducts: number[], ...codes: string[]) => ({
  Content: { ApplyProducts, ApprovalUsers: codes.map((PersonCode) => ({ PersonCode })), ApprovalPersons: [] },
})

interface Company {
  /** The rule of the cost centre. */
  centre?: CustomerApproveRule[]
  approvals?: ReturnType<typeof named>[]
  /** The booker's own rule. */
  own?: CustomerApproveRule[]
  /**
   * Becomes the `ApproveContent` of the session's rule. An empty object still counts as given;
   * only a missing one leaves that rule null.
   */
  appliedFor?: ApproveCondition
  /** A method that does not answer. */
  silent?: string
  /** A method that answers without a result. */
  blank?: string
}

const question: ApprovalQuestion = {
  category: 8,
  isPrivate: false,
  costCentre: 3,
  isAgainstPolicy: false,
  payment: paymentPair(2),
  travellers: ['P1', 'P2'],
  hasOutsiders: false,
}
/**
 * The case with a leader brings an object of its own, in which the flag is true.
 */
const application = { IsAccompanyingLeader: false }

function ask(
  { centre, approvals = [], own = [], appliedFor, silent, blank }: Company,
  asked: Partial<ApprovalQuestion>,
) {
  const who = person()
  signedIn({ ...who, ApproveRule: appliedFor ? { ...rule({}), ApproveContent: appliedFor } : null })
  backend(({ method }) => {
    // The cost centre carries an `ApproveID` only if the case gives it a rule.
    const answers: Record<string, object> = {
      'QelApi.CRM.CostByIDGet': { CostDetail: { ApproveID: centre ? 7 : undefined } },
      'QelApi.ApproveMgt.CustomerApproveByCondition': { ApproveRules: centre },
      'QelApi.ApproveMgt.CustomerCompanyApproveByCompCode': { CusCompanyApproves: approvals },
      'QelApi.ApproveMgt.CusApproveUserByUserCode': { ApproveRules: own },
    }
    // Returning undefined stands for no answer at all, whereas a blank method still answers with
    // code 0, but with a null result.
    return method === silent ? undefined : { body: { Code: 0, Result: method === blank ? null : answers[method] } }
  })
  if (!sessionState.record) throw new Error('Nobody is signed in')
  return bookingApproval({ ...question, ...asked }, sessionState.record)
}

/** What an order needs: its status, the levels by their roles, and the travellers whom the company's approvals name. */
type Outcome = [status: number, roles: number[], named?: string[]]
/**
 * The default question meets none of these four conditions and ends with 13. The cases on a
 * breach, a personal payment, the cash account and outside travellers change one thing each and
 * get 25.
 */
const strict = rule({ ViolationApproval: true, PersonalPayment: true, CompanyCashAccount: true, HasPassenger: true })

// Status and levels are compared apart: a trip that keeps the policy expects 13 and still lists
// levels 1 and 2, while a private trip expects 13 and none.
test.each<[string, Company, Partial<ApprovalQuestion>, Outcome]>([
  ['a private trip', { own: [strict] }, { isPrivate: true, payment: paymentPair(1) }, [13, []]],
  ['who travels with a leader', { own: [strict] }, { application: { IsAccompanyingLeader: true } }, [13, []]],
  [
    'the rule of the cost centre for the product',
    { centre: [rule({ NoNeed: true }, { RoleProductConfigures: [{ ProductCategoryID: 8, Roles: [role(5)] }] })] },
    {},
    [25, [5]],
  ],
  [
    'a cost centre without levels for the product: its conditions, and not the company',
    {
      centre: [rule({ NoNeed: true }, { RoleProductConfigures: [{ ProductCategoryID: 2, Roles: [role(5)] }] })],
      approvals: [named([8], 'P1')],
    },
    {},
    [0, [1, 2]],
  ],
  [
    'the company, which names a traveller',
    { approvals: [named([8], 'P9'), named([2], 'P1'), named([8], 'P2', 'P3')] },
    {},
    [25, [], ['P2']],
  ],
  ['a breach of the policy', { own: [strict] }, { isAgainstPolicy: true }, [25, [1, 2]]],
  ['a trip that keeps it', { own: [strict] }, {}, [13, [1, 2]]],
  ['digital yuan, a personal payment', { own: [strict] }, { payment: paymentPair(4) }, [25, [1, 2]]],
  ['the cash account', { own: [strict] }, { payment: paymentPair(3) }, [25, [1, 2]]],
  ['outside travellers', { own: [strict] }, { hasOutsiders: true }, [25, [1, 2]]],
  [
    'the change of an order under authorised payment, which is no monthly one',
    { own: [rule({ CompanyMonthPayment: true })] },
    { payment: { PaymentMethodID: 5, SettlementTypeID: 9 } },
    [13, [1, 2]],
  ],
  [
    'a booker without a right to pay, whose order the company pays monthly',
    { own: [rule({ CompanyMonthPayment: true })] },
    { payment: { PaymentMethodID: 5, SettlementTypeID: 2 } },
    [25, [1, 2]],
  ],
  ['one level for who keeps the policy', { own: [rule({ NoApprovalSecond: true, NoNeed: true })] }, {}, [25, [1]]],
  [
    'all levels for who breaks it',
    { own: [rule({ NoApprovalSecond: true })] },
    { isAgainstPolicy: true },
    [25, [1, 2]],
  ],
  ['an application that was approved', { own: [rule({})], appliedFor: {} }, { application }, [0, [1, 2]]],
  [
    'an application whose orders are approved, too',
    { own: [rule({})], appliedFor: { CompanyTravelApply: true } },
    { application },
    [25, [1, 2]],
  ],
  [
    'the own rule, where the cost centre is no longer there',
    { own: [rule({ CompanyMonthPayment: true })], blank: 'QelApi.CRM.CostByIDGet' },
    {},
    [25, [1, 2]],
  ],
  ['nobody who decides', {}, {}, [13, []]],
  ['a rule without conditions', { own: [rule(null as never)] }, {}, [13, [1, 2]]],
  ['a hotel, which knows no single level', { own: [rule({ NoApprovalSecond: true })] }, { category: 2 }, [13, [1, 2]]],
  ['a train, which says 0 for it', { own: [rule({ NoApprovalSecond: true })] }, { category: 3 }, [0, [1, 2]]],
  [
    'a train without an application',
    { own: [rule({})], appliedFor: { CompanyTravelApply: true } },
    { category: 3 },
    [25, [1, 2]],
  ],
])('the approval is decided by %s', async (_, company, asked, [status, roles, people = []]) => {
  const reply = await ask(company, asked)
  // A failed reply turns into false here, which equals no expected status, so it cannot pass
  // unnoticed.
  expect(reply.ok && reply.value.CustomerApproveStatusID).toBe(status)
  expect(reply.ok && reply.value.Roles.map(({ ID }) => ID)).toEqual(roles)
  expect(
    reply.ok &&
      reply.value.Approves.flatMap(({ ApprovalUsers }) => (ApprovalUsers ?? []).map(({ PersonCode }) => PersonCode)),
  ).toEqual(people)
})

test.each([
  ['QelApi.CRM.CostByIDGet', '审批规则获取失败，请检查网络后重试'],
  ['QelApi.ApproveMgt.CustomerCompanyApproveByCompCode', '客公司的审批人获取失败，请检查网络后重试'],
  ['QelApi.ApproveMgt.CusApproveUserByUserCode', '审批规则获取失败，请检查网络后重试'],
])('without an answer of %s nothing is decided', async (silent, message) => {
  // The booker's own rule is supplied, yet it must not step in for an earlier method that stayed
  // silent.
  expect(await ask({ own: [strict], silent }, {})).toMatchObject({ ok: false, message })
})

// The cost centre lookup is not in this list: when its result is blank, the booker's own rule
// decides, as a case above expects.
test.each([
  'QelApi.ApproveMgt.CustomerApproveByCondition',
  'QelApi.ApproveMgt.CustomerCompanyApproveByCompCode',
  'QelApi.ApproveMgt.CusApproveUserByUserCode',
])('an answer of %s without a result spares nobody the approval', async (blank) => {
  // Only the first method needs a cost centre with a rule. For the other two it is left out,
  // because such a rule would decide before the company is considered.
  const centre = blank.endsWith('Condition') ? [strict] : undefined
  expect(await ask({ own: [strict], centre, blank }, {})).toMatchObject({ ok: false })
})
