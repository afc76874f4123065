import { type Order, travellerOf } from '~/services/afterSales/orderRecord'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { momentOf } from '~/services/core/values/dates'
import { idOf, sameId } from '~/services/core/values/ids'
import { firstOfEach } from '~/services/core/values/lists'
import { onHotelHost } from '~/services/hotels/hotelPictures'
import type { HotelDetail } from '~/services/methods/hotels'
import type { HotelRoom, HotelRoomFee } from '~/services/methods/orderSections'

interface BookedRoom extends HotelRoomFee {
  /** What the hotel says about rooms of this type. */
  RoomInfo?: NonNullable<HotelDetail['HBHotelRooms']>[number]
  /** The mobile number of the room's first guest. */
  ContactMobile?: string
}

/** A hotel product order. */
export interface BookedStay extends HotelRoom {
  HotelRoomFee: BookedRoom[]
  HotelDayFee?: Order['HotelDayFee'][number]
  HotelImg?: string
}

/** The stays of an order. The hotel's own record, which adds to them, may come later or never. */
export function setHotelInfo(order: Order, hotel?: HotelDetail): BookedStay[] {
  // The backend lists the last room first, and a room once for each night.
  const rooms = firstOfEach(order.HotelRoomFee, ({ HotelDetailID }) => idOf(HotelDetailID))
    .reverse()
    .map((room): BookedRoom => {
      const guest = order.HotelPassenger.find(({ HotelDetailID }) => sameId(HotelDetailID, room.HotelDetailID))
      return {
        ...room,
        RoomInfo: hotel?.HBHotelRooms?.findLast(({ Name }) => Name === room.RoomTypeName),
        ContactMobile: guest && travellerOf(order, guest.PassengerInfoID).ContactMobile,
      }
    })
  return order.HotelRoom.map((stay) => ({
    ...stay,
    HotelRoomFee: rooms.filter(({ PSOID }) => sameId(PSOID, stay.PSOID)),
    HotelDayFee: order.HotelDayFee.findLast(({ PSOID }) => sameId(PSOID, stay.PSOID)),
    HotelImg: hotel?.LogoImage && onHotelHost(hotel.LogoImage),
  }))
}

const DAY = 86_400_000

/** Whether the guest can check out early: they have stayed a day and have not left yet. */
export const canCheckOut = ({ OrderRise, HotelRoom: [stay] }: Order, now = Date.now()): boolean =>
  OrderRise.CustomerDocStatusID === OrderStatus.Ticketed &&
  now > momentOf(stay?.CheckInDate) + DAY &&
  now < momentOf(stay?.CheckOutDate)
