/** Changes, refunds, invoices and service tickets. */
export interface AfterSalesMethods {}
