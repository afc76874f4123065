/** Cleans a typed amount: only digits and one point stay, without needless zeros before them. */
export function cleanAmount(text: string): string {
  const [whole = '', ...decimals] = text
    .replace(/[^\d.]/g, '')
    .replace(/^\.+/, '')
    .split('.')
  return whole.replace(/^0+(?=\d)/, '') + (decimals.length > 0 ? `.${decimals.join('')}` : '')
}
