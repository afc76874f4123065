/*
 * Compares what the host reports as installed with the backend's newest release and offers at most
 * one update. An older app version leads to a download address; an equal one with a lower page
 * label leads to new pages through the host. An app newer than the backend's answer is left alone.
 */
import { showNotice } from '~/platform/dialog'
import { host } from '~/platform/host'
import { showToast } from '~/platform/overlay'
import { parseJson, request } from '~/platform/request'
import { settings } from '~/platform/settings'
import { storage } from '~/platform/storage'
import { type AppUpdateInfo, packagedUpdates, type VersionInfo } from '~/platform/version'

/** Below zero when the first version is the older one. */
function compareVersions(one: string, other: string): number {
  // Parts are compared as numbers, missing or unreadable ones as 0: 2.6.9 against 2.6.10 gives 9 -
  // 10 = -1, though as text "9" sorts after "10".
  const [mine, theirs] = [one, other].map((version) => version.split('.').map((part) => Number.parseInt(part, 10) || 0))
  for (let place = 0; place < Math.max(mine?.length ?? 0, theirs?.length ?? 0); place++) {
    const difference = (mine?.[place] ?? 0) - (theirs?.[place] ?? 0)
    if (difference !== 0) return difference
  }
  return 0
}

/**
 * Labels come as numbers or text. A missing one becomes `NaN`, which is never smaller or larger,
 * so no pages are offered.
 */
const labelOf = (update: AppUpdateInfo) => Number.parseInt(String(update.Label), 10)

async function newestFor(os: string): Promise<AppUpdateInfo | undefined> {
  const answer = await request({ url: `${settings.backendUrl}checkUpdateForApp?os=${os}`, method: 'GET' })
  const update = answer?.ok ? parseJson<AppUpdateInfo>(answer.text) : undefined
  return update && typeof update === 'object' ? update : undefined
}

async function offerBundle(update: AppUpdateInfo): Promise<void> {
  const content = update.Remark || '发现新版本，是否更新？'
  if (await showNotice(content, { confirmText: '更新', wantsAnswer: true })) host.checkUpdate(update)
}

async function offerApp({ UpdateURL = '' }: AppUpdateInfo): Promise<void> {
  if (!(await showNotice('当前APP版本较低，是否更新？', { wantsAnswer: true }))) return
  if (!host.openUrl(UpdateURL)) showToast({ title: '下载地址无效，请到应用商店更新' })
}

// Two checks may be on their way at once; the user is asked by the first that finds something.
let isOffering = false

/** The host asks at its start whether the app or its pages are out of date. */
export async function checkUpdate(text: string): Promise<void> {
  if (storage.get('AgreePrivacy')) host.setUserAgreePrivacy()
  const installed = text ? parseJson<VersionInfo>(text) : {}
  if (!installed) return
  const { version, os = '' } = installed
  if (!version) {
    await showNotice('此版本已过时，请重扫二维码更新', { wantsAnswer: true })
    return
  }
  const packaged = packagedUpdates[os]
  // A system without a packaged entry is not asked about at all.
  const newest = packaged && (await newestFor(os))
  if (!newest) return
  storage.keep('versionInfo', installed)
  const age = compareVersions(String(version), String(newest.VersionNr ?? ''))
  if (isOffering) return
  // No `await` stands between the test and this line, so two checks cannot both pass.
  isOffering = true
  if (age === 0 && labelOf(packaged) < labelOf(newest)) await offerBundle(newest)
  else if (age < 0) await offerApp(newest)
  isOffering = false
}
