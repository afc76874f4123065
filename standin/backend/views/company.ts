/*
 * Maps a company's policies and approval rules to the form that the client reads, with roles
 * looked up in the world for their names.
 */
import type { ApproveCondition, ApproveRole, CustomerApproveRule, PolicyDetail } from '~/services/methods/policy'
import type { ApprovalLevel, ApprovalRule, Policy, World } from '../world/World'

export const toPolicy = ({ id, name, rules }: Policy): PolicyDetail => ({
  PolicyID: id,
  PolicyName: name,
  PolicyContent: rules,
})

/**
 * The list of conditions becomes a record of flags: ['a', 'b'] gives { a: true, b: true }, and a
 * condition that is not set is absent rather than false.
 */
export const toCondition = ({ conditions }: ApprovalRule): ApproveCondition =>
  Object.fromEntries(conditions.map((key) => [key, true]))

const toRole = (world: World, { order, role }: ApprovalLevel): ApproveRole => ({
  ID: role,
  Name: world.roles.get(role)?.name ?? '',
  SeqNr: order,
})

/**
 * A rule without levels for orders sends an empty ArrayOfRole, not one entry with no roles.
 */
export function toRule(world: World, rule: ApprovalRule): CustomerApproveRule {
  const toRoles = (levels: ApprovalLevel[]) => levels.map((level) => toRole(world, level))
  return {
    ID: rule.id,
    Name: rule.name,
    Condition: toCondition(rule),
    ArrayOfRole: rule.orders.length > 0 ? [{ Roles: toRoles(rule.orders) }] : [],
    RoleProductConfigures: rule.byProduct.map(({ category, levels }) => ({
      ProductCategoryID: category,
      Roles: toRoles(levels),
    })),
    RequestNoteRule: toRoles(rule.applications),
  }
}
