/** Cities, airports, stations, countries and what is written about them. */
export interface PlaceMethods {}
