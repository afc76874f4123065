import { parseJson, request } from '~/platform/request'
import { settings } from '~/platform/settings'
import { answered, type Reply, unreachable } from '~/services/reply'

/** An airline with its code, name, short name and English name. */
export interface AirlineSuggestion {
  c: string
  n: string
  sn: string
  ne: string
}

/** The airlines whose membership cards can be added. */
export async function getAirCompanyInfo(): Promise<Reply<AirlineSuggestion[]>> {
  const query = new URLSearchParams({ scheme: settings.suggestionScheme, keywords: 'a' })
  const answer = await request({ url: `${settings.suggestionUrl}service/suggest?${query}`, body: {} })
  const airlines = answer?.ok ? parseJson<AirlineSuggestion[]>(answer.text) : undefined
  return Array.isArray(airlines) ? answered(airlines) : unreachable
}
