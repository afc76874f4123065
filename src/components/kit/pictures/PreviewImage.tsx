/*
 * Lists all pictures on a full page inside a popup layer and switches between large and small
 * display. Tapping one passes the whole list to `previewImage` with the tapped address as the
 * start, so the user can swipe on from there. The navbar and the layer both leave through
 * `onBack`.
 */
import { useState } from 'react'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { classes } from '~/components/kit/classes'
import { IconButton } from '~/components/kit/icons/IconButton'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import styles from './PreviewImage.module.css'
import { previewImage } from './previewImage'

interface PreviewImageProps {
  /**
   * The addresses should differ: each is a key, and `previewImage` looks up the starting picture
   * by its address.
   */
  images: readonly string[]
  onBack: () => void
}

/** All pictures of something on a page of their own; a tap enlarges one. */
export function PreviewImage({ images, onBack }: PreviewImageProps) {
  // Changes only the class of the grid and the button, whose label names the size a tap switches
  // to.
  const [isSmall, setSmall] = useState(false)
  return (
    <FloatLayout popup title="全部图片" onClose={onBack}>
      <div className={styles.page}>
        <Navbar
          onBack={onBack}
          rightContent={
            <IconButton
              icon={isSmall ? 'small-pictures-on' : 'small-pictures-off'}
              label={isSmall ? '大图' : '小图'}
              onClick={() => setSmall(!isSmall)}
            />
          }
        >
          全部图片
        </Navbar>
        <div className={classes(styles.pictures, isSmall && styles.small)}>
          {images.map((url, index) => (
            <button key={url} type="button" onClick={() => previewImage({ urls: images, current: url })}>
              <img loading="lazy" src={url} alt={`图片${index + 1}`} />
            </button>
          ))}
        </div>
      </div>
    </FloatLayout>
  )
}
