import { classes } from '~/components/classes'
import { Icon, type IconSource } from '~/components/icons/Icon'
import type { JourneyType } from '~/services/bookingTripByDefault'
import styles from './JourneyMark.module.css'

const icons: Record<JourneyType, IconSource> = {
  Air: 'flight',
  Hotel: 'lodging',
  Train: 'train',
  Car: 'journey-car-type',
}

/** The kind of a journey, in the colour of its product. */
export const JourneyMark = ({ type }: { type: JourneyType }) => (
  <span className={classes(styles.mark, styles[type.toLowerCase()])}>
    <Icon icon={icons[type]} size={20} />
  </span>
)
