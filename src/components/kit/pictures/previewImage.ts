import { showToast } from '~/platform/overlay'

interface PreviewOptions {
  urls: readonly string[]
  /** The address of the picture to show first. */
  current?: string
}

/** Shows pictures on the whole screen, to swipe through and to enlarge, until the user taps. */
export function previewImage({ urls, current = '' }: PreviewOptions): void {
  import('./PictureViewer').then(
    ({ showViewer }) => showViewer(urls, Math.max(0, urls.indexOf(current))),
    () => showToast({ title: '网络异常，请稍后重试' }),
  )
}
