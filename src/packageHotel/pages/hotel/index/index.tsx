/*
 * Puts the hotel search page together: banner, search form and, where the basis is free, the
 * history of earlier searches. One HotelIndex, made for the current user, is shared by the form
 * and the history, so a record chosen below changes the request shown above.
 */
import { useUser } from '~/components/account/useUser'
import { History } from '~/components/booking/search/History'
import { SearchSkeleton } from '~/components/booking/search/SearchPanel'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { AskedView } from '~/components/kit/lists/AskedView'
import { useModel } from '~/components/kit/useModel'
import { Banner } from '~/components/shell/Banner'
import { HOC } from '~/components/shell/HOC'
import { settings } from '~/platform/settings'
import { HotelIndex } from './HotelIndex'
import { getHistoryItemText } from './HotelSearchStore'
import { SearchForm } from './SearchForm'

export default HOC()(function Index() {
  const user = useUser()
  // The second function starts the loading of the opening, the same object that AskedView watches
  // below to choose between the skeleton and the form.
  const page = useModel(
    () => new HotelIndex(user),
    ({ opening }) => opening.load(),
  )
  const { store } = page
  return (
    <Page>
      <Navbar>酒店</Navbar>
      <Banner standard={`${settings.imageDomain}hote_home_bg.jpg`} />
      <AskedView asked={page.opening} placeholder={<SearchSkeleton />}>
        {() => (
          <>
            <SearchForm page={page} />
            {page.basis.isFree && (
              <History
                records={store.records}
                textOf={getHistoryItemText}
                clearText="清除历史"
                onChoose={store.setCurrentHistory}
                onClear={store.clearHistory}
              />
            )}
          </>
        )}
      </AskedView>
    </Page>
  )
})
