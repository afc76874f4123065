import { showToast } from '~/platform/overlay'
import { Latest } from '~/services/core/async/Latest'

interface PreviewOptions {
  urls: readonly string[]
  /** The address of the picture to show first. */
  current?: string
  /** The pictures are on the screen; those that have not come yet fill their slides later. */
  success?: () => void
  /** Called for each picture that did not come, and when none could be shown. */
  fail?: (problem: unknown) => void
  /** Called last, whatever has happened. */
  complete?: () => void
}

/** Until the viewer's code has come, a second tap asks for another one. */
const latest = new Latest()

/** Shows pictures on the whole screen, to swipe through and to enlarge, until the user taps. */
export async function previewImage({ urls, current = '', success, fail, complete }: PreviewOptions): Promise<void> {
  const isLatest = latest.begin()
  try {
    const { showViewer } = await import('./PictureViewer')
    if (isLatest()) {
      showViewer(urls, Math.max(0, urls.indexOf(current)), fail)
      success?.()
    }
  } catch (problem) {
    showToast({ title: '网络异常，请稍后重试' })
    fail?.(problem)
  }
  complete?.()
}
