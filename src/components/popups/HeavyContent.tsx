import { type ReactNode, Suspense, useEffect, useState } from 'react'

interface HeavyContentProps {
  /** While the content's code is fetched. */
  fallback?: ReactNode
  children: ReactNode
}

/** Content of a popup that takes longer to draw than a frame: the popup itself stands there a frame before. */
export function HeavyContent({ fallback = null, children }: HeavyContentProps) {
  const [isOpen, setOpen] = useState(false)
  // Effects run once the popup has been painted.
  useEffect(() => setOpen(true), [])
  return isOpen && <Suspense fallback={fallback}>{children}</Suspense>
}
