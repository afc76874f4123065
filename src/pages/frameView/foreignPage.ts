/** The address of a web page of others; nothing for whatever else a link may name, which could run as the app itself. */
export function foreignPage(url = ''): string | undefined {
  try {
    const { protocol, origin, href } = new URL(url)
    return /^https?:$/.test(protocol) && origin !== location.origin ? href : undefined
  } catch {
    return undefined
  }
}
