import { accounts, password, securityCode } from './host/accounts'

/** What the terminal says once everything is served. */
export function welcome(addresses: string[]): void {
  const rows = [
    ...addresses.map((address, place) => `${place ? '            ' : '  Phone     '}${address}/`),
    '',
    `  Accounts  password ${password}, SMS code ${securityCode}`,
    ...accounts.map(([phone, who]) => `            ${phone}  ${who}`),
  ]
  console.log(`\n${rows.join('\n')}\n`)
}
