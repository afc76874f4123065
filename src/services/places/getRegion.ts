import { request } from '~/platform/request'
import { settings } from '~/platform/settings'
import { storage } from '~/platform/storage'
import { parseAnswer } from '~/services/core/backend/readReply'
import type { List } from '~/services/methods/List'

interface Province {
  name: string
  city: List<{ name: string; area: List<string> }>
}

const KEY = 'RegionListV1'

const isTree = (value: unknown): value is Province[] => Array.isArray(value) && value.length > 0

/** The backend's provinces, cities and districts: asked for once and then kept for good. Nothing when they did not come. */
export async function getRegion(): Promise<Province[] | undefined> {
  const kept = storage.get<Province[]>(KEY, [{ name: '', city: [{ name: '' }] }])
  if (isTree(kept)) return kept
  const answer = await request({ url: `${settings.backendUrl}destination/region`, method: 'GET' })
  const tree = answer?.ok && parseAnswer(answer.text)
  if (!isTree(tree)) return undefined
  storage.keep(KEY, tree)
  return tree
}
