/*
 * Answers the expense system's calls: tokens, the caller's name, the department tree and the bank
 * accounts. Every way to a token ends in one function that reads a token, finds its person and
 * issues a fresh one. Bank accounts are stored with their owner beside them, and listing, saving
 * and deleting all compare that owner with the caller.
 */
import type { ExpenseDepartment, ExpenseToken } from '~/services/methods/expense'
import { accountsOf } from '../rules/people'
import { refuse } from '../rules/refuse'
import { makeToken, readToken } from '../rules/token'
import type { World } from '../world/World'
import { answer, answerAnybody } from './answer'

/** The expense system's own tokens, for whoever brings a valid one. */
function tokensFor(world: World, token: string): ExpenseToken {
  const { person } = readToken(world, token) ?? refuse('登录凭证已失效', 'the token is unknown or has run out', -2)
  // One new token serves as both access and refresh token, though the two are announced with
  // different lifetimes.
  const fresh = makeToken(world, person)
  return { accessToken: fresh, expiresIn: 1800, refreshToken: fresh, reExpiresIn: 7200 }
}

answerAnybody('Account/GetTokenByApiToken', ({ apiToken }, { world, ok }) => ok(tokensFor(world, apiToken)))
answerAnybody('Account/RefreshToken', ({ refreshToken }, { world, ok }) => ok(tokensFor(world, refreshToken)))
answer('Account/GetUser', (_, { caller, ok }) => ok({ userCode: caller.userCode, userName: caller.name }))

// An account name may match several people, and the first with the right password is taken. The
// token made here is exchanged at once, so a login replies in the same form as a refresh.
answerAnybody('Account/GetToken', ({ account, password }, { world, ok }) => {
  const person = accountsOf(world, account).find((each) => each.password === password) ?? refuse('账号或密码错误')
  return ok(tokensFor(world, makeToken(world, person)))
})

answer('Organization/GetDeparmentList', (_, { world, caller, ok }) => {
  // Calls itself with each department's code to collect its children; a department without any
  // gets an empty list, which ends the recursion.
  const below = (parent: string): ExpenseDepartment[] =>
    [...world.departments.values()]
      .filter((department) => department.company === caller.company && department.parent === parent)
      .map(({ code, name }) => ({ code, name, children: below(code) }))
  return ok({ list: below('') })
})

// A company code left out counts as null on both sides, so asking without one finds just the
// accounts without one.
answer('BankAccount/GetList', (asked, { world, caller, ok }) =>
  ok({
    list: [...world.bankAccounts.values()]
      .filter(({ owner }) => owner === caller.userCode)
      .map(({ account }) => account)
      .filter(({ bankAccountType }) => bankAccountType === asked.bankAccountType)
      .filter(({ businessCompanyCode = null }) => businessCompanyCode === (asked.businessCompanyCode ?? null)),
  }),
)
answer('BankAccount/Save', ({ id, ...account }, { world, caller, ok, refuse }) => {
  // An unknown id and somebody else's id get the same refusal. Without an id the check is skipped
  // and a new key is made below.
  if (id && world.bankAccounts.get(id)?.owner !== caller.userCode) return refuse('收款账户不存在')
  const key = id || `B${world.next('bank account')}`
  const names = { Bank: '银行卡', Alipay: '支付宝', Cash: '现金', Other: '其他' }
  // The id is written after the posted fields, so it agrees with the map key.
  world.bankAccounts.set(key, {
    owner: caller.userCode,
    account: { ...account, id: key, issueTypeName: names[account.issueType] },
  })
  return ok(null)
})
answer('BankAccount/Delete', ({ id }, { world, caller, ok, refuse }) => {
  if (world.bankAccounts.get(id)?.owner !== caller.userCode) return refuse('收款账户不存在')
  world.bankAccounts.delete(id)
  return ok(null)
})
