/** `DocNatureID`: the kind of an invoice. */
export const InvoiceKind = { Paper: 3, Electronic: 5, Special: 6 } as const

/** `HeadlineTypeID` of an application, `InvoiceTypeID` of a saved title: to whom an invoice is made out. */
export const TitleKind = { Personal: 1, Company: 2 } as const

/** `DocStatusID` of an invoice whose files are there. */
export const INVOICE_ISSUED = 47
