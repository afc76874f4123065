/** Flights: search, fares, rules, seats and extras. */
export interface FlightMethods {}
