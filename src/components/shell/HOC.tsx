import { observer } from 'mobx-react-lite'
import { type FunctionComponent, type ReactNode, useEffect, useState } from 'react'
import { SignedIn } from '~/components/account/useUser'
import { afterDrawing } from '~/platform/afterDrawing'
import { restart } from '~/platform/navigation'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { sessionState } from '~/services/core/session/sessionState'
import type { AccountRecord } from '~/services/methods/account'

interface HOCOptions {
  /** The login leads back to this page, with its query, also when a session has run out. */
  validLogin?: boolean
  /**
   * Asks in the background what has changed about the user, their rights and their policy; where something has, the
   * page begins anew.
   */
  refreshUserInfo?: boolean
}

// Users without any session came by a link, and are sent to the login here. A session that has run out is told and sent
// there by the client itself.
function signIn(validLogin: boolean): void {
  if (validLogin || !sessionState.token) restart({ redirect_uri: location.hash.slice(1) })
}

/** What pages draw of the user; the token and the face change with every question. */
const drawn = () => JSON.stringify({ ...sessionState.record, Sign: '', MyInfo: undefined })

function LoginCheck({ validLogin = false, refreshUserInfo = false, children }: HOCOptions & { children: ReactNode }) {
  const [user] = useState(() => AccountInfo.getUserInfo(!validLogin))
  const [changed, setChanged] = useState<AccountRecord>()

  useEffect(() => {
    if (!user) return signIn(validLogin)
    if (!refreshUserInfo) return
    return afterDrawing(async () => {
      const { LoginUtil } = await import('~/services/account/LoginUtil')
      const before = drawn()
      // When the question fails, the record that is already known is good enough.
      const { ok } = await LoginUtil.uploadAccountInfo(user.EmpCode, user.Account)
      if (ok && drawn() !== before) setChanged(sessionState.record)
    })
  }, [user, validLogin, refreshUserInfo])

  return (
    user && (
      <SignedIn.Provider key={String(changed !== undefined)} value={changed ?? user}>
        {children}
      </SignedIn.Provider>
    )
  )
}

/** Wraps a page that is for signed-in users only: `export default HOC()(FlightSearch)`. Inside it `useUser` has the user. */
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
