/*
 * Draws the sections of the catalogue's front page in the order in which the store releases them.
 * The store decides what is shown and when; each section then observes its own answer and links to
 * a matching product list. While the store expects more, a skeleton stands below the last section.
 */
import { observer } from 'mobx-react-lite'
import { Button } from '~/components/kit/buttons/Button'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Slider } from '~/components/kit/display/Slider'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AskedView } from '~/components/kit/lists/AskedView'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { ProductRow, SaleProductRow } from '~/components/tours/catalogue/ProductRow'
import { navigateTo } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { ProductType } from '~/services/codes/productTypes'
import { chunks } from '~/services/core/values/lists'
import type { ProductListItem } from '~/services/methods/travel'
import type { SurroundingDistrict } from '~/services/tours/commonStore'
import type { Reminders } from '~/services/tours/Reminders'
import { listPage } from '~/services/tours/sales'
import { noPicture } from '~/services/tours/tourPictures'
import styles from './catalogue.module.css'
import { ProductCard } from './ProductCard'
import { CRUISES, hasEnded, type TravelIndexStore } from './TravelIndexStore'

/**
 * Needs a title for each product type among the store's sale items, as it is looked up by that
 * type.
 */
const saleTitles = {
  [ProductType.Spike]: '限时秒杀',
  [ProductType.Group]: '特惠拼团',
  [ProductType.Advance]: '超值预售',
}

/**
 * Returns a handler instead of navigating at once, so it can be called during render. With no
 * query it leads to the unfiltered list.
 */
const goList =
  (query: Parameters<typeof listPage>[0] = {}) =>
  () =>
    navigateTo({ url: listPage(query) })

const productRows = (rows: readonly ProductListItem[]) => rows.map((row) => <ProductRow key={row.ID} row={row} />)

/**
 * A place without a picture gets the fallback image. A missing or zero price is left out
 * altogether, so that no "0起" appears.
 */
const districtTile = ({ DistrictCode, DistrictName, ImageFileName, Price: lowest }: SurroundingDistrict) => (
  <button key={DistrictCode} type="button" onClick={goList({ cityCode: DistrictCode })}>
    <img loading="lazy" src={ImageFileName ? settings.destinationImageHost + ImageFileName : noPicture} alt="" />
    <span className={styles.district}>
      <span>
        <Iconfont icon="address" /> {DistrictName}
      </span>
      {lowest ? <Price size="medium" value={lowest} unit="起" /> : null}
    </span>
  </button>
)

// Each section has an answer of its own: when it comes, the others are not drawn anew.
interface SectionProps {
  store: TravelIndexStore
}

/**
 * Derived from the store's own list, so a change to its entries shows up here as a type error.
 */
type SaleProps = TravelIndexStore['otherItems'][number] & { reminders: Reminders }

/**
 * The rows are read inside the observer, so a reload of one sale redraws that sale alone. The
 * check for rows still matters once the section is released: the store never takes a name back,
 * and a later answer may be empty.
 */
const Sale = observer(({ productType, datas: { rows }, reminders }: SaleProps) =>
  rows.length > 0 ? (
    <ProductCard title={saleTitles[productType]} onRoute={goList({ productType })}>
      <Slider
        label={saleTitles[productType]}
        className={styles.wide}
        peek
        slides={rows}
        renderSlide={(row) => (
          <div className={styles.sale}>
            <SaleProductRow row={row} reminders={reminders} isDefault={false} />
          </div>
        )}
      />
    </ProductCard>
  ) : null,
)

/**
 * The link uses the same category constant as the store's request, so the full list matches the
 * few rows shown here.
 */
const Cruises = observer(({ store: { cruises } }: SectionProps) =>
  cruises.rows.length > 0 ? (
    <ProductCard title="邮轮" onRoute={goList({ categoryId: CRUISES })}>
      {productRows(cruises.rows)}
    </ProductCard>
  ) : null,
)

/**
 * Unlike its neighbours, this section is drawn without rows too, as a failure with a retry or as a
 * line saying there are none. The retry is the store's whole fetch, so it asks again for the
 * sales, cruises and categories as well, and for the places if there are none.
 */
const Products = observer(({ store: { products, fetch } }: SectionProps) => (
  <ProductCard
    title="精选产品"
    onRoute={goList()}
    footer={
      <Button kind="second" className={styles.all} onClick={goList()}>
        查看更多
      </Button>
    }
  >
    <AskedView asked={products} onRetry={fetch} placeholder={<Skeleton rows={3} />}>
      {(rows) => (rows.length > 0 ? productRows(rows) : <NoData line text="暂无产品" />)}
    </AskedView>
  </ProductCard>
))

/** After another city was chosen, its places wait for its products, which stand above them. */
const Districts = observer(({ store: { district, products }, onRoute }: SectionProps & { onRoute: () => void }) =>
  district.rows.length > 0 && hasEnded(products) ? (
    <ProductCard title="周边目的地" onRoute={onRoute}>
      <Slider
        label="周边目的地"
        className={styles.wide}
        peek
        slides={chunks(district.rows, 2)}
        renderSlide={(two) => <div className={styles.districts}>{two.map(districtTile)}</div>}
      />
    </ProductCard>
  ) : null,
)

/**
 * The order comes from the store's list, not from the code below. If the presale is late, the list
 * may end with the places and then the presale, and the sections are drawn just so.
 */
export const Sections = observer(({ store, onCity }: SectionProps & { onCity: () => void }) => (
  <>
    {store.shown.map((name) => {
      // The name serves as key, so a section appended later leaves those already drawn in place.
      if (name === 'cruises') return <Cruises key={name} store={store} />
      if (name === 'products') return <Products key={name} store={store} />
      if (name === 'district') return <Districts key={name} store={store} onRoute={onCity} />
      // Any name that gets this far is a product type. Its entry supplies both the type and the
      // rows, which are spread into the sale below.
      const sale = store.otherItems.find(({ productType }) => productType === name)
      return sale && <Sale key={name} {...sale} reminders={store.reminders} />
    })}
    {store.isComing && (
      <Card>
        <Skeleton rows={5} />
      </Card>
    )}
  </>
))
