/** Travel products. */
export interface TravelMethods {}
