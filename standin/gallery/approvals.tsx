/*
 * Shows approval cards and the timeline of approvers, first with made-up data and at the end with
 * live orders. The small builders produce complete records from a few arguments, and spreads
 * change single fields for each variant. Times are reckoned from the present, so the samples look
 * recent whenever the page is opened. Only the last sample asks the services, through a paged list
 * that is made once for each mount.
 */
import dayjs from 'dayjs'
import { useState } from 'react'
import { OrderApproveTimeline } from '~/components/approvals/OrderApproveTimeline'
import { RequestNotes } from '~/components/approvals/RequestNotes'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { tripOrders } from '~/services/applications/tripOrders'
import { LevelStatus, TaskStatus } from '~/services/codes/approvals'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { OrderKind } from '~/services/codes/orderKinds'
import { PaymentMethod } from '~/services/codes/payments'
import { ProductCategory } from '~/services/codes/productCategory'
import { sessionState } from '~/services/core/session/sessionState'
import type { PendingApproveItem } from '~/services/methods/applications'
import type { CusApproveRouting, ProductOrderSummary, SalesOrder } from '~/services/methods/orders'
import { application } from './frame/application'
import { Sample } from './frame/Sample'

/**
 * Gives local time without an offset. Negative hours lie in the past: time(-3) is three hours ago.
 * Constants of the module fix their times on loading, while calls within the component are
 * reckoned again at each render.
 */
const time = (hours: number) => dayjs().add(hours, 'hour').format('YYYY-MM-DDTHH:mm:ss')

/**
 * The figures agree with each other: 980 for the ticket and 120 tax make 1100, and two such
 * flights make the 2200 of the order below. The flight lasts from hour 48 to hour 51. The last
 * argument decides only the passenger's type, adult or child.
 */
const flight = (PSOShortNr: string, Intro: string, adult: boolean): ProductOrderSummary => ({
  ID: 1,
  PSOShortNr,
  PSOTypeID: OrderKind.First,
  ProductCategoryID: ProductCategory.DomesticFlight,
  CustomerDocStatusID: OrderStatus.AwaitingApproval,
  CustomerDocStatusCName: '待审批',
  Intro,
  DisplayName: Intro,
  CreateDate: time(-3),
  FirstDepartureDate: time(48),
  LastArrivalDate: time(51),
  TravelNatureCode: 'Public',
  ContrReason: '客户指定行程',
  PaymentMethodID: PaymentMethod.Monthly,
  TotalAmount: 1100,
  TicketPrice: 980,
  Tax: 120,
  IsAllowCustomerApprove: true,
  PSOPassengers: [{ PassengerName: '陈思远', PassengerTypeCode: adult ? 'ADT' : 'CHD' }],
})
/**
 * The overrides must follow the spread to take effect. The start stays at hour 48, so an end at
 * hour 120 makes a stay of 72 hours, or three nights; price and passenger remain those of the
 * flight.
 */
const stay = {
  ...flight('PSO3', '呼和浩特香格里拉大酒店', true),
  ProductCategoryID: ProductCategory.Hotel,
  LastArrivalDate: time(120),
}

/**
 * Its own list of products stays empty, because the samples hand the products to RequestNotes
 * separately; one order can thus appear once with two flights and once with a hotel.
 */
const order: SalesOrder = {
  SOShortNr: 'SO1',
  BookerID: 'U1001',
  BookerName: '陈思远',
  OrderDate: time(-3),
  TotalAmount: 2200,
  BalanceAmount: 2200,
  IsPayable: false,
  PaymentMethodID: PaymentMethod.Monthly,
  CustomerDocStatusCName: '待审批',
  LatestDocStatusCName: '待审批',
  StatusName: '待审批',
  ProductSalesOrders: [],
}

/**
 * The fields after the spread replace those of the application with the same name, which turns an
 * application into a task that still waits for a decision.
 */
const task: PendingApproveItem = {
  ...application,
  DocID: 61001,
  StatusID: TaskStatus.Waiting,
  DocStatusName: '审批中',
  NoteNr: 'RN61001',
  BusinessNoteNr: 'RN61001',
  CurrencyCode: 'CNY',
  TotalAmount: 8000,
  ResponsibleStaffName: '陈思远',
  UserName: '陈思远',
  OperationStaffName: '陈思远',
}

/**
 * Without changes this is an approver who has yet to decide; the changes come last so that they
 * win. In the timeline below, two approvers share level 1, one having passed it and one having
 * decided without a pass, and level 2 still waits.
 */
const approver = (SeqNr: number, ApproveUserName: string, changes: Partial<CusApproveRouting>): CusApproveRouting => ({
  SeqNr,
  RoleName: '部门负责人',
  ApproveUserCode: ApproveUserName,
  ApproveUserName,
  ApproveUserPhone: '13800000002',
  IsLatestApprove: false,
  StatusID: LevelStatus.Awaited,
  StatusName: '待审批',
  IsPass: false,
  OperationDate: '',
  PSOCreateDate: time(-3),
  ...changes,
})

export default function Approvals() {
  // The initialiser runs once for each mount, so the list survives renders, and the account is
  // read only then. The account goes in as the approver's code and the booker is left undefined,
  // since these orders are chosen by who must approve them.
  const [waiting] = useState(() =>
    tripOrders(undefined, { BookerID: undefined, PSOCARPUserCode: sessionState.account }),
  )
  return (
    <>
      <Sample name="RequestNotes: an approved application, a task" bare>
        <RequestNotes item={application} />
        <br />
        <RequestNotes item={task} />
      </Sample>
      <Sample name="RequestNotes: orders" bare>
        <RequestNotes
          type="order"
          item={order}
          orders={[flight('PSO1', '深圳-呼和浩特', true), flight('PSO2', '呼和浩特-深圳', false)]}
        />
        <br />
        <RequestNotes
          type="order"
          item={order}
          orders={[{ ...stay, ContrReason: null, IsAllowCustomerApprove: false }]}
        />
      </Sample>
      <Sample name="OrderApproveTimeline: the booker can call whom he waits for">
        <OrderApproveTimeline
          CreateTime={time(-3)}
          BookingUser={{ BookerID: sessionState.account ?? '', BookerName: '陈思远' }}
          CusApproveRoutings={[
            [
              approver(1, '欧阳文静', { StatusID: LevelStatus.Decided, IsPass: true, OperationDate: time(-1) }),
              approver(1, '林志强', { StatusID: LevelStatus.Decided, OperationDate: time(-2) }),
            ],
            [approver(2, '周敏', {})],
          ]}
        />
      </Sample>
      <Sample name="RequestNotes: orders that wait for whoever is signed in" bare>
        <PagedListView
          cards
          list={waiting}
          renderRow={(item) => <RequestNotes type="order" item={item} orders={item.ProductSalesOrders} />}
        />
      </Sample>
    </>
  )
}
