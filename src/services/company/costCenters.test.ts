/*
 * Adds a cost centre against a faked backend, once answering and once failing, and checks both the
 * result and the notice.
 */
import { expect, test, vi } from 'vitest'
import { backend, signedIn } from '~tests/session'
import { addCostItem } from './costCenters'

/**
 * `vi.mock` is lifted above the imports, so the function its factory uses must be hoisted too.
 */
const showNotice = vi.hoisted(() => vi.fn())
vi.mock('~/platform/dialog', () => ({ showNotice }))

test('a new cost centre is handed on with its id; a failure is said', async () => {
  signedIn()
  let isUp = true
  const calls = backend(() => (isUp ? { body: { Code: 0, Result: { CostID: 31 } } } : undefined))
  expect(await addCostItem('展会')).toEqual({ CostID: 31, CostName: '展会' })
  expect(calls[0]?.param).toMatchObject({ CompanyCode: 'C1', CostName: '展会', Remark: '', CreateUser: 'UP1' })
  expect(showNotice).not.toHaveBeenCalled()
  isUp = false
  expect(await addCostItem('展会')).toBeUndefined()
  expect(showNotice).toHaveBeenCalledWith('添加失败，请重试')
})
