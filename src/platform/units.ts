/** Design units (750 across the screen) as a CSS length, for inline styles; style sheets are turned by the build. */
export const units = (count: number): string => `${count / 46.875}rem`

/** Design units as pixels of this screen, for code that measures or scrolls. */
export const pixels = (count: number): number =>
  (count / 46.875) * Number.parseFloat(getComputedStyle(document.documentElement).fontSize)
