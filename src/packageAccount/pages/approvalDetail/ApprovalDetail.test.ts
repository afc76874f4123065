/*
 * Takes one approver through a flight order that holds two product orders, refusing the first and
 * agreeing to the second.
 */
import { expect, test, vi } from 'vitest'
import { answered } from '~/services/core/backend/reply'
import { loaded, sharedFlight } from '~tests/orderSamples'
import { signedIn } from '~tests/session'
import { ApprovalDetail } from './ApprovalDetail'

test('one change after the other is decided on, and a refused one is not shown as agreed to', async () => {
  const { Account: ApproveUserCode } = signedIn()
  const decisions: Record<string, boolean> = {}
  // The plan depends on what was decided before: a product order answers 12 until its decision is
  // recorded, then 13 with that decision.
  const answers = {
    PSOCustomerApproveRoutingPlanBySONr({ PSOShortNr = '' }) {
      const IsPass = decisions[PSOShortNr]
      const StatusID = IsPass === undefined ? 12 : 13
      return answered({ CusApproveRoutings: [{ ApproveUserCode, IsLatestApprove: true, StatusID, IsPass }] })
    },
    PSOCustomerActuallyApprovalAdd({ PSOShortNr = '', IsPass = false }) {
      decisions[PSOShortNr] = IsPass
      return answered(null)
    },
  }
  await loaded(sharedFlight, { answers })
  const page = new ApprovalDetail({ orderID: 'S1', bookID: 'U1', type: 'true' })
  await page.store.getOrderDetail()
  for (const isPass of [false, true]) {
    await vi.advanceTimersByTimeAsync(1000)
    expect(page.canDecide).toBe(true)
    // The promise is awaited only after the click, because decide waits for the dialog's answer.
    const decided = page.decide(isPass)
    document.querySelector<HTMLElement>('dialog button:last-of-type')?.click()
    await decided
  }
  await vi.advanceTimersByTimeAsync(1000)
  expect(decisions).toEqual({ 'A.1': false, 'B.1': true })
  // One refusal outweighs the later consent: decision stays false, so hasPassed does too.
  expect([page.canDecide, page.hasPassed]).toEqual([false, false])
})
