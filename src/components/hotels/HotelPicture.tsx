import { useState } from 'react'
import { classes } from '~/components/kit/classes'
import { settings } from '~/platform/settings'
import styles from './HotelPicture.module.css'

/** The picture of a hotel or a room. It fills its box; where there is none, or it does not come, a quiet one stands in. */
export function HotelPicture({ src, className }: { src: string | undefined; className?: string }) {
  const [failed, setFailed] = useState<string>()
  const isMissing = !src || src === failed
  return (
    <img
      className={classes(styles.picture, isMissing && styles.missing, className)}
      // `loading` stands before `src`: with an address alone the browser would at once draw a picture that it knows
      // already.
      loading="lazy"
      src={isMissing ? settings.defaultHotelPicture : src}
      alt=""
      onError={() => setFailed(src)}
    />
  )
}
