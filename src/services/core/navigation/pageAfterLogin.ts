import { pageUrl } from '~/platform/navigation'
import { findRoute, homePage } from '~/services/core/routes'

interface Wish {
  /** The page that has sent the user to sign in, as a link carries it: any text. */
  redirect_uri?: string
  /** An order to open. */
  orderID?: string
  bookID?: string
}

/** Where a sign-in leads: only to a page of ours. */
export function pageAfterLogin({ redirect_uri, orderID, bookID = '' }: Wish): string {
  if (redirect_uri) {
    const url = redirect_uri.replace(/^\/?#/, '').replace(/^(?!\/)/, '/')
    return findRoute(url) ? url : homePage
  }
  return orderID ? pageUrl('/packageAccount/pages/orderDetail/orderDetail', { orderID, bookID }) : homePage
}
