import { useEffect, useState } from 'react'
import { afterDrawing } from '~/platform/afterDrawing'

/** False until the component has been on the screen once: a sheet slides in before its heavy content is drawn. */
export function useDrawn(): boolean {
  const [isDrawn, setDrawn] = useState(false)
  useEffect(() => afterDrawing(() => setDrawn(true)), [])
  return isDrawn
}
