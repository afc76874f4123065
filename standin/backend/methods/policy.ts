/*
 * Reads a company's travel policies, reasons, approval settings and roles out of the world and
 * changes none of them. Most lookups filter by the company code of the request, while approval
 * rules can also be reached by their own id or through the people they apply to. Policies and
 * rules take their reply shape from toPolicy and toRule; the smaller records are shaped in place.
 */
import type { UserRole } from '~/services/methods/policy'
import { holdersOf } from '../rules/people'
import { codesOf } from '../values/lists'
import { toPolicy, toRule } from '../views/company'
import type { Reason, World } from '../world/World'
import { answer } from './answer'

answer('QelApi.CRM.PolicyGetList', ({ CompanyCode }, { world, ok }) =>
  ok({ PolicyDetails: [...world.policies.values()].filter(({ company }) => company === CompanyCode).map(toPolicy) }),
)

// Policies are keyed by number, so an id that arrives as text is converted before the lookup.
answer('QelApi.CRM.PolicyByIDGet', ({ PolicyID }, { world, ok, refuse }) => {
  const policy = world.policies.get(Number(PolicyID))
  return policy ? ok({ PolicyDetail: toPolicy(policy) }) : refuse('差旅政策不存在')
})

/**
 * Reasons for a trip and reasons for a breach of policy sit in one list, told apart by kind; the
 * two methods below differ in that argument alone.
 */
const reasons = (world: World, company: string, kind: Reason['kind']) =>
  world.reasons
    .filter((reason) => reason.company === company && reason.kind === kind)
    .map(({ id, text }) => ({ ID: id, ReasonContent: text }))

answer('QelApi.CRM.SysTravelReasonGetList', ({ CompanyCode }, { world, ok }) =>
  ok({ Reasons: reasons(world, CompanyCode, 'trip') }),
)
answer('QelApi.CRM.SysPolicyReasonGetList', ({ CompanyCode }, { world, ok }) =>
  ok({ Reasons: reasons(world, CompanyCode, 'breach') }),
)

// A given ApproveID decides alone and finds at most one rule. CompanyCode counts when there is no
// ApproveID, and then all rules of the company come back.
answer('QelApi.ApproveMgt.CustomerApproveByCondition', ({ ApproveID, CompanyCode }, { world, ok }) =>
  ok({
    ApproveRules: [...world.approvalRules.values()]
      .filter(({ id, company }) => (ApproveID ? id === Number(ApproveID) : company === CompanyCode))
      .map((rule) => toRule(world, rule)),
    ApproveUsers: [],
  }),
)

answer('QelApi.ApproveMgt.CusApproveUserByUserCode', ({ UserCodes }, { world, ok }) =>
  ok({
    ApproveRules: codesOf(UserCodes).flatMap((code) => {
      // A person who is unknown or has no rule leads to id 0. A code without a matching rule adds
      // nothing, so the reply can be shorter than the list of codes and must not be matched to it
      // by position.
      const rule = world.approvalRules.get(world.persons.get(code)?.approvalRule ?? 0)
      return rule ? [toRule(world, rule)] : []
    }),
  }),
)

// The order of levels is the order of approval, numbered from 1: [['A'], ['B', 'C']] becomes step
// 1 with A and step 2 with B and C. A person who is not found keeps the code but has no name.
answer('QelApi.ApproveMgt.CustomerCompanyApproveByCompCode', ({ CompanyCode }, { world, ok }) =>
  ok({
    CusCompanyApproves: world.companyApprovals
      .filter(({ company }) => company === CompanyCode)
      .map(({ products, travellers, levels }) => ({
        Content: {
          ApplyProducts: products,
          ApprovalUsers: travellers.map((code) => ({ PersonCode: code })),
          ApprovalPersons: levels.map((codes, index) => ({
            SeqNr: index + 1,
            ApprovalUsers: codes.map((code) => ({ UserCode: code, UserName: world.persons.get(code)?.name })),
          })),
        },
      })),
  }),
)

answer('QelApi.SystemSecurity.RoleMTRGetList', ({ CompanyCode }, { world, ok }) =>
  ok({
    Roles: [...world.roles.values()]
      .filter(({ company }) => company === CompanyCode)
      .map(({ id, name }) => ({ ID: id, RoleName: name })),
  }),
)

// String() lets a single numeric id pass through codesOf like a list. Somebody who holds two of
// the roles asked for appears once under each, as the result is built role by role.
answer('QelApi.SystemSecurity.UserRoleByResourceIDAndRoleID', ({ RoleIDs, DepartmentCode }, { world, ok }) =>
  ok({
    UserRoles: codesOf(String(RoleIDs)).flatMap((id) =>
      holdersOf(world, Number(id), DepartmentCode).map(
        ({ userCode, personCode, name }): UserRole => ({
          RoleID: Number(id),
          UserCode: userCode,
          UserName: name,
          Name: name,
          PersonCode: personCode,
        }),
      ),
    ),
  }),
)
