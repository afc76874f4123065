/** What is left of a typed amount: digits and one point, without needless zeros before them. */
export function cleanAmount(text: string): string {
  const [whole = '', ...decimals] = text
    .replace(/[^\d.]/g, '')
    .replace(/^\.+/, '')
    .split('.')
  return whole.replace(/^0+(?=\d)/, '') + (decimals.length > 0 ? `.${decimals.join('')}` : '')
}
