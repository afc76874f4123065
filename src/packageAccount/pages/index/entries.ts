/*
 * Holds the shortcuts, figures and rows of the account page as data, so that the page only has to
 * draw them. The three constant tables are the same for everyone, while entryTabs builds its cards
 * from the user's permissions, approval type and department codes.
 */
import type { PageUrl } from '~/platform/navigation'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { OLDER_APPLICATIONS } from '~/services/codes/accounts'
import { hasPermission } from '~/services/core/session/permissions'
import type { AccountRecord } from '~/services/methods/account'
import { depPowerCode } from '~/services/orders/depPowerCode'

interface Entry {
  title: string
  /** The row is shown unless this is false. */
  isShow?: boolean
  onClick: () => void
}

/**
 * Returns a handler instead of navigating, which lets the constant tables be built when the module
 * loads.
 */
const opens = (url: PageUrl) => () => navigateTo({ url })

/**
 * The parameters are read by the target pages: `tabIndex=1` opens the approval page on the tab of
 * documents waiting for this user.
 */
export const orderTabs = [
  { title: '全部订单', icon: 'all-orders', onClick: opens('/packageAccount/pages/myOrder/myOrder?orderType=0') },
  { title: '待审批', icon: 'orders-in-approval', onClick: opens('/packageAccount/pages/myOrder/myOrder?orderType=2') },
  { title: '待付款', icon: 'pending-payment', onClick: opens('/packageAccount/pages/myOrder/myOrder?orderType=3') },
  {
    title: '待我审批',
    icon: 'waiting-for-me',
    onClick: opens('/packageAccount/pages/approvalOrder2/approvalOrder2?tabIndex=1'),
  },
] as const

/**
 * Each `field` is looked up on the company balances, so it must match a property name there.
 */
export const MoneyTabs = [
  { title: '可用预存金额', icon: 'deposit', field: 'depositAmount' },
  { title: '可用授信金额', icon: 'pending-payment', field: 'creditAmount' },
] as const

/**
 * `kind` selects the count on the account page, and `type` tells the coupon page which coupons to
 * show. The two must agree: cash goes with 1.
 */
export const cardTabs = [
  { title: '我的现金券', kind: 'cash', onClick: opens('/packageAccount/pages/coupon/index?type=1') },
  { title: '我的优惠券', kind: 'discount', onClick: opens('/packageAccount/pages/coupon/index?type=2') },
] as const

/** The rows that this user gets, card by card. */
export function entryTabs(user: AccountRecord, openSettlement: () => void): Entry[][] {
  const depCodes = depPowerCode(user)
  // Without department codes both company rows are hidden, and their card goes with them.
  const isCompany = depCodes !== ''
  // The order of the groups is the order of the cards. Titles serve as React keys, so they must be
  // unique within a card, and so must the first titles across cards.
  const groups: Entry[][] = [
    [
      { title: '开票管理', onClick: opens('/packageAccount/pages/invoiceList/index') },
      {
        title: '出差申请单列表',
        isShow: hasPermission(user.Permission?.DataAccessPermissions, 'BusinessTripOrder_Select') !== undefined,
        onClick: opens('/packageAccount/pages/requestNoteList/index'),
      },
      { title: '服务单', onClick: opens('/packageAccount/pages/serviceList/index') },
      { title: '我的行程', onClick: opens('/packageAccount/pages/itineraryOrder/index') },
      {
        title: '出差申请审批单',
        isShow: user.CompanyApproveTypeID === OLDER_APPLICATIONS,
        onClick: opens('/packageAccount/pages/travelList/index'),
      },
    ],
    [
      {
        title: '公司订单',
        isShow: isCompany,
        onClick: opens(pageUrl('/packageAccount/pages/companyOrder/index', { depCodes })),
      },
      {
        title: '公司行程',
        isShow: isCompany,
        onClick: opens(pageUrl('/packageAccount/pages/companyItineraryOrder/index', { depCodes })),
      },
    ],
    [{ title: '申请公司月结', onClick: openSettlement }],
    [
      { title: '服务协议', onClick: opens('/pages/login/xieyi?type=1') },
      { title: '隐私政策', onClick: opens('/pages/login/xieyi?type=2') },
    ],
    [{ title: '关于Sorvik差旅', onClick: opens('/packageAccount/pages/aboutSVK/index') }],
  ]
  // Rows without `isShow` stay, as only an explicit false removes one. Groups left empty are
  // dropped afterwards: for a user without department codes, five groups become four cards.
  return groups.map((rows) => rows.filter(({ isShow }) => isShow !== false)).filter((rows) => rows.length > 0)
}
