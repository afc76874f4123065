const MINUTE = 60_000

/** Local times of airports are only compared with each other: any zone will do. */
const read = (time: string) => Date.parse(`${time.slice(0, 10)}T${time.slice(11, 19)}Z`)

/** How long somebody waits between two flights, such as "25h5m"; nothing where a time cannot be read. */
export function stayBetween(arrival: string, departure: string): string {
  const minutes = (read(departure) - read(arrival)) / MINUTE
  return Number.isNaN(minutes) ? '' : `${Math.floor(minutes / 60)}h${minutes % 60}m`
}
