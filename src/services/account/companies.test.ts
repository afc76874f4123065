/*
 * Tests around the companies of a user: names of departments, the stored list of companies, the
 * change to another company, the request for monthly settlement and the balances. Each test that
 * needs a backend sets up its own answers, and signedIn decides which person and rights the code
 * under test finds.
 */
import { expect, test, vi } from 'vitest'
import { installNavigator, view } from '~/platform/navigation'
import { departmentOptions } from '~/services/company/departments'
import { homePage } from '~/services/core/routes'
import { CompanyBalances } from '~/services/payments/CompanyBalances'
import { MonthlySettlement } from '~/services/payments/MonthlySettlement'
import { backend, person, signedIn } from '~tests/session'
import { changeCompany } from './changeCompany'
import { getCompanyList } from './companies'

test('a department is named with its parent, whatever the order of the list; without a name by its code', () => {
  const department = (DepartmentCode: string, ParentDepartmentCode: string, NameCn: string) => ({
    DepartmentCode,
    ParentDepartmentCode,
    NameCn,
  })
  // D3 stands before its parent D2, so parents have to be looked up in the whole list and not only
  // among earlier entries. D4 has an empty name and shows its code, with the parent D1 behind it:
  // "D4(总部)".
  const departments = [
    department('D3', 'D2', '华东组'),
    department('D1', '', '总部'),
    department('D2', 'D1', '销售部'),
    department('D4', 'D1', ''),
  ]
  expect(departmentOptions(departments)).toEqual([
    { value: 'D3', DeparmentName: '华东组', NameCn: '华东组(销售部)' },
    { value: 'D1', DeparmentName: '总部', NameCn: '总部' },
    { value: 'D2', DeparmentName: '销售部', NameCn: '销售部(总部)' },
    { value: 'D4', DeparmentName: 'D4', NameCn: 'D4(总部)' },
  ])
})

test('known companies stay when none can be read', async () => {
  signedIn()
  const company = { CompanyCode: 'C1', CompanyCName: '甲公司', PersonCode: 'P1', AccountCode: 'UP1' }
  // One list, one empty list and one failure; the fourth call finds the queue used up and gets no
  // body. The company from the first answer has to come back all four times.
  const answers = [{ Code: 0, Result: { List: [company] } }, { Code: 0, Result: { List: [] } }, { Code: -1 }]
  backend(() => ({ body: answers.shift() }))
  for (const _ of [1, 2, 3, 4]) expect(await getCompanyList('UP1')).toEqual([company])
})

test('after a change of company no page of the old one is left below', async () => {
  const user = signedIn()
  const reLaunch = vi.fn()
  installNavigator({ ...view, reLaunch })
  // The same body answers all requests of the change, those for the picture and the companies too.
  backend(() => ({ body: { Code: 0, Result: person({ code: 'P2' }) } }))
  await changeCompany(user, 'P2')
  expect(reLaunch).toHaveBeenCalledWith({ url: homePage })
})

test('a refused request for monthly settlement keeps what was typed', async () => {
  const answers = [{ Code: -1, Msg: '已有申请' }, { Code: 0 }]
  const calls = backend(() => ({ body: answers.shift() }))
  const settlement = new MonthlySettlement('C1')
  settlement.setContacts('李雷')
  // Without a phone number nothing is sent, so the refusal is still first in the queue for the
  // next try.
  expect(await settlement.toApplyMonthlyInvoices()).toBe(false)
  expect(calls).toHaveLength(0)
  settlement.setPhone('13800000001')
  expect(await settlement.toApplyMonthlyInvoices()).toBe(false)
  expect([settlement.contacts, settlement.phone]).toEqual(['李雷', '13800000001'])
  expect(await settlement.toApplyMonthlyInvoices()).toBe(true)
  expect([settlement.contacts, settlement.phone]).toEqual(['', ''])
})

test('balances are read only for those who may see them', async () => {
  // Account type 1 holds 12.5 and any other 3000, which shows below that the deposit is read from
  // type 1 and the credit from another type.
  const calls = backend(({ param }) => ({
    body: { Code: 0, Result: { AvailableBalance: param.AccountTypeID === 1 ? 12.5 : 3000 } },
  }))
  signedIn()
  await new CompanyBalances('C1').load()
  expect(calls).toHaveLength(0)
  signedIn(person({ rights: ['CashAccount_APP_Select'] }))
  const balances = new CompanyBalances('C1')
  await balances.load()
  expect([balances.depositAmount, balances.creditAmount]).toEqual([12.5, 3000])
  // The second right takes away only the deposit, which stays undefined; the credit is still read.
  signedIn(person({ rights: ['CashAccount_APP_Select', 'NoQueryBalanceAmount'] }))
  const withoutCash = new CompanyBalances('C1')
  await withoutCash.load()
  expect([withoutCash.depositAmount, withoutCash.creditAmount]).toEqual([undefined, 3000])
})
