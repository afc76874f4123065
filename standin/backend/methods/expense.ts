import type { ExpenseToken } from '~/services/methods/expense'
import { answer, answerAnybody, refuse } from '../answer'
import { makeToken, readToken } from '../token'
import type { World } from '../world'

/** The expense system's own tokens, for whoever brings a valid one. */
function tokensFor(world: World, token: string): ExpenseToken {
  const { person } = readToken(world, token) ?? refuse('登录凭证已失效', 'the token is unknown or has run out', -2)
  const fresh = makeToken(world, person)
  return { accessToken: fresh, expiresIn: 1800, refreshToken: fresh, reExpiresIn: 7200 }
}

answerAnybody('Account/GetTokenByApiToken', ({ apiToken }, { world, ok }) => ok(tokensFor(world, apiToken)))
answerAnybody('Account/RefreshToken', ({ refreshToken }, { world, ok }) => ok(tokensFor(world, refreshToken)))
answer('Account/GetUser', (_, { caller, ok }) => ok({ userCode: caller.userCode, userName: caller.name }))
