import { settings } from '~/platform/settings'
import { askDestinations } from '~/services/places/askDestinations'
import type { SuggestedAirline } from '~/services/places/suggestions'

/** The airlines whose membership cards can be added. */
export const getAirCompanyInfo = () =>
  askDestinations<SuggestedAirline>(
    `${settings.suggestionUrl}service/suggest`,
    { scheme: settings.suggestionScheme, keywords: 'a' },
    { method: 'POST', headers: { 'Content-Type': 'application/x-www-form-urlencoded' }, body: '' },
  )
