/*
 * Draws the detail page of one travel product and offers its purchase. A single store is made from
 * the page's query and fetched, and the parts of the page read what they show from it. Until the
 * product itself has come, the page is a skeleton or a failure with a retry. Then the head is
 * drawn at once, while the days, units and group buys wait until the store reports itself whole.
 * One purchase object, built on the same store, serves both the bar and the group buy cards.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useState } from 'react'
import { Face } from '~/components/company/Face'
import { FixedBtn } from '~/components/kit/buttons/FixedBtn'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Price } from '~/components/kit/display/Price'
import { FailedState } from '~/components/kit/lists/FailedState'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { prepareRichText, RichText } from '~/components/kit/text/RichText'
import { useDrawn } from '~/components/kit/useDrawn'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { BaseCalendars } from '~/components/tours/detail/BaseCalendars'
import { OptionLocs } from '~/components/tours/detail/OptionLocs'
import { TopContent } from '~/components/tours/detail/TopContent'
import { RuledTitle } from '~/components/tours/RuledTitle'
import { currentPage } from '~/platform/navigation'
import { onShow } from '~/platform/visibility'
import { ProductType } from '~/services/codes/productTypes'
import { faceUrl } from '~/services/company/faces'
import { isWhiteSpace } from '~/services/core/values/formatHtml'
import { amountText } from '~/services/core/values/money'
import type { ProductDetail, RunningTeam } from '~/services/methods/travel'
import { productPicture } from '~/services/tours/tourPictures'
import styles from './detail.module.css'
import { ProContent } from './ProContent'
import { Purchase } from './Purchase'
import { PurchaseBar } from './PurchaseBar'
import { PriceBox, SaleBanner } from './SaleHead'
import { TeamCard, TeamPopup } from './TeamBuyList'
import { TravelDetailStore } from './TravelDetailStore'
import { TravelProductSales } from './TravelProductSales'

// Each part of the page reads the store itself, so that an answer redraws only the parts that show it.
interface PartProps {
  store: TravelDetailStore
}

/**
 * The recommendation is left out when its text is only white space. The face is read from the
 * store during this render, so the head is drawn again when the staff answer changes.
 */
const Head = observer(({ store, product }: PartProps & { product: ProductDetail }) => (
  <TopContent product={product} banner={<SaleBanner store={store} />}>
    <PriceBox store={store} />
    {!isWhiteSpace(product.Special) && (
      <>
        <RuledTitle>产品经理推荐</RuledTitle>
        <div className={styles.note}>
          <Face url={faceUrl(store.staff.value)} />
          <RichText content={product.Special ?? ''} className={styles.quote} />
        </div>
      </>
    )}
  </TopContent>
))

/**
 * An ordinary product shows the calendar and, unless it has no day, the units. A presale shows the
 * units without a calendar. A flash sale shows the calendar, and the units part only when the
 * request for its sales has failed.
 */
const DaysAndUnits = observer(({ store }: PartProps) => {
  const { calendar, choice, isPresale, isFlash } = store
  // Loading does not count as having no days, so the units part stays while days are being
  // fetched. If the request has failed and no day is chosen, this is true, and an ordinary product
  // shows the calendar alone, with its retry.
  const hasNoDays = calendar.asked.state !== 'loading' && !calendar.chosen
  return (
    <>
      {!isPresale && <BaseCalendars calendar={calendar} onChange={store.chooseDate} onRetry={store.loadDays} />}
      {(isFlash ? choice.sales.state === 'failed' : isPresale || !hasNoDays) && <TravelProductSales store={store} />}
    </>
  )
})

/**
 * Missing and empty answers are treated alike: without at least one row not even the title is
 * drawn.
 */
const Recommended = observer(({ store: { recommended } }: PartProps) =>
  recommended.value?.length ? (
    <Card title="精选推荐">
      <ul className={styles.recommended}>
        {recommended.value.map(({ ID, Name, LogoFileName, LowestPrice }) => (
          <li key={ID}>
            <img loading="lazy" src={productPicture(LogoFileName, 300)} alt="" />
            <p>{Name}</p>
            <Price size="medium" value={amountText(LowestPrice)} unit="起" />
          </li>
        ))}
      </ul>
    </Card>
  ) : null,
)

/** What lies below the first screen is drawn when that stands. */
const Later = ({ children }: { children: ReactNode }) => useDrawn() && <>{children}</>

/** Appears once the page is scrolled down by a screen. */
function BackToTop() {
  const [isFar, setFar] = useState(false)
  useEffect(() => {
    // The height is read at each scroll, so a resized window counts from the next one. With a
    // height of 800, a position of 800 is still near and 801 is far. Setting the same value again
    // changes nothing.
    const follow = () => setFar(scrollY > innerHeight)
    addEventListener('scroll', follow, { passive: true })
    // Removal needs the very function that was added, which is why it has a name.
    return () => removeEventListener('scroll', follow)
  }, [])
  return (
    isFar && (
      <FixedBtn quiet icon="arrow-up" label="回到顶部" onClick={() => scrollTo({ top: 0, behavior: 'smooth' })} />
    )
  )
}

export default HOC()(function TravelProductDetail() {
  const store = useModel(
    () => new TravelDetailStore(currentPage().query),
    (made) => made.fetch(),
  )
  // Made once in the initializer and kept across redraws, so that the bar, the group card and the
  // popup submit through the same object.
  const [purchase] = useState(() => new Purchase(store))
  const [teamGourpsVisible, setGroupsVisible] = useState(false)
  useEffect(() => {
    // A failed preparation is swallowed here, so it does not surface as an unhandled rejection.
    prepareRichText().catch(() => undefined)
    // When the user comes back, they may have opened or joined a group.
    return onShow(() => void store.team.Data.load())
  }, [store])
  const { detail, team } = store
  const product = detail.value

  // A product that is not there yet ends the render here, so the code below can rely on it. Only
  // the failed state offers a retry; any other state without a value shows the placeholder.
  if (!product)
    return (
      <Page>
        <Navbar>产品详情</Navbar>
        {detail.state === 'failed' ? (
          <FailedState text={detail.message} onRetry={store.fetch} />
        ) : (
          <>
            <div className={styles.picture} />
            <Cards>
              <Card>
                <Skeleton rows={4} avatar={false} action={false} />
              </Card>
            </Cards>
          </>
        )}
      </Page>
    )

  // Without a group buy item the popup stays closed, even when a part of the page asks for it.
  const openGroups = () => setGroupsVisible(Boolean(team.Item))
  // When no running team is handed over, the purchase gets undefined in its place, still with the
  // group product type.
  const inGroup = (joined?: RunningTeam) => void purchase.onSubmit(ProductType.Group, joined)
  // The purchase bar and the popup stand outside the part that waits for the whole answer. The
  // popup is mounted only while visible, so closing it also drops its own state.
  return (
    <Page>
      <Navbar>详情页</Navbar>
      <Head store={store} product={product} />
      <Cards className={styles.cards}>
        {store.isWhole ? (
          <>
            <ProContent store={store} joinGroup={openGroups} />
            <DaysAndUnits store={store} />
            <Later>
              <TeamCard team={team} onSubmit={inGroup} onOpen={openGroups} />
              <OptionLocs productDetail={product} />
              <Recommended store={store} />
            </Later>
          </>
        ) : (
          <Card>
            <Skeleton rows={4} avatar={false} action={false} />
          </Card>
        )}
      </Cards>
      <BackToTop />
      <PurchaseBar store={store} purchase={purchase} />
      {teamGourpsVisible && <TeamPopup team={team} onSubmit={inGroup} onBack={() => setGroupsVisible(false)} />}
    </Page>
  )
})
