import { useEffect, useState } from 'react'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import { Banner } from '~/components/shell/Banner'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { FlightIndex } from './FlightIndex'
import styles from './flightIndex.module.css'
import { History } from './History'
import { SearchForm } from './SearchForm'

const Calendar = lazySheet(async () => ({ default: (await import('~/components/kit/calendar/Calendar')).Calendar }))

export default HOC()(function FlightSearch() {
  const [page] = useState(() => new FlightIndex())
  useEffect(() => {
    QlpTrack('机票搜索页面')
    void page.load()
  }, [page])
  return (
    <Page>
      {currentPage().query.hideheaderbar === undefined && <Navbar>机票</Navbar>}
      <Banner panel={48} standard={`${settings.imageDomain}flight_banner.jpg`} />
      {page.stage === 'loading' && (
        <Cards className={styles.form}>
          <Card>
            <Skeleton rows={5} avatar={false} action={false} lines={1} />
          </Card>
        </Cards>
      )}
      {page.stage === 'failed' && <FailedState text={page.failure} onRetry={page.load} />}
      {page.stage === 'ready' && (
        <>
          <SearchForm page={page} />
          {page.isFree && <History store={page.store} />}
        </>
      )}
      {page.datedLeg !== undefined && (
        <Calendar dates={page.dates} {...page.window} onChange={page.setDates} onClose={page.closeCalendar} />
      )}
    </Page>
  )
})
