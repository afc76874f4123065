import { settings } from '~/platform/settings'
import { storage } from '~/platform/storage'
import type { AdDetail } from './methods/messages'
import { ServingClient } from './ServingClient'
import { sessionState } from './sessionState'

/** A place for a picture of the company's: the home page, the flight search. */
export type AdvertisementPanel = 31 | 48

const companyCode = () => sessionState.record?.MyInfo.Result.Company.CompanyCode ?? ''
const keyOf = (panel: AdvertisementPanel) => `advertisement${panel}/${companyCode()}`

function isShown({ IsPass, Effective, TimeLimitEnabled, TimeLimitStart, TimeLimitEnd }: AdDetail): boolean {
  const now = Date.now()
  const isInTime = Date.parse(TimeLimitStart ?? '') < now && now < Date.parse(TimeLimitEnd ?? '')
  return IsPass && Effective && (TimeLimitEnabled === 1 || isInTime)
}

/** The picture that stood there last: a page that opens with another one for a moment would flicker. */
export const lastAdvertisement = (panel: AdvertisementPanel): string | undefined => storage.get<string>(keyOf(panel))

/** The address of the picture that is meant to stand there now; nothing when there is none, or nobody says. */
export async function getAdvertisement(panel: AdvertisementPanel): Promise<string | undefined> {
  const key = keyOf(panel)
  const reply = await ServingClient.execute('QelApi.Knowledge.AdManager.AdDetailByPanelIDGet', {
    PanelID: panel,
    CustomerCompanyCode: companyCode(),
  })
  const shown = reply.ok ? reply.value.AdDetails?.find(isShown) : undefined
  const address = shown && settings.advertisementImageHost + shown.ImageUrl.replace(/^\//, '')
  storage.set(key, address)
  return address
}
