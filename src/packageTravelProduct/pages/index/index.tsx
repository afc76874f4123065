import { useEffect, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BackBar, HomeBar } from '~/components/kit/chrome/BackBar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Curtain } from '~/components/kit/chrome/StatusBar'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { Slider } from '~/components/kit/display/Slider'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AskedView } from '~/components/kit/lists/AskedView'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { CityList } from '~/components/places/CityList'
import { HOC } from '~/components/shell/HOC'
import { ProductRow, SaleProductRow } from '~/components/tours/catalogue/ProductRow'
import { Remind } from '~/components/tours/catalogue/Remind'
import { SEARCH_HINT, SearchPop } from '~/components/tours/catalogue/SearchPop'
import { afterDrawing } from '~/platform/afterDrawing'
import { navigateTo } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { ProductType } from '~/services/codes/productTypes'
import { chunks } from '~/services/core/values/lists'
import type { ProductListItem } from '~/services/methods/travel'
import { commonStore, type SurroundingDistrict } from '~/services/tours/commonStore'
import { listPage } from '~/services/tours/sales'
import { noPicture, staticPicture } from '~/services/tours/tourPictures'
import { Categories } from './Categories'
import styles from './catalogue.module.css'
import { ProductCard } from './ProductCard'
import { CRUISES, TravelIndexStore } from './TravelIndexStore'

const cityImgs = [1, 2, 3].map((number) => staticPicture(`travelproducts/banner${number}.png`))
const saleTitles = {
  [ProductType.Spike]: '限时秒杀',
  [ProductType.Group]: '特惠拼团',
  [ProductType.Advance]: '超值预售',
}

const goList =
  (query: Parameters<typeof listPage>[0] = {}) =>
  () =>
    navigateTo({ url: listPage(query) })

const productRows = (rows: readonly ProductListItem[]) => rows.map((row) => <ProductRow key={row.ID} row={row} />)

const districtTile = ({ DistrictCode, DistrictName, ImageFileName, Price: lowest }: SurroundingDistrict) => (
  <button key={DistrictCode} type="button" onClick={goList({ cityCode: DistrictCode })}>
    <img src={ImageFileName ? settings.destinationImageHost + ImageFileName : noPicture} alt="" loading="lazy" />
    <span className={styles.district}>
      <span>
        <Iconfont icon="address" /> {DistrictName}
      </span>
      {lowest ? <Price size="medium" value={lowest} unit="起" /> : null}
    </span>
  </button>
)

export default HOC()(function TravelProductIndex() {
  const [store] = useState(() => new TravelIndexStore())
  const [popup, setPopup] = useState<'city' | 'search'>()
  useEffect(() => {
    void store.fetch()
    return afterDrawing(store.locate)
  }, [store])
  const { categories, cruises, products, district, reminders } = store
  const close = () => setPopup(undefined)

  return (
    <Page>
      <Curtain />
      <div className={styles.top}>
        <Slider
          label="目的地图片"
          circular
          autoplay
          marks="light-dots"
          slides={cityImgs}
          renderSlide={(src, isCurrent) => (
            <img className={styles.banner} src={src} alt="" loading={isCurrent ? 'eager' : 'lazy'} />
          )}
        />
        <header className={styles.bar}>
          <BackBar />
          <button type="button" className={styles.search} onClick={() => setPopup('search')}>
            <Iconfont icon="search" size={16} />
            {SEARCH_HINT}
          </button>
          <HomeBar />
        </header>
        <button type="button" className={styles.city} onClick={() => setPopup('city')}>
          {store.cityName} <Iconfont icon="arrow-down" size={12} />
        </button>
      </div>
      <Cards className={styles.cards}>
        <Card className={styles.kinds}>
          <AskedView asked={commonStore.categoryData} onRetry={store.fetch} placeholder={<Skeleton action={false} />}>
            {() => <Categories categories={categories ?? []} />}
          </AskedView>
        </Card>
        {store.areSalesAwaited && (
          <Card>
            <Skeleton rows={5} />
          </Card>
        )}
        {store.otherItems.map(
          ({ productType, datas: { rows } }) =>
            rows.length > 0 && (
              <ProductCard key={productType} title={saleTitles[productType]} onRoute={goList({ productType })}>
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
            ),
        )}
        {cruises.rows.length > 0 && (
          <ProductCard title="邮轮" onRoute={goList({ categoryId: CRUISES })}>
            {productRows(cruises.rows)}
          </ProductCard>
        )}
        <ProductCard
          title="精选产品"
          onRoute={goList()}
          footer={
            <Button kind="second" className={styles.all} onClick={goList()}>
              查看更多
            </Button>
          }
        >
          <AskedView asked={products} onRetry={store.fetch} placeholder={<Skeleton rows={3} />}>
            {(rows) => (rows.length > 0 ? productRows(rows) : <NoData line text="暂无产品" />)}
          </AskedView>
        </ProductCard>
        {district.rows.length > 0 && (
          <ProductCard title="周边目的地" onRoute={() => setPopup('city')}>
            <Slider
              label="周边目的地"
              className={styles.wide}
              peek
              slides={chunks(district.rows, 2)}
              renderSlide={(two) => <div className={styles.districts}>{two.map(districtTile)}</div>}
            />
          </ProductCard>
        )}
      </Cards>
      {popup === 'city' && <CityList type="travelProduct" onChange={store.onBackCity} onBack={close} />}
      {popup === 'search' && <SearchPop hint={SEARCH_HINT} onBack={close} />}
      <Remind reminders={reminders} onConfirm={store.fetchSales} />
    </Page>
  )
})
