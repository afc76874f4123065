import type { PageUrl } from '~/platform/navigation'

/** One page of the app: the address by which host and shared links open it, and what the router sets for it. */
export interface RouteEntry {
  /** Without the leading "/". */
  path: string
  /** Becomes the document's title; a page without one leaves the title as it is. */
  navigationBarTitleText: string
  enablePullDownRefresh: boolean
}

type Row = readonly [path: string, title: string, enablePullDownRefresh?: true]

// The list is an interface: the native host and links that people have shared open pages by these addresses.
const pages = [
  ['pages/login/index', '登录'],
  ['pages/forgetPassword/index', '忘记密码'],
  ['pages/QELindex/QELindex', '首页'],
  ['pages/order/list/list', '订单列表'],
  ['pages/webview/chat/index', '客服'],
  ['pages/webview/aiagent/index', 'Tovi助手'],
  ['pages/webview/aiagent/register', 'Tovi助手'],
  ['pages/webview/aiagent/hotel-checkout', 'Tovi助手'],
  ['pages/order/orderSubmit/orderSubmit', '订单状态'],
  ['pages/frameView/frameView', '出入境及航司信息'],
  ['pages/template/index', 'Test'],
  ['pages/login/xieyi', '协议&政策'],
  ['packageA/pages/business/edit/edit', '编辑出差申请'],
  ['packageA/pages/business/trip/trip', '编辑出差申请'],
  ['packageA/pages/business/settings/settings', '编辑出差申请'],
  ['packageA/pages/business/detail/detail', '查看出差申请'],
  ['packageA/pages/selectTrip/index', '选择行程'],
  ['packageA/pages/approve/approve', '出差申请待我审批单'],
  ['packageHotel/pages/hotel/index/index', '酒店'],
  ['packageHotel/pages/hotel/list/index', '酒店列表'],
  ['packageHotel/pages/hotel/detail/index', '酒店详情'],
  ['packageHotel/pages/hotel/booking/index', '填写资料'],
  ['packageHotel/components/map/index', '详情'],
  ['packageAccount/pages/index/index', '我的'],
  ['packageAccount/pages/myOrder/myOrder', '我的订单'],
  ['packageAccount/pages/myAccount/index', '我的账号'],
  ['packageAccount/pages/editMyAccountInfo/edit', '航司常用卡'],
  ['packageAccount/pages/proofInfo/index', '证件信息'],
  ['packageAccount/pages/updataProofInfo/updataProofInfo', '证件信息'],
  ['packageAccount/pages/tripPolicy/tripPolicy', '差旅政策'],
  ['packageAccount/pages/airCompanyCade/airCompanyCade', '航司常用卡'],
  ['packageAccount/pages/addAirCade/addAirCade', '修改航空公司卡信息'],
  ['packageAccount/pages/approvalRule/approvalRule', '审批规则'],
  ['packageAccount/pages/approvalOrder2/approvalOrder2', '我的审批'],
  ['packageAccount/pages/approvalDetail/index', '审批详情'],
  ['packageAccount/pages/itineraryOrder/index', '我的行程'],
  ['packageAccount/pages/myAdviser/myAdviser', '我的差旅顾问'],
  ['packageAccount/pages/orderDetail/orderDetail', '订单详情'],
  ['packageAccount/pages/companyOrder/index', '公司订单'],
  ['packageAccount/pages/companyItineraryOrder/index', '公司行程'],
  ['packageAccount/pages/travelDetail/index', '申请详情'],
  ['packageAccount/pages/coupon/index', '我的现金券'],
  ['packageAccount/pages/aboutSVK/index', '关于我们'],
  ['packageAccount/pages/introduceSVK/index', 'Veltran介绍'],
  ['packageAccount/pages/useGuide/index', '使用指南'],
  ['packageAccount/pages/feedback/index', '意见反馈'],
  ['packageAccount/pages/historyQuestion/index', '历史问题'],
  ['packageAccount/pages/questionDetail/index', '详情'],
  ['packageAccount/pages/advice/index', '吐槽建议'],
  ['packageAccount/pages/travel/index', '出差申请'],
  ['packageAccount/pages/travelList/index', '出差申请'],
  ['packageAccount/pages/travelDetail2/index', '申请详情'],
  ['packageAccount/pages/requestNoteList/index', '出差申请单列表'],
  ['packageAccount/pages/requestNoteListNew/index', '出差申请单列表'],
  ['packageAccount/pages/approveNoteList/index', '出差申请待我审批单'],
  ['packageAccount/pages/SafeAccount/accountApply/index', 'Veltran账号申请'],
  ['packageAccount/pages/SafeAccount/accountSafe/index', '账号安全'],
  ['packageAccount/pages/SafeAccount/bindEmail/index', '绑定邮箱'],
  ['packageAccount/pages/SafeAccount/bindPhone/index', '绑定手机'],
  ['packageAccount/pages/SafeAccount/adultCode/index', '修改密码'],
  ['packageAccount/pages/transition/index', '自动登录'],
  ['packageAccount/pages/invoiceList/index', '申请开票'],
  ['packageAccount/pages/invoiceEdit/index', '申请开票'],
  ['packageAccount/pages/invoiceDetail/index', '发票详情'],
  ['packageAccount/pages/invoiceHistory/index', '申请开票'],
  ['packageAccount/pages/serviceList/index', '服务单'],
  ['packageAccount/pages/serviceList/edit', '创建服务单'],
  ['packageAccount/pages/serviceList/detail', '服务单详情'],
  ['packageAccount/pages/BDUYinsi/index', '隐私政策'],
  ['pages/flights/index/index', '机票'],
  ['pages/flights/domestic/domestic', '国内机票列表'],
  ['pages/flights/domestic/domesticList', '国内机票列表'],
  ['pages/flights/intl/intl', '国际机票列表'],
  ['pages/flights/selectedPrice/selectedPrice', '选择舱位'],
  ['pages/flights/selectedIntlPrice/selectedIntlPrice', '选择舱位'],
  ['pages/flights/booking/booking', '填写资料'],
  ['pages/flights/confirm/confirm', '确认资料页'],
  ['pages/flights/orderSubmit/orderSubmit', '订单状态'],
  ['packageTravelProduct/pages/index/index', '单项产品'], // the front page of the tours
  ['packageTravelProduct/pages/list/list', '单项产品'], // tours by category or search
  ['packageTravelProduct/pages/detail/detail', '单项产品'], // one tour, with its packages and days
  ['packageTravelProduct/pages/booking/booking', '单项产品'], // the form of its order
  ['packageTravelProduct/pages/orderSubmit/orderSubmit', '单项产品'], // how the order has ended
  ['packageTravelProduct/pages/bespeak/bespeak', '预约使用'],
  ['packageTravelProduct/pages/bebook/bebook', '预约确认'],
  ['packageTravelProduct/pages/joinTeam/joinTeam', ''], // a group that somebody is invited to
  ['packageTravelProduct/pages/shareTeam/shareTeam', ''], // inviting others to a group
  ['packageCar/pages/index/index', '叫车'],
  ['packageCar/pages/delReason/index', '取消原因'],
  ['packageCar/pages/citySearch/index', '选择城市'], // layout with sample content
  ['packageCar/pages/middle/index', '中间页面'],
  ['packageCar/pages/ingService/index', '打车进行中'],
  ['packageCar/pages/ingCar/index', '车辆抵达出发地进行中'],
  ['packageCar/pages/car/index', '用车'],
  ['packageCar/pages/Place/index', '选择城市'], // layout with sample content
  ['packageCar/pages/waitCar/index', '填写资料'],
  ['packageCar/pages/service/index', '选择城市'], // layout of the service page, with sample content
  ['packageCar/pages/delSuccess/index', '取消原因'],
  ['packageCar/pages/spendDetail/index', '选择城市'], // layout of a ride's fees, with sample content
  ['packageCar/pages/payCenter/index', '支付中心'],
  ['packageCar/pages/paySuccess/index', '支付完成'],
  ['packageCar/pages/callCar/index', '重新叫车'],
  ['moduleTrain/pages/train/loginCallback/loginCallback', '火车票登陆回调'],
  ['moduleTrain/pages/train/index/index', '火车票', true],
  ['moduleTrain/pages/train/ticket-issue/index', '火车票确认座位'],
  ['moduleTrain/pages/train/login/index/index', '火车票登录'],
  ['moduleTrain/pages/train/train-booking/train-booking', '火车票订票'],
  ['moduleTrain/pages/train/train-comfirm/train-comfirm', '火车票确认资料'],
  ['moduleTrain/pages/train/train-list/train-list', '火车票列表'],
  ['moduleTrain/pages/train/train-detail/train-detail', '火车票详情'],
  ['moduleTrain/pages/train/train-transferDetail/train-transferDetail', '火车票详情'],
  ['moduleTrain/pages/train/success/success', '订单状态'],
  ['moduleTrain/pages/train/train-view/train-view', '火车票外链视图'],
  ['packageRegiste/pages/registered/index', '新企业体验注册'],
  ['packageRegiste/pages/registeredScaning/index', '扫描名片'],
  ['packageRegiste/pages/enterpriseQes/index', '问卷'],
  ['packageRegiste/pages/feedback/index', '提交成功'],
  ['packageRegiste/pages/registeredConvert/index', '新企业体验注册'],
  ['packageRegiste/pages/invite/index', '快速注册'],
  ['packageAboutQel/pages/aboutQel/index', '关于Veltran'],
  ['packageItinerary/pages/itinerary/itinerary', 'Quillop行程单'],
  ['packageMessage/pages/index/index', '消息中心'],
] as const satisfies readonly Row[]

declare module '~/platform/navigation' {
  interface Pages extends Record<`/${(typeof pages)[number][0]}`, true> {}
}

export const routes: RouteEntry[] = pages.map(([path, title, pull]: Row) => ({
  path,
  navigationBarTitleText: title,
  enablePullDownRefresh: pull ?? false,
}))

/** Also the page for an address that names none. */
export const loginPage = '/pages/login/index'
export const homePage = '/pages/QELindex/QELindex'

/** The entry of a page address, with or without leading "/" and query; nothing when it names no page. */
export function findRoute(url: string): RouteEntry | undefined {
  const path = url.replace(/^\//, '').split('?')[0]
  return routes.find((route) => route.path === path)
}

/** Whether an address from outside, with leading "/", opens a page. */
export const isPageUrl = (url: string): url is PageUrl => url.startsWith('/') && findRoute(url) !== undefined

/** The folder of a page below `src`: its address without a last part that is "index" or repeats the folder's name. */
export function pageFolder(path: string): string {
  const parts = path.split('/')
  const last = parts.at(-1)
  return last === 'index' || last === parts.at(-2) ? parts.slice(0, -1).join('/') : path
}
