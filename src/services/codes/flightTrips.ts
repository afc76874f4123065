/** `tripType` of a flight search. */
export const TripType = { OneWay: 0, Return: 1, MultiCity: 2 } as const

/** `ticketType`: international as soon as one city lies abroad. */
export const TicketType = { Domestic: 0, International: 1 } as const
