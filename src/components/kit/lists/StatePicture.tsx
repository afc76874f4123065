import type { ReactNode } from 'react'
import styles from './NoData.module.css'

// A lens, a clock and a cut connection: what lies over the sheet tells why it is empty.
const marks: Record<'search' | 'timeout' | 'network', ReactNode> = {
  search: (
    <>
      <circle cx="146" cy="84" r="30" fill="#fff" />
      <path d="m168 106 20 20" strokeWidth="10" />
    </>
  ),
  timeout: (
    <>
      <circle cx="146" cy="88" r="30" fill="#fff" />
      <path d="M146 72v17l11 7" strokeWidth="7" />
    </>
  ),
  network: (
    <>
      <circle cx="146" cy="88" r="30" fill="#fff" />
      <path d="M133 84a20 20 0 0 1 26 0M139 93a10 10 0 0 1 14 0M146 101v0M131 103l30-30" strokeWidth="6" />
    </>
  ),
}

export type Picture = keyof typeof marks

/** Drawn here and not fetched: it is shown when the network fails. */
export function StatePicture({ picture }: { picture: Picture }) {
  return (
    <svg className={styles.picture} viewBox="0 0 200 156" aria-hidden="true">
      <ellipse cx="102" cy="136" rx="92" ry="12" fill="#97a2b0" fillOpacity="0.16" />
      <rect x="30" y="8" width="124" height="108" rx="16" fill="var(--well)" />
      <path d="M55 37h50M55 61h62M55 85h34" stroke="#fff" strokeWidth="10" strokeLinecap="round" />
      <g fill="none" stroke="#8fa0b6" strokeWidth="8" strokeLinecap="round" strokeLinejoin="round">
        {marks[picture]}
      </g>
    </svg>
  )
}
