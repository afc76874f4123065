/** Sales orders: made, listed, read, paid. */
export interface OrderMethods {}
