import { afterDrawing } from '~/platform/afterDrawing'
import { ExpiredStorage } from '~/platform/ExpiredStorage'
import { currentPage } from '~/platform/navigation'
import { request } from '~/platform/request'
import { settings } from '~/platform/settings'
import { storage } from '~/platform/storage'
import { sessionState } from '~/services/core/session/sessionState'
import { newGuid } from '~/services/core/values/Guid'

interface TrackInfo {
  SessionID: string
  ClientHostID: string
}

const kept = new ExpiredStorage()
const name = (key: string) => `globalData.${key}`

/** A value for every page of this run of the app. No page sees the end of the run, so that a day stands for it. */
export const setGlobalData = (key: string, value: unknown): void => kept.keepItem(name(key), value, 86_400)
export const getGlobalData = (key: string): unknown => kept.getItem(name(key)) || ''

/** The device, as the tracking service knows it: made once and kept for good. */
function trackInfo(): TrackInfo {
  const known = storage.get<TrackInfo>('QELTRACKINFO', { SessionID: '', ClientHostID: '' })
  if (known) return known
  const info = { SessionID: newGuid(), ClientHostID: newGuid() }
  storage.keep('QELTRACKINFO', info)
  return info
}

async function report(title: string, path: string, UserCode: string): Promise<unknown> {
  const event = {
    PageTitle: title,
    WebsiteID: 10023,
    AccessURL: path,
    FromURL: '',
    ShareCode: getGlobalData('ShareCode'),
    UserAgent: navigator.userAgent,
    ...trackInfo(),
    EquipmentID: 2,
    UserCode,
  }
  const url = `${settings.trackingUrl}api/track`
  return request({ url, headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(event) })
}

/** Counts a page view. It leaves when the page is drawn: nobody waits for it, and nothing that goes wrong is told. */
export function QlpTrack(title = ''): void {
  // Without the query: it may hold a token.
  const { path } = currentPage()
  const { account = '' } = sessionState
  afterDrawing(() => void report(title, path, account).catch(() => undefined))
}
