import { callbackMethods, host, installHostNavigation } from '~/platform/host'
import { type NavigateOptions, view } from '~/platform/navigation'
import { hideLoading, showLoading } from '~/platform/overlay'
import { parseJson } from '~/platform/request'
import { findRoute } from '~/services/core/routes'
import { AccountInfo } from '~/services/core/session/AccountInfo'

// Outside input: the host passes on addresses from messages and links.
const ownPagesOnly = (navigate: (options: NavigateOptions) => void) => (options: NavigateOptions) => {
  if (findRoute(options.url)) navigate(options)
}

/** Puts what the native host may call on the global object and hands navigation to it. */
export function installBridge(): void {
  callbackMethods.checkUpdate = async (text) => {
    const { checkUpdate } = await import('./versionCheck')
    await checkUpdate(text)
  }
  const { refresh, getLocation, oneKeyLogin, registerPush, unRegisterPush } = host
  Object.assign(window, {
    callbackMethods,
    navigateTo: ownPagesOnly(view.navigateTo),
    navigateBack: view.navigateBack,
    redirectTo: ownPagesOnly(view.redirectTo),
    showLoading: (options: string) => showLoading(parseJson(options)),
    hideLoading,
    isLogin: () => AccountInfo.getUserInfo(),
    refresh,
    getLocation,
    oneKeyLogin,
    registerPush,
    unRegisterPush,
  })
  installHostNavigation()
}
