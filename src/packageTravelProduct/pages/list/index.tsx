/*
 * Shows either the general product list, with search and filter, or the sales of one kind,
 * depending on the product type in the address. A TravelProductList made from the address's query
 * holds the rows and the confirmed filter; this page keeps just the name of the open popup. A
 * confirmed filter goes to menuSearch, which stores it and restarts the paged list.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { SearchItem } from '~/components/kit/forms/SearchItem'
import { IconButton } from '~/components/kit/icons/IconButton'
import { AskedListView } from '~/components/kit/lists/AskedListView'
import { NoData } from '~/components/kit/lists/NoData'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { ProductRow, SaleProductRow } from '~/components/tours/catalogue/ProductRow'
import { Remind } from '~/components/tours/catalogue/Remind'
import { SEARCH_HINT, SearchPop } from '~/components/tours/catalogue/SearchPop'
import { currentPage, redirectTo } from '~/platform/navigation'
import styles from './list.module.css'
import { TravelProductList } from './TravelProductList'

/**
 * Loaded through a dynamic import, apart from this page's own code. The popup therefore has to
 * remain the default export of its module.
 */
const TFliterPopup = lazySheet(() => import('./TFliterPopup'))

/**
 * Holds no state of the page, so one element serves both kinds of list.
 */
const nothing = (
  <NoData text="抱歉，没有找到符合条件的结果">
    <Button kind="link" onClick={() => redirectTo({ url: '/packageTravelProduct/pages/index/index' })}>
      查看更多产品
    </Button>
  </NoData>
)

export default HOC()(function TravelProductListPage() {
  // The query is read when the model is made. Its load picks the source itself: paged products for
  // the general type, sales for the others.
  const page = useModel(
    () => new TravelProductList(currentPage().query),
    (made) => made.load(),
  )
  // One value for both popups, so the filter and the search can't be open together.
  const [popup, setPopup] = useState<'filter' | 'search'>()
  const close = () => setPopup(undefined)

  // The product type is fixed in the model's constructor, so a page stays in the branch it began
  // with. The hooks have to stay above this return, since React needs the same hooks on each
  // render.
  if (!page.isGeneral)
    return (
      <Page>
        <Navbar>列表页</Navbar>
        <AskedListView
          cards
          list={page.sales}
          renderEmpty={nothing}
          renderRow={(row) => (
            <Card>
              <SaleProductRow row={row} reminders={page.reminders} />
            </Card>
          )}
        />
        <Remind reminders={page.reminders} onConfirm={page.fetchSales} />
      </Page>
    )

  // The filter icon is marked from selectedItems alone. A category or city that came with the
  // address narrows the list but leaves the icon plain.
  return (
    <Page>
      <Navbar
        rightContent={
          <IconButton
            icon="filter"
            label="筛选"
            className={page.isFiltered ? styles.filtered : undefined}
            onClick={() => setPopup('filter')}
          />
        }
      >
        列表页
      </Navbar>
      <div className={styles.search}>
        <SearchItem isEditing={false} placeholder={SEARCH_HINT} onFocus={() => setPopup('search')} />
      </div>
      <PagedListView
        cards
        grows
        screen={4}
        list={page.products}
        renderEmpty={nothing}
        renderRow={(row) => (
          <Card>
            <ProductRow row={row} />
          </Card>
        )}
      />
      {popup === 'filter' && (
        <TFliterPopup
          selectedItems={page.selectedItems}
          onChange={(selection) => {
            // The list starts again from its first page, so an old scroll position would leave the
            // user somewhere in the middle of the new rows.
            scrollTo({ top: 0 })
            // Also stores the selection as selectedItems, from which the popup starts when it is
            // opened again.
            void page.menuSearch(selection)
          }}
          onClose={close}
        />
      )}
      {popup === 'search' && <SearchPop hint={SEARCH_HINT} onBack={close} />}
    </Page>
  )
})
