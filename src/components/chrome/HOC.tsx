import { observer } from 'mobx-react-lite'
import { type FunctionComponent, type ReactNode, useEffect, useState } from 'react'
import { reLaunch, restart } from '~/platform/navigation'
import { hideLoading, showLoading } from '~/platform/overlay'
import { AccountInfo } from '~/services/AccountInfo'
import { LoginUtil } from '~/services/LoginUtil'
import type { AccountRecord } from '~/services/methods/account'
import { sessionState } from '~/services/sessionState'

interface HOCOptions {
  /** The login leads back to this page, with its query. */
  validLogin?: boolean
  /** Asks first what has changed about the user: rights, policy, department. */
  refreshUserInfo?: boolean
}

function signIn(leadsBack: boolean): void {
  if (leadsBack) restart({ redirect_uri: location.hash.slice(1) })
  // A session that has run out leads to the login page by itself.
  else if (!sessionState.token) reLaunch({ url: '/pages/login/index' })
}

async function refresh({ EmpCode, Account }: AccountRecord): Promise<void> {
  showLoading()
  try {
    // The user as he was known before is good enough to go on.
    await LoginUtil.uploadAccountInfo(EmpCode, Account)
  } finally {
    hideLoading()
  }
}

function LoginCheck({ validLogin = false, refreshUserInfo = false, children }: HOCOptions & { children: ReactNode }) {
  const [user] = useState(() => AccountInfo.getUserInfo(!validLogin))
  const [isAuthenticating, setAuthenticating] = useState(refreshUserInfo)

  useEffect(() => {
    if (!user) signIn(validLogin)
    else if (refreshUserInfo) void refresh(user).finally(() => setAuthenticating(false))
  }, [user, validLogin, refreshUserInfo])

  return user && !isAuthenticating ? children : null
}

/** Wraps a page that is for signed-in users only: `export default HOC()(FlightSearch)`. */
export const HOC =
  (options: HOCOptions = {}) =>
  <P extends object>(Page: FunctionComponent<P>): FunctionComponent<P> => {
    const Observed = observer(Page)
    return (props) => (
      <LoginCheck {...options}>
        <Observed {...props} />
      </LoginCheck>
    )
  }
