/*
 * Turns a booked hotel stay into finished texts for display. `stayTexts` reads the stay and its
 * room entries and has small helpers word the dates and the breakfast; it keeps no state. Missing
 * details are left out or get a fallback text.
 */
import type { BookedStay } from '~/services/afterSales/order/hotelView'
import { OrderStatus } from '~/services/codes/OrderStatus'
import { formatTime, monthAndDay, timeOfDay } from '~/services/core/values/dates'
import { sumOfNumbers } from '~/services/core/values/lists'
import { weekdayOf } from '~/services/core/values/weekdays'

/**
 * A status that is not listed gives an undefined tag.
 */
const tags: Partial<Record<number, string>> = {
  [OrderStatus.Ticketed]: '原始单',
  [OrderStatus.Refunded]: '退票单',
  [OrderStatus.Refunding]: '退票中',
  [OrderStatus.RefundOrChangeRequested]: '退票中',
}

/** Day and hour in words. Midnight means that the hotel names no hour. */
function dayAndHour(time: string): string {
  // If no day comes out, the empty result is returned as it is, without weekday or hour.
  const day = monthAndDay(time)
  return day && `${day} ${weekdayOf(time)} ${timeOfDay(time).replace('00:00', ' ')}`
}

export const breakfastOf = (count: number | undefined): string => (count && count > 0 ? `含${count}份早餐` : '不含早餐')

/** A stay in words. */
export function stayTexts(stay: BookedStay) {
  const { HotelRoomFee: rooms } = stay
  const [first] = rooms
  const { BedType, Area, IsNoSmoking } = first?.RoomInfo ?? {}
  // The number of rooms is the highest RoomNr, not the number of entries: entries numbered 1, 1
  // and 2 make 2 rooms. A missing or zero number counts as 1, and without entries the result is
  // still 1.
  const count = Math.max(1, ...rooms.map(({ RoomNr }) => RoomNr || 1))
  const adults = sumOfNumbers(rooms.map(({ ADTQty }) => ADTQty))
  const children = sumOfNumbers(rooms.map(({ CHDQty }) => CHDQty))
  const arrival = formatTime(stay.ArriveInDate, 'MM月DD日 HH:mm')
  // Phones are split at slashes and commas, trimmed and listed once: "123/456, 123" gives 123 and
  // 456, and empty pieces disappear.
  return {
    tag: tags[stay.CustomerDocStatusID],
    intro: stay.Intro?.replace(/&lt;br&gt;|<br>/g, '\n') || '暂无酒店信息',
    phones: [...new Set((stay.HotelTel ?? '').split(/[/,]/).flatMap((phone) => phone.trim() || []))],
    checkIn: `${dayAndHour(stay.CheckInDate)}入住`,
    checkOut: `${dayAndHour(stay.CheckOutDate)}离店`,
    room: `${stay.HotelDayFee?.RoomTypeName ?? ''} ${count}间/${adults}成人${children > 0 ? `，${children}儿童` : ''}`,
    facts: [BedType, breakfastOf(first?.BreakfastQty), Area && `${Area}㎡`, IsNoSmoking && '禁烟', first?.IsWindow]
      .filter(Boolean)
      .join(' | '),
    arrival: arrival && `${arrival}之前，如需提前到店请联系商家(不影响酒店留房)`,
  }
}
