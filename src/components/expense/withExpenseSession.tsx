import { observer } from 'mobx-react-lite'
import { type ComponentType, useEffect, useState } from 'react'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { redirectTo } from '~/platform/navigation'
import { hideLoading, showLoading, showToast } from '~/platform/overlay'
import { loginPage } from '~/services/core/routes'
import { sessionState } from '~/services/core/session/sessionState'
import { Session } from '~/services/expense/Session'

// The login page sends users who are signed in to the home page: without a word before, that would look like a fault.
function ToLogin({ message }: { message: string }) {
  useEffect(() => {
    if (sessionState.isLogout) return
    showToast({ title: message, mask: true })
    const timer = setTimeout(() => redirectTo({ url: loginPage }), 2000)
    return () => clearTimeout(timer)
  }, [message])
  return <Navbar />
}

/** Shows a page only to somebody with a session of the expense system, and opens one for the signed-in user. */
export function withExpenseSession<Props extends object>(Page: ComponentType<Props>): ComponentType<Props> {
  return observer((props: Props) => {
    const [isAuthenticating, setIsAuthenticating] = useState(!Session.user)
    const [message, setMessage] = useState('会话超时，请重新登录')
    useEffect(() => {
      if (!isAuthenticating) return
      showLoading({ title: '登录中...', mask: false })
      void Session.autoLogin().then((reply) => {
        hideLoading()
        if (!reply.ok) setMessage(reply.message)
        setIsAuthenticating(false)
      })
    }, [isAuthenticating])
    // Signing in takes three answers in a row: the way back stays open meanwhile.
    if (isAuthenticating) return <Navbar />
    return Session.user ? <Page {...props} /> : <ToLogin message={message} />
  })
}
