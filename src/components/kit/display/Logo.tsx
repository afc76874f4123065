interface LogoProps {
  className?: string
}

/** The app's sign: a road from a red start. Drawn here, so that the first page waits for no picture. */
export const Logo = ({ className }: LogoProps) => (
  <svg viewBox="0 0 160 160" className={className} aria-hidden="true">
    <rect width="160" height="160" rx="40" fill="#162840" />
    <path
      d="M110 48H66a16 16 0 0 0 0 32h28a16 16 0 0 1 0 32H50"
      fill="none"
      stroke="#fff"
      stroke-width="12"
      stroke-linecap="round"
    />
    <circle cx="50" cy="112" r="11.5" fill="#fa5e5b" />
  </svg>
)
