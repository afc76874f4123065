import { host } from '~/platform/host'
import { holdPage } from '~/platform/layers'
import { currentPage, reLaunch } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { isShown } from '~/platform/visibility'
import { loginPage } from '~/services/core/routes'
import { forgetAccount, forgetPerson } from './accountData'
import { sessionState } from './sessionState'

export const isLoginPage = (): boolean => currentPage().path === loginPage

/**
 * Says why and leads to the login page, once. `refused` is the token that was turned down: when another one has taken
 * its place, somebody has signed in, and the answer is no. Pages under the top one leave it to that.
 */
export function endSession(refused: string, message = '登录信息已过期，请重新登录'): boolean {
  if (sessionState.token !== refused) return false
  if (sessionState.isLogout || !isShown()) return true
  sessionState.isLogout = true
  showToast({ title: message, mask: true })
  setTimeout(() => {
    if (sessionState.token !== refused) return
    host.unRegisterPush()
    sessionState.end()
    void forgetAccount()
  }, 1000)
  setTimeout(() => {
    if (sessionState.token === '' && !isLoginPage()) reLaunch({ url: loginPage })
    else sessionState.isLogout = false
  }, 2000)
  return true
}

/**
 * The user signs out, has closed the account or changed its password: nothing of it stays on the device. That is done
 * at once; the login page follows after `pause` milliseconds, in which the user reads why.
 */
export async function signOut(pause = 0): Promise<void> {
  sessionState.isLogout = true
  host.unRegisterPush()
  if (pause) holdPage()
  await Promise.all([forgetPerson(), pause && new Promise((resolve) => setTimeout(resolve, pause))])
  reLaunch({ url: `${loginPage}?autologin=true` })
}
