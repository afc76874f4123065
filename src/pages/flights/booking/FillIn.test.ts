/*
 * Loads the booking form against a scripted backend on fake timers, to show what it does when its
 * side requests fail, hang or come late. The form must open within five seconds whatever happens
 * to the service fees and insurances. What arrives later must still reach the price and the order.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { accountRecord } from '~/services/core/session/accountRecord'
import { type Answer, backend, person } from '~tests/session'
import { bookingOf, flight } from './bookings.fixture'
import { FillIn } from './FillIn'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * A fee is listed but its amount is null. That must count as failed, not as free, whether the
 * category comes as a number or as text.
 */
const withFee = (ProductCategoryID: number | string): Answer => {
  const FlightServiceConfig = [{ DataSource: '1E', ProductCategoryID, ServicePrice: null }]
  return { body: { Code: 0, Result: { ProductConfigures: [{ ProductExtraContent: { FlightServiceConfig } }] } } }
}

// The last column is the state of the fees after five seconds. An empty result is a valid answer,
// unlike a refusal, so it ends as ready.
test.each<[string, () => Answer | undefined | Promise<Answer>, string]>([
  ['no connection', () => undefined, 'failed'],
  ['a refusal', () => ({ body: { Code: -1, Msg: '系统繁忙' } }), 'failed'],
  ['no answer', () => new Promise<Answer>(() => {}), 'loading'],
  ['a fee without its amount', () => withFee(8), 'failed'],
  ['such a fee for a category as text', () => withFee('8'), 'failed'],
  ['nothing found', () => ({ body: { Code: 0, Result: null } }), 'ready'],
])(
  'the form opens with %s for all that stands beside it, and is priced once the fees are known',
  async (_, answer, fees) => {
    backend(answer)
    const { props } = bookingOf([flight()], { param: { isPrivate: true } })
    const page = new FillIn(props, accountRecord(person(), ''))
    const loaded = page.load()
    await vi.advanceTimersByTimeAsync(5000)
    expect([(await loaded).ok, page.fees.state]).toEqual([true, fees])
    // Until the fees are known the total is NaN rather than a sum that lacks them.
    expect(Number.isNaN(page.store.getTotalPrice)).toBe(fees !== 'ready')

    // Asking again after a failure, or while the first request still hangs, is enough to price the
    // form.
    backend(() => ({ body: { Code: 0, Result: null } }))
    await page.fees.load()
    expect(page.store.getTotalPrice).toBe(0)
  },
)

test.each([
  [4, false],
  [6, true],
])('the insurance of the company counts and names its insurer, also after %i seconds', async (seconds, isLate) => {
  const plan = { ProductCode: 'AIR', PlanCode: 'A' }
  const preset = { ...plan, GDSCode: '1E', ProductPrice: 30, IfProductChecked: true }
  backend(async ({ method }) => {
    if (method.endsWith('RateByProductAndPlan')) {
      await new Promise((resolve) => setTimeout(resolve, seconds * 1000))
      return { body: { Code: 0, Result: { ProductPlans: [{ ...plan, InsuredType: 'IND', Provider: 'I1' }] } } }
    }
    // The names come after the rates of the first row.
    if (method.endsWith('GoodOwnersGet')) {
      await new Promise((resolve) => setTimeout(resolve, 4500))
      return { body: { Code: 0, Result: { GoodOwners: [{ GoodOwnerCode: 'I1', OwnerNameCn: '甲保险' }] } } }
    }
    const ProductConfigures = [{ ProductExtraContent: { DomesticInsures: [preset] } }]
    return { body: { Code: 0, Result: method.endsWith('ProductConfigureGet') ? { ProductConfigures } : null } }
  })
  const { props } = bookingOf([flight()], { param: { isPrivate: true, departureDates: ['2027-03-18'] } })
  const page = new FillIn(props, accountRecord(person(), ''))
  const loaded = page.load()
  // At 5 seconds the names, due at 4.5, have come in both rows. Rates that take 4 seconds are
  // there too, but those that take 6 are not, so isInsuranceLate is set.
  await vi.advanceTimersByTimeAsync(5000)
  await loaded
  await page.next()
  const ordered = () => page.store.entries.productInsure?.map((line) => [line.AdultPrice, line.InsuranceCompanyName])
  expect([page.isInsuranceLate, ordered()]).toEqual([isLate, isLate ? undefined : [[30, '甲保险']]])
  // Brings the clock to 6 seconds: the late rates arrive and the insurance is ordered without
  // another tap.
  await vi.advanceTimersByTimeAsync(1000)
  expect(ordered()).toEqual([[30, '甲保险']])

  // The form is loaded again, and this time nothing is offered: its price still counts the insurance.
  backend(() => ({ body: { Code: 0, Result: null } }))
  await page.load()
  await page.next()
  expect(ordered()).toEqual([[30, '甲保险']])
})
