import { type PageUrl, pageUrl, type Query } from '~/platform/navigation'

/** The address of an order's detail page. */
export const orderPage = (
  { SOShortNr, BookerID }: { SOShortNr?: string | null; BookerID?: string | null },
  more?: Query,
): PageUrl =>
  pageUrl('/packageAccount/pages/orderDetail/orderDetail', { orderID: SOShortNr, bookID: BookerID, ...more })
