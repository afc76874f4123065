/** The part of a travel policy that is put into words. */
export const PolicyProduct = { DomesticFlight: 0, InternationalFlight: 1, Hotel: 2, Train: 3 } as const

/** `TimeType` of the hours in which a policy allows rides. */
export const RideHours = { Weekday: 1, Weekend: 2, Custom: 3 } as const
