import { showToast } from '~/platform/overlay'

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

/** Shows pictures on the whole screen, to swipe through and to enlarge, until the user taps. */
export async function previewImage({ urls, current = '', success, fail, complete }: PreviewOptions): Promise<void> {
  try {
    const { showViewer } = await import('./PictureViewer')
    showViewer(urls, Math.max(0, urls.indexOf(current)), fail)
    success?.()
  } catch (problem) {
    showToast({ title: '网络异常，请稍后重试' })
    fail?.(problem)
  }
  complete?.()
}
