/**
 * What the order system writes into something new, beside its `OrderStatus`. These statuses count by tables of their own:
 * 14 is not "cancelled" here.
 */
export const FirstStatus = { Order: 9, RawOrder: 3, RawTourOrder: 13, Product: 14, Operation: 4 } as const
