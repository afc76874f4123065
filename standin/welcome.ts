/*
 * Prints the served addresses to the terminal, followed by the backend's address or, without one,
 * by the demo accounts.
 */
import { accounts, password, securityCode } from './host/accounts'

const demoAccounts = [
  `  Accounts  password ${password}, SMS code ${securityCode}`,
  ...accounts.map(([phone, who]) => `            ${phone}  ${who}`),
]

/** What the terminal says once everything is served. */
export function welcome(addresses: string[], backendUrl?: string): void {
  // Only the first address (place 0) carries the label; later ones get twelve spaces, the width of
  // that label.
  const rows = [
    ...addresses.map((address, place) => `${place ? '            ' : '  Phone     '}${address}/`),
    ...(process.env.HOST ? [] : ['            for a real phone on the same network: HOST=0.0.0.0 npm start']),
    '',
    ...(backendUrl ? [`  Backend   ${backendUrl}`] : demoAccounts),
  ]
  console.log(`\n${rows.join('\n')}\n`)
}
