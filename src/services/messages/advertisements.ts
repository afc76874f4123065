import { settings } from '~/platform/settings'
import { ServingClient } from '~/services/core/backend/ServingClient'
import { Log } from '~/services/core/logs/Log'
import { sessionState } from '~/services/core/session/sessionState'
import { momentOf } from '~/services/core/values/dates'
import type { AdDetail } from '~/services/methods/messages'

/** A place for a picture of the company's: the home page, the flight search. */
export type AdvertisementPanel = 31 | 48

function isShown({ IsPass, Effective, ImageUrl, TimeLimitEnabled, TimeLimitStart, TimeLimitEnd }: AdDetail): boolean {
  const now = Date.now()
  const isInTime = momentOf(TimeLimitStart) < now && now < momentOf(TimeLimitEnd)
  return Boolean(IsPass && Effective && ImageUrl) && (TimeLimitEnabled === 1 || isInTime)
}

/** The address of the picture that a place of the app shows now, empty for none; nothing when that cannot be learnt. */
export async function getAdvertisement(PanelID: AdvertisementPanel): Promise<string | undefined> {
  const CustomerCompanyCode = sessionState.record?.MyInfo.Result.Company.CompanyCode ?? ''
  const reply = await ServingClient.execute('QelApi.Knowledge.AdManager.AdDetailByPanelIDGet', {
    PanelID,
    CustomerCompanyCode,
  })
  if (!reply.ok) {
    Log.writeLog('Error', { ErrorMsg: reply.message }, 'AdDetailByPanelIDGet')
    return undefined
  }
  const shown = reply.value.AdDetails?.find(isShown)
  return shown ? settings.advertisementImageHost + shown.ImageUrl.replace(/^\//, '') : ''
}
