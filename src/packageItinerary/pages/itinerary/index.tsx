/*
 * Greets the booker in the adviser's name and lists the flights of the order named in the page's
 * query, followed by fixed notices. The store is made from the orderID and loads the order;
 * AskedView gets its progress and the means to load again. Each journey is reduced by
 * validFlights, and its legs become Segments that also know their successor.
 */
import { useEffect } from 'react'
import { Face } from '~/components/company/Face'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Tag } from '~/components/kit/display/Tag'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { AskedView } from '~/components/kit/lists/AskedView'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { validFlights } from '~/services/afterSales/order/flightView'
import { callServiceDesk } from '~/services/messages/customerService'
import styles from './itinerary.module.css'
import { notices } from './notices'
import { Segment } from './Segment'

/** The flights of an order as its adviser would send them to the booker. A scanned code leads here. */
export default HOC({ validLogin: true })(function Itinerary() {
  // The first function makes the store and the second starts its loading. A query without an
  // orderID gives an empty string, so the store gets a string in either case.
  const store = useModel(
    () => new OrderDetailStore({ orderID: currentPage().query.orderID ?? '' }),
    (made) => made.getOrderDetail(),
  )
  // The effect does nothing but return store.close, which React calls as cleanup on leaving the
  // page. It is called detached from the store, as getOrderDetail may be below, so neither can
  // depend on being called as a method.
  useEffect(() => store.close, [store])
  const { value, state, message } = store.order
  // Read without a check, so ServiceStaffInfo has to be an object even before the order has
  // arrived; orderTitleInfo may be missing.
  const adviser = store.ServiceStaffInfo.Name
  // The greeting and the notices stand outside AskedView, so they do not wait for the order.
  // `next` is taken from the legs that validFlights keeps and stays within one journey: the last
  // leg gets undefined. The second leg of the first journey has the key '0 1'.
  return (
    <Page>
      <Navbar>Quillop行程单</Navbar>
      <img className={styles.banner} src={`${settings.imageDomain}aboutqel_1.jpg`} alt="" />
      <Cards className={styles.cards}>
        <Card>
          <h2 className={styles.greeting}>尊敬的{store.orderTitleInfo?.BookerName}</h2>
          <p className={styles.words}>
            我是您的旅行顾问{adviser}
            ，感谢您对Quillop的支持，以下是为您推荐的详细航班信息，请您点击查看下面的航段。如有疑问可随时联系我。
          </p>
          <div className={styles.adviser}>
            <Face />
            <b>{adviser}</b>
            <Tag tone="green">在线</Tag>
            <Button kind="row" className={styles.call} onClick={callServiceDesk}>
              <Iconfont icon="phone" /> 拨打
            </Button>
          </div>
        </Card>
        <AskedView
          asked={{ value, state, message, load: store.getOrderDetail }}
          placeholder={
            <Card>
              <Skeleton rows={3} avatar={false} action={false} />
            </Card>
          }
        >
          {() =>
            store.planeTicket
              .map(validFlights)
              .flatMap((legs, journey) =>
                legs.map((leg, place) => <Segment key={`${journey} ${place}`} leg={leg} next={legs[place + 1]} />),
              )
          }
        </AskedView>
        {notices.map(({ heading, paragraphs, wish }) => (
          <Card key={heading} title={heading}>
            {wish && <p className={styles.wish}>{wish}</p>}
            {paragraphs.map((paragraph) => (
              <p key={paragraph} className={styles.words}>
                {paragraph}
              </p>
            ))}
            {wish && <p className={styles.wish}>{wish}</p>}
          </Card>
        ))}
      </Cards>
    </Page>
  )
})
