/** Those parts of a line that are known, with `between` between them. */
export const joined = (between: string, ...parts: (string | number | false | null | undefined)[]): string =>
  parts.filter(Boolean).join(between)

/** Two digits at least: "05". */
export const formatNumber = (value: number | string): string => String(value).padStart(2, '0')
