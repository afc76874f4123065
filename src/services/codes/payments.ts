/** `PaymentMethodID`: when an order is paid. */
export const PaymentMethod = { Now: 1, OnAccount: 3, Monthly: 5 } as const

/** `SettlementTypeID`: from which account an order is paid. With the method it makes the payment pair of the order. */
export const SettlementType = { Unchosen: 2, CashAccount: 8, Authorised: 9, Ordinary: 11, DigitalYuan: 12 } as const

/** `AccountTypeID` of a company's money: paid in advance, or lent. */
export const AccountType = { Cash: 1, Credit: 2 } as const
