/** Amounts travel in yuan; a missing or unreadable one is nothing. */
export const fen = (yuan: number | string | null | undefined): Fen => Math.round(Number(yuan || 0) * 100) || 0
export const yuan = (amount: Fen): number => amount / 100

/** Amounts are kept in fen and sent in yuan. */
export type Fen = number
