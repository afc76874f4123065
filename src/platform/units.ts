/** Design units (750 across the screen) as a CSS length, for inline styles; style sheets are turned by the build. */
export const units = (count: number): string => `${count / 46.875}rem`

/** The pixels of a rem, as `tokens.css` has them: the system's type size changes what the root says of itself. */
export const remSize = (): number => Math.min(40, Math.max(20, innerWidth / 16))

/** Design units as pixels of this screen, for code that measures or scrolls. */
export const pixels = (count: number): number => (count / 46.875) * remSize()
