import { useEffect, useState } from 'react'

/** No at a component's first drawing, then yes: what lies out of sight or takes long comes a frame later. */
export function useDrawn(): boolean {
  const [isDrawn, setDrawn] = useState(false)
  useEffect(() => setDrawn(true), [])
  return isDrawn
}
