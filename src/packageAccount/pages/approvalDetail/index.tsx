/*
 * Shows an approver one order, the course of its approval and, while a decision is awaited from
 * this user, the buttons to refuse or agree. The address supplies the query from which
 * ApprovalDetail is made; its store then loads the order, and the page and Content draw what the
 * model derives from it. Loading again goes through the same getOrderDetail as the first load.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { OrderApproveTimeline } from '~/components/approvals/OrderApproveTimeline'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { Price } from '~/components/kit/display/Price'
import { Tag } from '~/components/kit/display/Tag'
import { AskedView } from '~/components/kit/lists/AskedView'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { CategoryMark } from '~/components/orders/CategoryMark'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { settings } from '~/platform/settings'
import { formatTime } from '~/services/core/values/dates'
import { ApprovalDetail } from './ApprovalDetail'
import styles from './approvalDetail.module.css'

/**
 * Content is an observer of its own because it is drawn inside a callback of AskedView: what it
 * reads from the page model redraws it directly.
 */
const Content = observer(({ page }: { page: ApprovalDetail }) => {
  // subject and head can differ: for a change or refund that awaits a decision, subject gives that
  // one's number, time and amount, while head describes the order it belongs to.
  const { store, subject } = page
  const head = store.orderTitleInfo
  return (
    <Cards>
      <Card rows>
        {page.lines.map(({ OrderType, Intro, CreateTime }, index) => (
          <div key={index} className={styles.line}>
            <CategoryMark category={OrderType} />
            <p>
              <strong>
                {head?.BookerName}提交{Intro}
              </strong>
              <time>{formatTime(CreateTime, 'YYYY.MM.DD')}</time>
            </p>
            {page.canDecide && <Tag tone="amber">待我审批</Tag>}
            {page.hasPassed && <img src={`${settings.imageDomain}shenpi2.png`} alt="审批通过" />}
          </div>
        ))}
        <div className={styles.summary}>
          <Facts
            facts={[
              ['订票人', head?.BookerName],
              ['订单号', subject.OrderID],
              ['订单时间', formatTime(subject.CreateTime, 'YYYY.MM.DD HH:mm')],
              ['所属部门', head?.BookerDepartmentName],
              ['结算方式', head?.PaymentMethodID],
              ['出差原因', head?.TravelPurpose || undefined],
              ['订单金额', <Price key="amount" value={subject.TotalAmount} size="medium" />],
            ]}
          />
        </div>
      </Card>
      <Card title="审批流程" showBorder={false}>
        <AskedView asked={store.routing} placeholder={<Skeleton rows={2} action={false} />}>
          {({ CusApproveRoutings }) => (
            <OrderApproveTimeline
              CusApproveRoutings={CusApproveRoutings}
              CreateTime={head?.CreateTime}
              BookingUser={store.bookingUser}
            />
          )}
        </AskedView>
      </Card>
    </Cards>
  )
})

export default HOC({ validLogin: true })(function ApprovalDetailPage() {
  // Only the query text "true" asks for a decision. Any other type, or none, makes the store show
  // the finished approval, and the buttons stay away.
  const page = useModel(
    () => new ApprovalDetail(currentPage().query),
    ({ store }) => store.getOrderDetail(),
  )
  const { store } = page
  // The effect does not call close but returns it as its cleanup, so it runs when the page goes or
  // the store is replaced.
  useEffect(() => store.close, [store])
  // The buttons stand outside AskedView and depend on canDecide alone. They go once nothing awaits
  // this user, and stay after a decision when another one is due.
  return (
    <Page>
      <Navbar>详情</Navbar>
      <AskedView keepsValue asked={store.order} onRetry={store.getOrderDetail}>
        {() => <Content page={page} />}
      </AskedView>
      {page.canDecide && (
        <BottomBar>
          <Button kind="second" onClick={() => void page.decide(false)}>
            拒绝
          </Button>
          <Button onClick={() => void page.decide(true)}>同意</Button>
        </BottomBar>
      )}
    </Page>
  )
})
