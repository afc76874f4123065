import { useEffect, useState } from 'react'
import { classes } from '~/components/classes'
import { type AdvertisementPanel, getAdvertisement, lastAdvertisement } from '~/services/advertisements'
import styles from './Banner.module.css'

interface BannerProps {
  panel: AdvertisementPanel
  /** The address of the picture that stands there while the company has none of its own. */
  standard: string
  /** White text lies over it. */
  shaded?: boolean
  className?: string
}

/** The picture at the top of a page, which the company may choose. Cards may overlap its lower edge. */
export function Banner({ panel, standard, shaded, className }: BannerProps) {
  const [picture, setPicture] = useState(() => lastAdvertisement(panel))
  useEffect(() => void getAdvertisement(panel).then((address) => setPicture(address ?? standard)), [panel, standard])
  return (
    <div className={classes(styles.banner, shaded && styles.shaded, className)}>
      {picture && <img src={picture} alt="" onError={() => setPicture(standard)} />}
    </div>
  )
}
