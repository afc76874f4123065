import { type CSSProperties, createPortal, type ReactNode, useLayoutEffect, useRef } from 'react'
import { classes } from '~/components/kit/classes'
import { openLayer } from '~/platform/layers'
import styles from './Layer.module.css'

interface LayerProps {
  /** Escape and the host's back key. */
  onDismiss?: () => void
  /** A tap beside what the layer holds. */
  onTapBeside?: () => void
  /** A hidden layer keeps what it holds. */
  visible?: boolean
  /** Dims the page. */
  dim?: boolean
  className?: string
  style?: CSSProperties
  children?: ReactNode
}

/** What every popup stands on: covers the page, wherever it is drawn, and holds it still. */
export function Layer({ onDismiss, onTapBeside, visible = true, dim = true, className, style, children }: LayerProps) {
  const place = useRef<HTMLDivElement>(null)
  const dismiss = useRef(onDismiss)
  dismiss.current = onDismiss

  useLayoutEffect(() => {
    if (visible && place.current) return openLayer(place.current, () => dismiss.current?.())
  }, [visible])

  return createPortal(
    <div ref={place} className={classes(styles.layer, className)} style={style} hidden={!visible}>
      {/* A tap that begins inside and ends outside, as when text is marked, lands on neither.
          biome-ignore lint/a11y/noStaticElementInteractions: for the keyboard there is Escape. */}
      <div className={classes(styles.beside, dim && styles.dim)} role="presentation" onClick={() => onTapBeside?.()} />
      {children}
    </div>,
    document.body,
  )
}
