/** Hotels: search, rooms and rates. */
export interface HotelMethods {}
