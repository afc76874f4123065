/** Joins class names and leaves out those whose condition failed. */
export const classes = (...names: (string | 0 | 0n | false | null | undefined)[]): string =>
  names.filter(Boolean).join(' ')
