import { debug } from '~/platform/debug'
import { hideLoading } from '~/platform/overlay'
import { settings } from '~/platform/settings'
import { navigateToMiniProgram } from './miniProgram'

type Callback = (outcome: unknown) => void

const logged =
  (callback: Callback): Callback =>
  (outcome) => {
    debug('requestPayment', outcome)
    callback(outcome)
  }

/** Pays an order in the payment mini program, for hosts that have one. Pages pay by `paymentEvent`. */
export function requestPayment(
  { ordernr, amount }: { ordernr: string; amount: number },
  success: Callback,
  fail: Callback,
): void {
  try {
    navigateToMiniProgram({
      appId: settings.paymentMiniProgram,
      path: '/pages/index/index',
      extraData: { ordernr, amount, orderSource: 'QEL' },
      envVersion: 'release',
      success: logged(success),
      fail: logged(fail),
    })
  } catch (problem) {
    hideLoading()
    fail(problem)
  }
}
