/*
 * Shows a series of pictures in a Preact root of its own, apart from the tree of the page that
 * calls it. The layer, the image viewer and a change of page all lead to the same close function,
 * which takes that root down.
 */
import '~/components/controls.css'
import ImageViewer, { type MultiImageViewerRef } from 'antd-mobile/es/components/image-viewer'
import { render } from 'preact'
import { useRef } from 'react'
import { Layer } from '~/components/popups/Layer'
import { onPageChange } from '~/platform/navigation'
import styles from './PictureViewer.module.css'

interface PictureViewerProps {
  urls: readonly string[]
  first: number
  onClose: () => void
}

function PictureViewer({ urls, first, onClose }: PictureViewerProps) {
  const slides = useRef<MultiImageViewerRef>(null)
  // The slide in sight, kept in a ref because a change of it needs no new drawing. Swipes update
  // it through onIndexChange; from slide 2 the right arrow key asks for slide 3.
  const index = useRef(first)
  const turn = (step: number) => slides.current?.swipeTo(index.current + step)
  return (
    <Layer className={styles.viewer} dim={false} onDismiss={onClose}>
      <dialog
        className={styles.panel}
        open
        tabIndex={-1}
        aria-modal="true"
        aria-label="图片预览"
        onKeyDown={({ key }) => {
          if (key === 'ArrowLeft') turn(-1)
          if (key === 'ArrowRight') turn(1)
        }}
      >
        <ImageViewer.Multi
          ref={slides}
          visible
          images={[...urls]}
          defaultIndex={first}
          onIndexChange={(shown) => {
            index.current = shown
          }}
          onClose={onClose}
        />
      </dialog>
    </Layer>
  )
}

/** The viewer closes with the page that has opened it. */
export function showViewer(urls: readonly string[], first: number): void {
  const place = document.createElement('div')
  // The watching ends first, so a later change of page does not close a second time; drawing null
  // then unmounts the viewer.
  const close = () => {
    stopWatching()
    render(null, place)
  }
  // The listener must not be called during this registration, because close uses stopWatching,
  // which has no value until the call returns.
  const stopWatching = onPageChange(close)
  render(<PictureViewer urls={urls} first={first} onClose={close} />, place)
}
