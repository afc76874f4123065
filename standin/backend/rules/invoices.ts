/*
 * Records an invoice in the world and links it with its order lines.
 */
import type { Line } from '../world/orders'
import type { Invoice, World } from '../world/World'

/** Asks for an invoice over some lines; each can have one. */
export function addInvoice(
  world: World,
  owner: string,
  lines: Line[],
  { files = 1, ...more }: Pick<Invoice, 'title' | 'nature' | 'amount'> & { files?: number },
): Invoice {
  const number = `DN${world.next('invoice', 41001)}`
  const invoice: Invoice = { ...more, number, owner, files, lines: lines.map((line) => line.number), made: world.now }
  world.invoices.set(number, invoice)
  // The invoice lists line numbers and each line names its invoice, so both have to be set
  // together.
  for (const line of lines) line.invoice = number
  return invoice
}
