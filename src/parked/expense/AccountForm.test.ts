/*
 * Pins down two rules of AccountForm: which missing entry is reported first, and what remains when
 * the kind of account changes. The rows share one complete bank account and override just the
 * values under test.
 */
import { expect, test } from 'vitest'
import type { ReceivingAccount } from '~/services/methods/expense'
import { AccountForm, type BankAccountType } from './AccountForm'

const account = (values: Partial<ReceivingAccount>): ReceivingAccount => ({
  id: 'B1',
  issueType: 'Bank',
  issueTypeName: '银行账户',
  accountName: '陈思远',
  accountNr: '6222',
  bankID: 2,
  ...values,
})

// In the second row both the card number and the bank are missing, and the number is the one
// reported, because its check comes first.
test.each<[BankAccountType, Partial<ReceivingAccount>, string]>([
  ['ReceivingPrivate', {}, ''],
  ['ReceivingPrivate', { bankID: null, accountNr: '' }, '请输入银行卡号'],
  ['ReceivingPrivate', { bankID: null }, '请选择开户银行'],
  ['ReceivingPublic', { bankBranch: '科技园支行' }, '请选择开户省市'],
  ['ReceivingPublic', { openAccountCityCode: 'CNSZX' }, '请输入分支行'],
  ['ReceivingPublic', { issueType: 'Alipay', accountName: '' }, '请输入支付宝账号名称'],
  ['ReceivingPublic', { issueType: 'Cash', accountNr: '' }, ''],
  ['ReceivingPublic', { issueType: 'Other', accountNr: '' }, '请输入账号'],
])('%s account %o: "%s"', (bankAccountType, values, fault) => {
  expect(new AccountForm({ bankAccountType }, account(values)).fault).toBe(fault)
})

test('another kind of account keeps the holder and nothing else', () => {
  // This owner has no company, so the holder's name comes from the account itself.
  const form = new AccountForm({ bankAccountType: 'ReceivingPrivate' }, account({ certTypeCode: 'ID', certNr: '4403' }))
  form.setType('Alipay')
  expect(form.fields).toEqual({ issueType: 'Alipay', accountName: '陈思远', accountNr: '', bankBranch: '', certNr: '' })
})
