/*
 * Holds the smaller cards of the order page, which do not depend on one another. Those that read
 * the store are observers and redraw as the order arrives or changes; the cost shares get a loaded
 * order from their caller, and the service desk needs no order at all. A card with nothing to tell
 * returns null, so no empty frame is left, but the contact card is drawn even before the order is
 * there.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { Card } from '~/components/kit/display/Card'
import { Facts } from '~/components/kit/display/Facts'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { DescribePopup } from '~/components/kit/popups/DescribePopup'
import { Opener } from '~/components/kit/popups/Opener'
import { TrainRefundPopup } from '~/components/trains/TrainRefundPopup'
import { settings } from '~/platform/settings'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import type { Order } from '~/services/afterSales/orderRecord'
import { sensitiveInfoToHide } from '~/services/core/values/mask'
import { amountText, yuan } from '~/services/core/values/money'
import { callServiceDesk, openServiceChat } from '~/services/messages/customerService'
import { Fold } from './parts'
import styles from './sections.module.css'

/**
 * The cards take the whole store and read from it while rendering, which is what lets MobX track
 * the values they use.
 */
interface CardProps {
  store: OrderDetailStore
}

/**
 * Adds the full-width colon itself, so labels are passed without one. An empty child still leaves
 * the label standing.
 */
const Fact = ({ label, children }: { label: string; children: ReactNode }) => (
  <p>
    <span className={styles.label}>{label}：</span>
    <span>{children}</span>
  </p>
)

/**
 * Shows the main facts of the order and, on request, the travel details. The breakdown of the
 * amount belongs to the caller, which is told through onShowAmount.
 */
export const Summary = observer(({ store, onShowAmount }: CardProps & { onShowAmount: () => void }) => {
  // This hook must stay above the early return below: React needs the same hooks in the same order
  // on each render, with or without an order.
  const [showDetail, setShowDetail] = useState(false)
  const order = store.orderTitleInfo
  // Until the order has been read there is nothing to sum up.
  if (!order) return null
  // BookReason decides which rows appear: when filled it replaces the policy rows altogether.
  // Without it, a true IsContrPolicy gives 违背 plus a row for the reason, and a false one gives 不违背
  // alone.
  const { BookReason, IsContrPolicy, RecordID } = order
  // Only the Fold can change showDetail, and it is drawn only for the travel nature Public. For an
  // order of another nature the details therefore stay closed from the start.
  return (
    <Card>
      <div className={styles.summary}>
        <Fact label="订票人">{order.BookerName}</Fact>
        <Fact label="订单号">{store.orderID}</Fact>
        <Fact label="订单总额">
          <strong>{yuan(order.TotalAmount)}</strong>{' '}
          <Opener label="订单金额明细" className={styles.link} onOpen={onShowAmount} />
        </Fact>
        <Fact label="结算方式">{order.PaymentMethodID}</Fact>
        <Fact label="下单时间">{order.OrderDate}</Fact>
        <Fact label="订单状态">{order.StatusName}</Fact>
        {showDetail && (
          <div className={styles.more}>
            <Fact label="员工部门">{order.BookerDepartmentName}</Fact>
            <Fact label="出差原因">{order.TravelPurpose}</Fact>
            {BookReason ? (
              <Fact label="预订原因">{BookReason}</Fact>
            ) : (
              <>
                <Fact label="差旅政策">
                  {IsContrPolicy ? <strong className={styles.warning}>违背</strong> : '不违背'} {order.ContrContent}
                </Fact>
                {IsContrPolicy && <Fact label="违背原因">{order.ContrReason}</Fact>}
              </>
            )}
            {RecordID && <Fact label="申请单号">{RecordID}</Fact>}
          </div>
        )}
      </div>
      {order.TravelNatureCode === 'Public' && <Fold isOpen={showDetail} onChange={setShowDetail} />}
    </Card>
  )
})

/**
 * The avatar and the last button both open the chat; void drops the result, so the card does not
 * wait for it. callServiceDesk is passed directly and so receives the click event as its argument:
 * wrap it if it ever takes a parameter of its own.
 */
export const ServiceDesk = () => (
  <Card rows>
    <div className={styles.desk}>
      <button type="button" onClick={() => void openServiceChat()}>
        <span className={styles.avatar} style={{ backgroundImage: `url("${settings.imageDomain}kefu.png")` }} />
        商旅客服
      </button>
      <button type="button" className={styles.link} onClick={callServiceDesk}>
        <Iconfont icon="phone-hotline" size={16} />
        电话咨询
      </button>
      <button type="button" className={styles.link} onClick={() => void openServiceChat()}>
        <Iconfont icon="chat-service" size={16} />
        在线客服
      </button>
    </div>
  </Card>
)

/**
 * Puts insurance and the extra fee into one card, each part with its own condition.
 */
export const PurchasedServices = observer(({ store: { insuranceInfo: insurance, orderInfo } }: CardProps) => {
  // Only the first extra fee counts. A missing order or an empty list gives 0, which hides that
  // part.
  const extraFee = orderInfo?.ExtraFeeItem[0]?.Amount ?? 0
  // Both parts must be absent for the card to vanish: with no insurance and a fee of 40 it is
  // still drawn, holding the fee alone.
  if (!insurance && extraFee <= 0) return null
  return (
    <Card title="已购服务" rows>
      {insurance && (
        <div className={styles.part}>
          <p>{insurance.ProductName}</p>
          <p className={styles.caption}>
            {insurance.EffectiveStart}至{insurance.EffectiveEnd}
          </p>
          <div className={styles.price}>
            <span>金额：¥{amountText(insurance.UnitPrice)}/人</span>
            <DescribePopup
              title="保障详情"
              content={insurance.Content}
              className={styles.link}
              renderContent="保险说明"
            />
          </div>
        </div>
      )}
      {extraFee > 0 && (
        <div className={styles.part}>
          <p>免核验购票</p>
          <div className={styles.price}>
            <span>金额：¥ {extraFee}/人</span>
            <TrainRefundPopup IsExtraFee className={styles.link} renderContent="退改签" />
          </div>
        </div>
      )}
    </Card>
  )
})

/**
 * Shares are keyed by their place, which suits a list that is only displayed. Percentage gets its
 * % sign here without being multiplied by 100, so a half is expected as 50 and not as 0.5.
 */
export const CostShares = ({ order: { CostCenter } }: { order: Order }) =>
  CostCenter.length > 0 ? (
    <Card title="成本分摊">
      {CostCenter.map(({ CostCenterInfo, Amount, Percentage }, place) => (
        <p key={place} className={styles.price}>
          <span>{CostCenterInfo}</span>
          <strong>
            {yuan(Amount)}({amountText(Percentage)}%)
          </strong>
        </p>
      ))}
    </Card>
  ) : null

/**
 * Mobile and email pass through the mask, while name and remark appear as they are. Every read
 * allows for a missing order, so the card can be drawn before loading ends.
 */
export const Contact = observer(({ store: { orderTitleInfo: order } }: CardProps) => (
  <Card title="联系人信息">
    <Facts
      facts={[
        ['姓名', order?.ContactPerson ?? ''],
        ['联系号码', sensitiveInfoToHide(order?.ContactMobile)],
        ['电子邮箱', sensitiveInfoToHide(order?.ContactEmail ?? '')],
        ['附加信息', order?.Remark],
      ]}
    />
  </Card>
))
