/*
 * Draws the bar between the hotel's head and its rooms, from which the stay and the filter are
 * changed. The bar itself keeps just the open popup and the last tab of the filter; stay and
 * choices live in the store, and changes go back to it through changeStay and toggleQuickTag.
 * Being an observer, the bar is drawn again when the store's values that it reads change.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { StayDays } from '~/components/hotels/StayDays'
import { StayCalendar } from '~/components/hotels/search/StayCalendar'
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import { SmallHoursNote } from '~/components/kit/calendar/SmallHoursNote'
import { Arrow } from '~/components/kit/icons/Arrow'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import type { Detail } from './Detail'
import { quickTags } from './rooms'
import styles from './StayBar.module.css'

/**
 * Both sheets are imported on demand. They are made once, outside the component: made inside, they
 * would be new component types at each drawing and lose their state.
 */
const RoomNumber = lazySheet(() => import('~/components/hotels/search/RoomNumber'))
const Filter = lazySheet(() => import('./Filter'))

/** The stay for which the prices are, and the filter of the rooms. This bar stays in sight under the title bar. */
export const StayBar = observer(({ store }: { store: Detail }) => {
  // One value names the open popup, so two cannot be open together; undefined means none.
  const [popup, setPopup] = useState<'days' | 'rooms' | 'filter'>()
  // Kept here and not in the filter sheet, which is unmounted on closing: the sheet opens again at
  // the tab last used.
  const [filterTab, setFilterTab] = useState(0)
  const dismiss = () => setPopup(undefined)
  const { request, filter, changeStay } = store
  // Counts the tabs with a chosen option: a bed and a breakfast chosen give 2. At 0 no number is
  // drawn.
  const marked = Object.values(filter).filter(Boolean).length
  // A stay under an application (BTANr) has no button for rooms and guests.
  return (
    <div className={styles.bar}>
      <section className={styles.card}>
        <div className={styles.stay}>
          <button type="button" className={styles.days} onClick={() => setPopup('days')}>
            <StayDays stay={request} night={['凌晨', '中午']} />
          </button>
          {!request.BTANr && (
            <button type="button" className={styles.rooms} onClick={() => setPopup('rooms')}>
              {request.RoomCount}间,{request.Adult}成人
              <Arrow />
            </button>
          )}
        </div>
        {request.isSmallhours && <SmallHoursNote className={styles.note} />}
        <Chips className={styles.tags}>
          {quickTags.map(([tab, label]) => (
            <Chip key={tab} isChosen={filter[tab] === label} onClick={() => store.toggleQuickTag(tab)}>
              {label}
            </Chip>
          ))}
          <Chip className={styles.filter} onClick={() => setPopup('filter')}>
            <Iconfont icon="filter" />
            筛选{marked > 0 && <b>{marked}</b>}
          </Chip>
        </Chips>
      </section>
      {popup === 'days' && (
        <StayCalendar stay={request} businessInfo={store.hotel.businessInfo} onChange={changeStay} onClose={dismiss} />
      )}
      {popup === 'rooms' && <RoomNumber value={request} onConfirm={changeStay} onClose={dismiss} />}
      {popup === 'filter' && <Filter store={store} tab={filterTab} onTab={setFilterTab} onClose={dismiss} />}
    </div>
  )
})
