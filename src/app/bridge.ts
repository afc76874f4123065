import { callbackMethods, host, installHostNavigation } from '~/platform/host'
import { view } from '~/platform/navigation'
import { hideLoading, showLoading } from '~/platform/overlay'

/** Puts what the native host may call on the global object and hands navigation to it. */
export function installBridge(): void {
  Object.assign(window, {
    callbackMethods,
    navigateTo: view.navigateTo,
    navigateBack: view.navigateBack,
    redirectTo: view.redirectTo,
    showLoading: (options: string) => showLoading(options ? JSON.parse(options) : {}),
    hideLoading,
    ...host,
  })
  installHostNavigation()
}
