/** `PSOTypeID`: why a product order was made. */
export const OrderKind = { First: 1, Change: 2, Refund: 4, Added: 6 } as const

/** `BusinessModeID` of a train ticket that the system keeps trying for. */
export const BusinessMode = { Grabbing: 5 } as const

/** `SaleModeID`: how a tour was sold. The catalogue counts otherwise. */
export const SaleMode = { Ordinary: 1, FlashSale: 2, GroupBuy: 3, Presale: 4 } as const

/** `sta`: what the holder of a ticket asks for. */
export const AfterSalesKind = { Change: 1, Refund: 2, Keep: 3 } as const

/** `FlightTypeID`: every flight of a connection is marked as one. */
export const FlightRoute = { Direct: 1, Connecting: 2 } as const
