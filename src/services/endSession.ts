import { host } from '~/platform/host'
import { currentPage, reLaunch } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { storage } from '~/platform/storage'
import { RECORD, sessionState } from './sessionState'

const LOGIN = '/pages/login/index'

/**
 * Leads to the login page, once. `refused` is the token that was turned down: if another one has taken its place by the
 * time, somebody has signed in and nothing happens.
 */
function leave(refused: string, message: string, patience: number): void {
  if (sessionState.isLogout) return
  sessionState.isLogout = true
  showToast({ title: message, mask: true })
  const isStillRefused = () => sessionState.token === refused
  setTimeout(() => {
    if (!isStillRefused()) {
      sessionState.isLogout = false
      return
    }
    host.unRegisterPush()
    sessionState.dropToken()
    storage.remove(RECORD)
    // The host drops a relaunch that follows another command too closely.
    setTimeout(() => {
      if (sessionState.token === '' && currentPage().path !== LOGIN) reLaunch({ url: LOGIN })
    }, 1000)
  }, patience)
}

/** The token has run out. */
export const endSession = (refused: string): void => leave(refused, '登录信息已过期，请重新登录', 1000)

/** The backend no longer accepts the session and says why. */
export const refuseSession = (refused: string, message: string): void => leave(refused, message, 2000)
