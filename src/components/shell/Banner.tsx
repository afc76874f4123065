import { classes } from '~/components/kit/classes'
import { type AdvertisementPanel, getAdvertisement } from '~/services/messages/advertisements'
import styles from './Banner.module.css'
import { useKeptPicture } from './useKeptPicture'

interface BannerProps {
  /** The place for which the company can choose a picture; without it the standard one always stands there. */
  panel?: AdvertisementPanel
  /** The address of the picture that stands there while the company has none of its own. */
  standard: string
  /** White text lies over it. */
  shaded?: boolean
  className?: string
}

/** The picture at the top of a page, which the company may choose. Cards may overlap its lower edge. */
export function Banner({ panel, standard, shaded, className }: BannerProps) {
  const [picture, dismiss] = useKeptPicture(`panel${panel}`, async () => (panel ? getAdvertisement(panel) : ''))
  return (
    <div className={classes(styles.banner, shaded && styles.shaded, className)}>
      {(picture !== undefined || !panel) && <img src={picture || standard} onError={dismiss} alt="" />}
    </div>
  )
}
