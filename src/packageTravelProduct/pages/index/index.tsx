import { Observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BackBar, HomeBar } from '~/components/kit/chrome/BackBar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Curtain } from '~/components/kit/chrome/StatusBar'
import { Card } from '~/components/kit/display/Card'
import { Slider } from '~/components/kit/display/Slider'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AskedView } from '~/components/kit/lists/AskedView'
import { NoData } from '~/components/kit/lists/NoData'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { CityList } from '~/components/places/CityList'
import { HOC } from '~/components/shell/HOC'
import { Remind } from '~/components/tours/catalogue/Remind'
import { SEARCH_HINT, SearchPop } from '~/components/tours/catalogue/SearchPop'
import { commonStore } from '~/services/tours/commonStore'
import { staticPicture } from '~/services/tours/tourPictures'
import { Categories } from './Categories'
import styles from './catalogue.module.css'
import { ProductCard } from './ProductCard'
import { Cruises, Districts, goList, productRows, Sales } from './sections'
import { TravelIndexStore } from './TravelIndexStore'

const cityImgs = [1, 2, 3].map((number) => staticPicture(`travelproducts/banner${number}.png`))

export default HOC()(function TravelProductIndex() {
  const store = useModel(
    () => new TravelIndexStore(),
    (made) => made.fetch(),
  )
  const [popup, setPopup] = useState<'city' | 'search'>()
  const { products, reminders } = store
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
            <img className={styles.banner} loading={isCurrent ? 'eager' : 'lazy'} src={src} alt="" />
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
          <Observer>{() => <>{store.cityName}</>}</Observer> <Iconfont icon="arrow-down" size={12} />
        </button>
      </div>
      <Cards className={styles.cards}>
        <Card className={styles.kinds}>
          <AskedView
            asked={commonStore.categoryData}
            onRetry={store.fetch}
            placeholder={
              <Skeleton
                type="column"
                rows={5}
                lines={1}
                avatarShape="square"
                action={false}
                className={styles.coming}
              />
            }
          >
            {() => <Categories categories={store.categories ?? []} />}
          </AskedView>
        </Card>
        <Sales store={store} />
        <Cruises store={store} />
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
        <Districts store={store} onRoute={() => setPopup('city')} />
      </Cards>
      {popup === 'city' && <CityList type="travelProduct" onChange={store.onBackCity} onBack={close} />}
      {popup === 'search' && <SearchPop hint={SEARCH_HINT} onBack={close} />}
      <Remind reminders={reminders} onConfirm={store.fetchSales} />
    </Page>
  )
})
