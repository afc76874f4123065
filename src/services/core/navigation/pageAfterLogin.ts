import type { PageUrl } from '~/platform/navigation'
import { redirectTo, reLaunch } from '~/platform/navigation'
import { homePage, isPageUrl } from '~/services/core/routes'
import { sessionState } from '~/services/core/session/sessionState'
import { orderPage } from './orderPage'

interface Wish {
  /** The page that has sent the user to sign in, as a link carries it: any text. */
  redirect_uri?: string
  /** An order to open. */
  orderID?: string
  bookID?: string
}

/** Where a sign-in leads: only to a page of ours. */
export function pageAfterLogin({ redirect_uri, orderID, bookID = '' }: Wish): PageUrl {
  if (redirect_uri) {
    const url = redirect_uri.replace(/^\/?#/, '').replace(/^(?!\/)/, '/')
    return isPageUrl(url) ? url : homePage
  }
  return orderID ? orderPage({ SOShortNr: orderID, BookerID: bookID }) : homePage
}

/**
 * Opens the first page after a sign-in. Views that another user has left open could still post in that user's name:
 * they close.
 */
export function openSignedIn(url: PageUrl, personBefore: string | undefined): void {
  if (personBefore && personBefore !== sessionState.person) reLaunch({ url })
  else redirectTo({ url })
}
