/*
 * Holds the entries of two menus and decides by the user's rights which are shown and which open.
 * Rights are asked for at each call, both when a list is made and when an entry is tapped. A
 * product may be shown and yet refuse to open, whereas a further entry without its right is left
 * out of the list.
 */
import type { ProductColour } from '~/components/kit/display/ProductMark'
import type { IconSource } from '~/components/kit/icons/Iconfont'
import type { PageUrl } from '~/platform/navigation'
import { navigateTo } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { hasRight, type PermissionKey } from '~/services/core/session/permissions'

interface Entry {
  text: string
  icon: IconSource
  link: PageUrl
  /** The entry is shown to users with one of these rights. */
  rights?: PermissionKey[]
}

interface Tile extends Entry {
  colour: ProductColour
}

/**
 * One right of the list is enough, and an entry without a list is open to everybody. An empty list
 * would close it to everybody.
 */
const isOpen = ({ rights }: Entry) => !rights || rights.some(hasRight)

/**
 * The tiles appear in this order. The colour car is also the mark by which mainNavData finds the
 * tile to hide, so another tile of that colour would be hidden by its rights too.
 */
const products: Tile[] = [
  {
    text: '机票',
    icon: 'product-flight',
    colour: 'flight',
    link: '/pages/flights/index/index',
    rights: ['ProductBooking_DomesticAir', 'ProductBooking_IntlAir'],
  },
  {
    text: '酒店',
    icon: 'product-hotel',
    colour: 'hotel',
    link: '/packageHotel/pages/hotel/index/index',
    rights: ['ProductBooking_Hotel'],
  },
  {
    text: '火车票',
    icon: 'product-train',
    colour: 'train',
    link: '/moduleTrain/pages/train/index/index',
    rights: ['ProductBooking_Train'],
  },
  {
    text: '用车',
    icon: 'product-car',
    colour: 'car',
    link: '/packageCar/pages/index/index',
    rights: ['ProductBooking_UseCar'],
  },
  {
    text: '订单',
    icon: 'product-orders',
    colour: 'papers',
    link: '/packageAccount/pages/myOrder/myOrder?orderType=0',
  },
  {
    text: '出差申请单',
    icon: 'product-applications',
    colour: 'papers',
    link: '/packageAccount/pages/requestNoteList/index?tabIndex=1',
  },
]

const approvals: Entry[] = [
  {
    text: '出差申请',
    icon: 'new-application',
    link: '/packageA/pages/business/edit/edit',
    rights: ['BusinessTripOrder_Add'],
  },
  {
    text: '审批',
    icon: 'orders-in-approval',
    link: '/packageAccount/pages/approvalOrder2/approvalOrder2?tabIndex=0',
  },
  {
    text: '待我审批',
    icon: 'waiting-for-me',
    link: '/packageAccount/pages/approvalOrder2/approvalOrder2?tabIndex=1',
  },
]

/** The tiles of the products. That for cars is shown only to users who may book them. */
export const mainNavData = (): Tile[] => products.filter((tile) => tile.colour !== 'car' || isOpen(tile))

/** The entries for applications and approvals; none for companies that have a system of their own for these. */
export const otherNavData = (): Entry[] => (hasRight('ProductBooking_JDApply') ? [] : approvals.filter(isOpen))

/**
 * A user without the right to book trains still sees 火车票; the tap then shows 您暂无预订火车票的权限！ for
 * three seconds and opens nothing.
 */
export function onNavClick(entry: Entry): void {
  if (isOpen(entry)) navigateTo({ url: entry.link })
  else showToast({ title: `您暂无预订${entry.text}的权限！`, duration: 3000 })
}
