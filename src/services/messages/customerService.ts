import { pageUrl, redirectTo } from '~/platform/navigation'
import { makePhoneCall } from '~/platform/phoneCall'
import { settings } from '~/platform/settings'
import { Submission } from '~/services/core/async/Submission'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { AccountInfo } from '~/services/core/session/AccountInfo'

export const callServiceDesk = (): void => makePhoneCall(settings.serviceHotline)

const opening = new Submission()

/** Opens the chat with the service desk: in the place of the shown page, or with `navigateTo` on top of it. */
export async function openServiceChat(open = redirectTo): Promise<void> {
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
  if (code) open({ url: pageUrl('/pages/webview/chat/index', { code }) })
}
