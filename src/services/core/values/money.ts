import Decimal from 'decimal.js-light'

type Amount = number | string

/** Stands on the screen for an amount that the backend has left out. Sums refuse one: it is never taken for 0. */
export const NO_AMOUNT = '--'

/** An amount as it was given, for a text. */
export const amountText = (amount: Amount | null | undefined): string =>
  amount === null || amount === undefined || /NaN|Infinity/.test(String(amount)) ? NO_AMOUNT : String(amount)

/** "￥680" */
export const yuan = (amount: Amount | null | undefined): string => `￥${amountText(amount)}`

/** Exact sum of amounts in yuan: 0.1 and 0.2 make 0.3. */
export const sum = (amounts: Iterable<Amount>): number =>
  [...amounts].reduce<Decimal>((total, amount) => total.plus(amount), new Decimal(0)).toNumber()

/** The first amount less all the others. */
export const subtract = ([first = 0, ...others]: Amount[]): number => new Decimal(first).minus(sum(others)).toNumber()

export const multiply = (amount: Amount, factor: Amount): number => new Decimal(amount).times(factor).toNumber()

export const divide = (amount: Amount, divisor: Amount): number => new Decimal(amount).dividedBy(divisor).toNumber()

/** To the cent; half a cent goes up. */
export const roundToCent = (amount: number): number => Number(toFixed(amount, 2))

/** The app's one way to write a number with a fixed count of decimals: halves go up, also 1.005, which is less in binary. */
export function toFixed(value: number, decimals = 0): string {
  if (decimals < 0 || decimals > 20) throw new RangeError('toFixed() digits argument must be between 0 and 20')
  if (!Number.isFinite(value)) return NO_AMOUNT
  if (Math.abs(value) >= 1e21) return String(value)
  if (decimals === 0) return String(Math.floor(value + 0.5) + 0)
  return new Decimal(value).toFixed(decimals, Decimal.ROUND_HALF_UP)
}
