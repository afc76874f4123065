import { lazyPopup } from '~/components/kit/popups/lazyPopup'

export const SEARCH_HINT = '关键字/目的地/主题/产品类型'

/** Searches the catalogue on a screen of its own; drawn while it is open. */
export const SearchPop = lazyPopup('搜索', () => import('./SearchScreen'))
