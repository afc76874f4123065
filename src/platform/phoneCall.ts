/** Offers a call in the device's dialler. Numbers come from people: whatever a dialler would read as more than a number goes. */
export function makePhoneCall(number: string | number): void {
  const digits = String(number).replace(/[^\d+]/g, '')
  if (digits) location.assign(`tel:${digits}`)
}
