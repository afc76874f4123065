/*
 * Runs the Invite model against a fake backend and checks the calls it makes, the toast and the
 * final address. The first test goes through a failed, an empty and a good invitation in turn; the
 * second has the registration itself go unanswered. Both set the address before creating the
 * model, because it reads the id while it is constructed.
 */
import { expect, test, vi } from 'vitest'
import { backend } from '~tests/session'
import { Invite } from './Invite'

const toast = () => document.querySelector('[role=status]')?.textContent
const invitation = { Title: '欢迎加入甲公司', CompanyName: '甲公司', CompanyCode: 'C1', RoleID: 1, UserCode: 'U3' }

test('nobody is registered without an invitation; one that did not load is asked for again', async () => {
  // Left undefined, it stands for a backend that does not answer. The fake reads it at each call,
  // so assigning it later changes the next reply.
  let answer: { body: object } | undefined
  const calls = backend(({ method }) =>
    method.endsWith('fastRegitEmployee') ? { body: { Code: 0, Result: { AccessToken: 'a+b==' } } } : answer,
  )
  history.replaceState(null, '', '#/packageRegiste/pages/invite/index?id=7')
  const invite = new Invite()
  invite.setUserName('沈清和')
  invite.proof.setPhone('19900005678')
  invite.proof.verification.setVercode('246810')
  await invite.register()
  expect(toast()).toBe('网络异常，请稍后重试')
  answer = { body: { Code: 0, Result: { List: [] } } }
  await invite.register()
  expect(toast()).toBe('邀请链接无效，请联系邀请人重新获取')
  // Two attempts have failed, and still only the invitation was asked for: no registration went
  // out.
  expect(calls.every(({ method }) => method.endsWith('QELCompanyRegisConfigbyCondition'))).toBe(true)

  answer = { body: { Code: 0, Result: { List: [invitation] } } }
  await invite.register()
  // The token a+b== must arrive encoded, since a bare plus sign can be read as a space in a query.
  expect(location.hash).toBe('#/pages/login/index?token=a%2Bb%3D%3D')
})

test('a colleague who has joined without an answer is signed in all the same', async () => {
  const account = { AccountNo: 'U9', Sign: 'his' }
  const answers: Record<string, object> = {
    'QelApi.CRM.QELCompanyRegisConfigbyCondition': { List: [invitation] },
    'services/login': account,
    'QelApi.CRM.CreateAccessToken': { AccessToken: 'a7' },
  }
  // The registration method has no entry in answers, so it gets undefined, as if the reply were
  // lost.
  const calls = backend(({ method }) => answers[method] && { body: { Code: 0, Result: answers[method] } })
  // The page of the test before has closed a moment ago: nothing is sent twice while it does.
  vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 2000)
  history.replaceState(null, '', '#/packageRegiste/pages/invite/index?id=7')
  const invite = new Invite()
  invite.setUserName('沈清和')
  invite.proof.setPhone('19900005678')
  invite.proof.verification.setVercode('246810')
  await invite.register()
  // The last call asks for the token with the account number and the sign that the login returned.
  expect(calls.at(-1)).toMatchObject({ param: { UserCode: 'U9' }, token: 'his' })
  expect(location.hash).toBe('#/pages/login/index?token=a7')
})
