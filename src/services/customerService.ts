/*
 * Dials the service hotline, or swaps the shown page for a webview chat. The chat first asks the
 * backend for a code on behalf of the signed-in account and hands it over in the page's URL.
 * Without an account or a code the user stays on the page.
 */
import { pageUrl, redirectTo } from '~/platform/navigation'
import { makePhoneCall } from '~/platform/phoneCall'
import { settings } from '~/platform/settings'
import { AccountInfo } from './AccountInfo'
import { ServingClient } from './ServingClient'
import { Submission } from './Submission'

export const callServiceDesk = (): void => makePhoneCall(settings.serviceHotline)

const opening = new Submission()

/** Puts the chat with the service desk in the place of the shown page. */
export async function openServiceChat(): Promise<void> {
  const user = AccountInfo.getUserInfo()
  if (!user) return
  const reply = await opening.run('加载中...', () =>
    ServingClient.execute('QelApi.OpenAPI.ServiceCenter.NimroAuth', {
      AppId: settings.chatApplication,
      foreignId: user.Account,
      nickName: user.EmpName,
    }),
  )
  const code = reply?.value.authCode
  if (code) redirectTo({ url: pageUrl('/pages/webview/chat/index', { code }) })
}
