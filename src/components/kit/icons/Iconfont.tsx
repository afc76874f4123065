import type { CSSProperties } from 'react'
import { classes } from '~/components/kit/classes'
import { units } from '~/platform/units'
import styles from './Iconfont.module.css'
import { iconNames } from './iconNames'

/** A name of the icon table, or the code point of its glyph such as "0xe6bc". */
export type IconSource = keyof typeof iconNames | `0x${string}`

export interface IconProps {
  icon?: IconSource
  /** In half design units: 20 draws 40 units. Without it the icon is as large as the text around it. */
  size?: number
  /** Without it the icon has the colour of its text. */
  color?: string
  className?: string
  style?: CSSProperties
}

/** One glyph of the icon font, silent to a screen reader. An icon that can be tapped is an `IconButton`. */
export function Iconfont({ icon = 'arrow-right', size, color, className, style }: IconProps) {
  const code = icon in iconNames ? iconNames[icon as keyof typeof iconNames] : Number(icon)
  return (
    <span
      aria-hidden="true"
      className={classes(styles.icon, className)}
      style={{ color, fontSize: size ? `calc(${units(size * 2)} * var(--type-size, 1))` : undefined, ...style }}
    >
      {code > 0 && String.fromCodePoint(code)}
    </span>
  )
}
