export const SECOND = 1000
export const MINUTE = 60 * SECOND
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR
const CHINA = 8 * HOUR

/** Real time plus an offset that tests set. */
export class Clock {
  offset = 0

  now(): number {
    return Date.now() + this.offset
  }

  set(time: number): void {
    this.offset = time - Date.now()
  }
}

/** A time as the backend writes it, "YYYY-MM-DD HH:mm:ss" in China, whatever the machine's zone. */
export const chinaTime = (time: number): string => isoTime(time).replace('T', ' ')
export const chinaDay = (time: number): string => isoTime(time).slice(0, 10)
/** The form of lists, "YYYY-MM-DDTHH:mm:ss". */
export const isoTime = (time: number): string => new Date(time + CHINA).toISOString().slice(0, 19)

/** Reads a posted time or day; one without a zone is China's. Not a number where it is none. */
export function readTime(text: string | null | undefined): number {
  const [, day, hours = '00:00:00', zone = '+08:00'] =
    /^(\d{4}-\d{2}-\d{2})(?:[T ](\d{2}:\d{2}(?::\d{2})?)(?:\.\d+)?)?(Z|[+-]\d{2}:?\d{2})?$/.exec(text?.trim() ?? '') ??
    []
  return day ? Date.parse(`${day}T${hours}${zone}`) : Number.NaN
}

/** Midnight in China of the day that lies `days` after the given time. */
export const dayStart = (time: number, days = 0): number => Math.floor((time + CHINA) / DAY) * DAY - CHINA + days * DAY

/** Milliseconds since 1970; sent as China time, of flights by the clock of each airport. */
export type Time = number
