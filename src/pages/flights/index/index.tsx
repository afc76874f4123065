/*
 * Puts the flight search page together: banner, form, earlier searches and calendar. One
 * `FlightIndex` is made for the user and its `opening` is loaded; `AskedView` has a skeleton to
 * show in place of the form. Form and history work on the same store, so choosing an earlier
 * search fills the form directly.
 */
import { useEffect } from 'react'
import { useUser } from '~/components/account/useUser'
import { History } from '~/components/booking/search/History'
import { SearchSkeleton } from '~/components/booking/search/SearchPanel'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { AskedView } from '~/components/kit/lists/AskedView'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import { useModel } from '~/components/kit/useModel'
import { Banner } from '~/components/shell/Banner'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { FlightIndex } from './FlightIndex'
import { getHistoryItemText } from './SearchAirRequest'
import { SearchForm } from './SearchForm'

/**
 * `lazySheet` is given a module with a default export, so the named `Calendar` is wrapped as one.
 * Its code is imported on demand, not with the page.
 */
const Calendar = lazySheet(async () => ({ default: (await import('~/components/kit/calendar/Calendar')).Calendar }))

export default HOC()(function FlightSearch() {
  const user = useUser()
  const page = useModel(
    () => new FlightIndex(user),
    ({ opening }) => opening.load(),
  )
  // The calendar below depends on `datedLeg` being undefined or not; a plain truth test would miss
  // leg 0.
  const { store } = page
  useEffect(() => QlpTrack('机票搜索页面'), [])
  return (
    <Page>
      {currentPage().query.hideheaderbar === undefined && <Navbar>机票</Navbar>}
      <Banner panel={48} standard={`${settings.imageDomain}flight_banner.jpg`} />
      <AskedView asked={page.opening} placeholder={<SearchSkeleton />}>
        {() => (
          <>
            <SearchForm page={page} />
            {page.basis.isFree && (
              <History
                records={store.records}
                textOf={getHistoryItemText}
                onChoose={store.setCurrentHistory}
                onClear={store.clearHistory}
              />
            )}
          </>
        )}
      </AskedView>
      {page.datedLeg !== undefined && (
        <Calendar dates={page.dates} {...page.window} onChange={page.setDates} onClose={page.closeCalendar} />
      )}
    </Page>
  )
})
