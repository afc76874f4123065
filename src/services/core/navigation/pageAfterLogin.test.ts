/*
 * Checks where each kind of wish leads. A redirect_uri that names no page gives the home page,
 * even with an order beside it.
 */
import { expect, test } from 'vitest'
import { pageAfterLogin } from './pageAfterLogin'

const home = '/pages/QELindex/QELindex'
const approvals = '/packageAccount/pages/approvalOrder2/approvalOrder2?tab=1&from=mail'

// Text without a leading slash gets one first: the script becomes "/javascript:alert(1)", which
// matches no route.
test.each([
  ['nothing special', {}, home],
  ['a page', { redirect_uri: approvals }, approvals],
  ['a page with its "/#", before an order', { redirect_uri: `/#${approvals}`, orderID: '7' }, approvals],
  ['another site', { redirect_uri: 'https://elsewhere.example/#/pages/login/index', orderID: '7' }, home],
  ['another host', { redirect_uri: '//elsewhere.example/pages/login/index' }, home],
  ['a script', { redirect_uri: 'javascript:alert(1)' }, home],
  ['an order', { orderID: '7' }, '/packageAccount/pages/orderDetail/orderDetail?orderID=7&bookID='],
])('a sign-in for %s', (_, wish, expected) => {
  expect(pageAfterLogin(wish)).toBe(expected)
})
