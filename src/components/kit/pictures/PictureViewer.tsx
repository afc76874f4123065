/*
 * Shows pictures over the page in a modal dialog drawn by a separate Preact root. `showViewer`
 * creates the root and gives the viewer one `close` function, which the close button, a tap, the
 * layer's dismissal and a page change all lead to. `Picture` replaces an image that fails with a
 * text, while the viewer stays open.
 */
import '~/components/kit/controls.css'
import ImageViewer, { type MultiImageViewerRef } from 'antd-mobile/es/components/image-viewer'
import { render } from 'preact'
import { type Ref, useRef, useState } from 'react'
import { IconButton } from '~/components/kit/icons/IconButton'
import { Layer } from '~/components/kit/popups/Layer'
import { onPageChange } from '~/platform/navigation'
import styles from './PictureViewer.module.css'

interface PictureViewerProps {
  urls: readonly string[]
  /**
   * Zero-based, and read only when the viewer is first drawn.
   */
  first: number
  onFail?: (problem: unknown) => void
  onClose: () => void
}

interface PictureProps extends Pick<PictureViewerProps, 'onFail'> {
  url: string
  place: Ref<HTMLImageElement>
}

function Picture({ url, place, onFail }: PictureProps) {
  const [isBroken, setBroken] = useState(false)
  if (isBroken) return <p>图片加载失败</p>
  return (
    <img
      ref={place}
      src={url}
      alt=""
      draggable={false}
      onError={(problem) => {
        // The text takes the place of the `img`, which is not tried again while this component
        // stays mounted.
        setBroken(true)
        onFail?.(problem)
      }}
    />
  )
}

function PictureViewer({ urls, first, onFail, onClose }: PictureViewerProps) {
  const slides = useRef<MultiImageViewerRef>(null)
  const [index, setIndex] = useState(first)
  // Copied once, so the library gets the same array each time a turn redraws the viewer.
  const [images] = useState(() => [...urls])
  // A ref suffices, since only the click that follows reads it and nothing has to be redrawn.
  const isTapped = useRef(false)
  // Counts from the index last reported by the library: from index 2, a step of -1 swipes to 1.
  const turn = (step: number) => slides.current?.swipeTo(index + step)
  return (
    <Layer className={styles.viewer} dim={false} onDismiss={onClose}>
      <dialog
        className={styles.panel}
        open
        tabIndex={-1}
        aria-modal="true"
        aria-label="图片预览"
        // The library tells of the touch. Its click comes later, and would land on what a closed viewer uncovers.
        onClickCapture={() => isTapped.current && onClose()}
        onKeyDown={({ key }) => {
          if (key === 'ArrowLeft') turn(-1)
          if (key === 'ArrowRight') turn(1)
        }}
      >
        <ImageViewer.Multi
          ref={slides}
          visible
          images={images}
          defaultIndex={first}
          imageRender={(url, { ref }) => <Picture url={url} place={ref} onFail={onFail} />}
          onIndexChange={setIndex}
          onClose={() => {
            isTapped.current = true
          }}
        />
        {/* The library hides all it draws from screen readers. */}
        <header className={styles.head}>
          <span role="status">{urls.length > 0 && `${index + 1} / ${urls.length}`}</span>
          <IconButton className={styles.close} icon="close" label="关闭" onClick={onClose} />
        </header>
      </dialog>
    </Layer>
  )
}

/** The viewer closes with the page that has opened it. */
export function showViewer(urls: readonly string[], first: number, onFail?: (problem: unknown) => void): void {
  const place = document.createElement('div')
  const close = () => {
    // Ends the page watch along with the viewer, so no later page change calls `close` for it
    // again.
    stopWatching()
    render(null, place)
  }
  // `close` uses this constant, so it may run only after `onPageChange` has returned.
  const stopWatching = onPageChange(close)
  render(<PictureViewer urls={urls} first={first} onFail={onFail} onClose={close} />, place)
}
