import { toFixed } from '~/services/core/values/money'

/** A number with its thousands set apart: "12,500.46". An empty one reads "0.00". */
export function number(value: number | string | undefined, decimals = 0, separator = ','): string {
  if (!value) return '0.00'
  const text = toFixed(Number(String(value).replaceAll(',', '')), Number.isFinite(decimals) ? Math.abs(decimals) : 0)
  return text.replace(/^-?\d+/, (whole) => whole.replace(/\B(?=(\d{3})+$)/g, separator))
}

/** A picture of the image host in a smaller size. */
export const getImageThum = (address: string, width: number, height: number): string =>
  `${address}!/both/${width}x${height}`
