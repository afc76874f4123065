/*
 * Lays out a page of journeys around one `IniteraryOrderStore`, which holds the tabs, their types,
 * the period and the lists. Taps on tabs, chips and the calendar go to the store, and the page
 * redraws as an observer. Rows are grouped under days by comparing each journey with the one shown
 * before it.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useLayoutEffect, useState } from 'react'
import { useUser } from '~/components/account/useUser'
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { classes } from '~/components/kit/classes'
import { IconButton } from '~/components/kit/icons/IconButton'
import { NoData } from '~/components/kit/lists/NoData'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { WheelSheet } from '~/components/kit/pickers/WheelSheet'
import { useModel } from '~/components/kit/useModel'
import { showToast } from '~/platform/overlay'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { monthAndDay, toDay } from '~/services/core/values/dates'
import { IniteraryOrderStore } from '~/services/orders/IniteraryOrderStore'
import { type Journey, journeyKey } from '~/services/orders/journeys'
import { hasCard, JourneyCard, type JourneyCardProps } from './JourneyCard'
import styles from './JourneysPage.module.css'

interface ItineraryProps extends Omit<JourneyCardProps, 'journey'> {
  title: string
}

/** Calls back each time the user scrolls down to the end of the page; returns the way to stop. */
function onPageEnd(callback: () => void): () => void {
  // Remembers the last look, so that a stay at the end calls back once and not with each scroll
  // event. Scrolling away and returning calls again.
  let wasAtEnd = false
  function look() {
    // With a window of 800 and a page of 3000 pixels the end begins beyond 2150. A page that has
    // not been scrolled does not count, even if it fits the window whole.
    const isAtEnd = scrollY > 0 && scrollY + innerHeight > document.documentElement.scrollHeight - 50
    if (isAtEnd && !wasAtEnd) callback()
    wasAtEnd = isAtEnd
  }
  addEventListener('scroll', look, { passive: true })
  return () => removeEventListener('scroll', look)
}

const PeriodButton = observer(({ store }: { store: IniteraryOrderStore }) => {
  const [isOpen, setOpen] = useState(false)
  // Turning a wheel goes to the store at once, as the choice in one wheel may change what the
  // others offer.
  const { columnsData, value, onColumnChange } = store.picker
  return (
    <>
      <IconButton icon="calendar" label="选择时间" onClick={() => setOpen(true)} />
      {isOpen && (
        <WheelSheet
          title="选择时间"
          names={['年份', '季度', '月份']}
          wheels={columnsData}
          value={value}
          onTurn={onColumnChange}
          onConfirm={store.getTravelByDate}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  )
})

/** A page of journeys from its title bar down: coming and past ones on a time line. */
export const JourneysPage = observer(({ title, ofCompany, renderStops }: ItineraryProps) => {
  const user = useUser()
  const store = useModel(() => new IniteraryOrderStore(user, ofCompany))
  const { tab } = store
  const { list, period } = tab
  useEffect(() => void QlpTrack(title), [title])
  // Tabs differ in length, so a new one starts at the top, before the browser paints.
  useLayoutEffect(() => void scrollTo(0, 0), [tab])
  // The state is read at the moment of scrolling, so the effect need not run again when the list
  // finishes; another list replaces the listener.
  useEffect(
    () => onPageEnd(() => list.state === 'finished' && showToast({ title: '数据已全部加载完！', duration: 3000 })),
    [list],
  )

  function renderRow(journey: Journey, index: number) {
    if (!hasCard(journey)) return null
    // Looks for the last earlier journey that has a card. If a journey without one came first on 3
    // June, the flight after it on the same day must still bring the heading.
    const before = list.rows.slice(0, index).findLast(hasCard)
    // Flights on 3, 3 and 4 June open a day at the first and the third. In a department's list
    // each card carries its own date.
    const opensDay = ofCompany || !before || toDay(before.DepartureDate) !== toDay(journey.DepartureDate)
    return (
      <div className={classes(styles.stop, opensDay && styles.opensDay)}>
        {opensDay && <h2 className={styles.day}>{monthAndDay(journey.DepartureDate)}</h2>}
        <JourneyCard key={journeyKey(journey)} journey={journey} ofCompany={ofCompany} renderStops={renderStops} />
      </div>
    )
  }

  // The key makes each tab a list view of its own, so nothing of the former tab's view state is
  // carried over. The back button belongs to the department's page.
  return (
    <>
      <Navbar showBack={ofCompany === true} rightContent={<PeriodButton store={store} />}>
        {title}
      </Navbar>
      <div className={styles.head}>
        <ButtonBar plain tabs={store.tabs} activeTab={store.tabNum} onTabClick={store.selectTab} />
        <Chips className={styles.types}>
          {tab.types.map((type) => (
            <Chip key={type.label} isChosen={type === tab.type} onClick={() => store.selectType(type)}>
              {type.label}
            </Chip>
          ))}
        </Chips>
      </div>
      {period && (
        <p className={styles.period}>
          {period.start} 至 {period.end}
        </p>
      )}
      <PagedListView
        key={store.tabNum}
        cards
        grows
        list={list}
        renderRow={renderRow}
        renderEmpty={<NoData text="暂无任何数据" />}
      />
    </>
  )
})
