/*
 * Assembles the app's configuration out of the route table, once, when the module loads. Paths
 * come from `routes`; the sub-packages are cut from those same paths by root folder, and each
 * route entry is merged with the page settings kept here. A page added to the table therefore
 * turns up in the result by itself, while `plain`, `special` and `roots` are matched by exact text
 * and have to follow when a path is renamed.
 */
import { type RouteEntry, routes } from '~/services/core/routes'

/** What a page asks of the frame around it. */
export interface PageConfig {
  /** "custom" where the page draws its title bar itself. */
  navigationStyle?: 'custom' | 'default'
  disableScroll?: boolean
  enableShareAppMessage?: boolean
  enableShareTimeline?: boolean
  usingComponents?: Record<string, string>
}

/**
 * Pages named here get no `navigationStyle` from `configured`; a route missing from the list gets
 * "custom".
 */
const plain = [
  'pages/forgetPassword/index',
  'pages/webview/chat/index',
  'pages/webview/aiagent/index',
  'pages/webview/aiagent/register',
  'pages/webview/aiagent/hotel-checkout',
  'pages/template/index',
  'packageAccount/pages/travel/index',
  'packageAccount/pages/SafeAccount/accountApply/index',
  'packageAccount/pages/transition/index',
  'packageTravelProduct/pages/joinTeam/joinTeam',
  'packageTravelProduct/pages/shareTeam/shareTeam',
  'packageCar/pages/delReason/index',
  'packageCar/pages/citySearch/index',
  'packageCar/pages/Place/index',
  'packageCar/pages/payCenter/index',
  'packageCar/pages/paySuccess/index',
  'packageCar/pages/callCar/index',
  'moduleTrain/pages/train/train-list/train-list',
  'packageRegiste/pages/registeredScaning/index',
  'packageRegiste/pages/enterpriseQes/index',
  'packageRegiste/pages/feedback/index',
  'packageRegiste/pages/invite/index',
]
const shared = { enableShareAppMessage: true, enableShareTimeline: true }
const special: Record<string, PageConfig> = {
  'pages/login/index': { ...shared, usingComponents: { 't-captcha': 'plugin://captcha/t-captcha' } },
  'pages/QELindex/QELindex': { ...shared, disableScroll: true },
  'pages/frameView/frameView': { navigationStyle: 'default' },
  'packageAccount/pages/index/index': { disableScroll: true },
  'packageRegiste/pages/enterpriseQes/index': shared,
}

/**
 * Later spreads win: `pages/frameView/frameView` is not in `plain`, so it first gets "custom" and
 * then "default" from `special`. Spreading `false` or `undefined` adds nothing.
 */
const configured = (route: RouteEntry): RouteEntry & PageConfig => ({
  ...route,
  ...(!plain.includes(route.path) && { navigationStyle: 'custom' }),
  ...special[route.path],
})

// Some roots are written with a closing "/".
const roots = [
  'packageA',
  'packageHotel',
  'packageAccount',
  'pages/flights/',
  'packageTravelProduct/',
  'packageCar',
  'moduleTrain/',
  'packageRegiste/',
  'packageAboutQel/',
  'packageItinerary/',
  'packageMessage/',
]
const pages = routes.map(({ path }) => path)
const below = (root: string): string[] => {
  // Ends the root in exactly one slash, so that `packageA` does not also collect the pages of
  // `packageAccount`.
  const folder = root.replace(/\/?$/, '/')
  // Paths become relative to their root: `packageCar/pages/Place/index` is listed as
  // `pages/Place/index`.
  return pages.filter((path) => path.startsWith(folder)).map((path) => path.slice(folder.length))
}

/** The whole app as a mini-program platform reads it. A web view needs the addresses alone, so that no page loads this. */
export const AppConfig = {
  router: {},
  pages,
  subPackages: roots.map((root) => ({ root, pages: below(root) })),
  permission: { 'scope.userLocation': { desc: '你的位置信息将用于小程序位置接口的效果展示' } },
  requiredPrivateInfos: ['getLocation'],
  plugins: { captcha: { version: '2.1.1', provider: 'wx1fe8d9a3cb067a75' } },
  window: {
    backgroundTextStyle: 'light',
    navigationBarBackgroundColor: '#fff',
    navigationBarTitleText: 'WeChat',
    navigationBarTextStyle: 'black',
  },
  routes: routes.map(configured),
}
