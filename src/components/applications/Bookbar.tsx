import { classes } from '~/components/kit/classes'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import type { JourneyType } from '~/services/applications/bookingTripByDefault'
import { hasRight, type PermissionKey } from '~/services/core/session/permissions'
import styles from './Bookbar.module.css'

export interface BookbarTab {
  title: string
  icon: IconSource
  type: JourneyType | 'Order'
}

const tabs: (BookbarTab & { right?: PermissionKey })[] = [
  { title: '订机票', icon: 'book-flight', type: 'Air', right: 'ProductBooking_DomesticAir' },
  { title: '订火车票', icon: 'book-train', type: 'Train', right: 'ProductBooking_Train' },
  { title: '订酒店', icon: 'book-hotel', type: 'Hotel', right: 'ProductBooking_Hotel' },
  { title: '用车', icon: 'book-car', type: 'Car', right: 'ProductBooking_UseCar' },
  { title: '订单', icon: 'book-orders', type: 'Order' },
]

/** What the signed-in user may book under an approved application, and what was booked. */
export const bookbarTabs = (): BookbarTab[] => tabs.filter(({ right }) => !right || hasRight(right))

interface BookbarProps {
  /** The tab that is open. */
  type?: string
  disabled?: boolean
  onChange: (tab: BookbarTab) => void
}

/** The booking tabs of an approved application. */
export const Bookbar = ({ type, disabled, onChange }: BookbarProps) => (
  <nav className={styles.bar} aria-label="预订">
    {bookbarTabs().map((tab) => (
      <button
        key={tab.type}
        type="button"
        disabled={disabled}
        aria-current={tab.type === type}
        className={classes(styles.tab, tab.type === type && styles.current)}
        // A tap means this tab, not the card around it.
        onClick={(event) => {
          event.stopPropagation()
          onChange(tab)
        }}
      >
        <Iconfont icon={tab.icon} size={22} />
        {tab.title}
      </button>
    ))}
  </nav>
)
