/*
 * Lays out the front page of the travel catalogue: a banner with search and city buttons, the
 * categories, and the sections below them. One store is made for the page and fetched, and its
 * bound methods are handed to the children as callbacks. Choosing a city in the popup goes to the
 * store, which asks anew for products and places, and the label and sections follow from there.
 */
import { Observer } from 'mobx-react-lite'
import { useState } from 'react'
import { BackBar, HomeBar } from '~/components/kit/chrome/BackBar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Curtain } from '~/components/kit/chrome/StatusBar'
import { Card } from '~/components/kit/display/Card'
import { Slider } from '~/components/kit/display/Slider'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AskedView } from '~/components/kit/lists/AskedView'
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
import { Sections } from './sections'
import { TravelIndexStore } from './TravelIndexStore'

/**
 * Built once with the module, so every render passes the same array to the slider.
 */
const cityImgs = [1, 2, 3].map((number) => staticPicture(`travelproducts/banner${number}.png`))

export default HOC()(function TravelProductIndex() {
  const store = useModel(
    () => new TravelIndexStore(),
    (made) => made.fetch(),
  )
  // One state for both popups, so they can never be open together; undefined means neither.
  const [popup, setPopup] = useState<'city' | 'search'>()
  const { reminders } = store
  const close = () => setPopup(undefined)

  // The city name is read within an Observer, so a newly chosen city redraws that label by itself.
  // The categories' retry may call the store's whole fetch again, because the store begins drawing
  // its sections only once. Confirming a reminder asks for the three sales lists alone. Only the
  // current banner picture loads eagerly.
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
        <Sections store={store} onCity={() => setPopup('city')} />
      </Cards>
      {popup === 'city' && <CityList type="travelProduct" onChange={store.onBackCity} onBack={close} />}
      {popup === 'search' && <SearchPop hint={SEARCH_HINT} onBack={close} />}
      <Remind reminders={reminders} onConfirm={store.fetchSales} />
    </Page>
  )
})
