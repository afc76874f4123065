import type { CSSProperties, ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import { IconButton } from '~/components/kit/icons/IconButton'
import styles from './FloatLayout.module.css'
import { Layer } from './Layer'

interface FloatLayoutProps {
  /** A sheet with a head, as high as its content and at most 80 % of the screen. */
  defaultPopup?: boolean
  /** The same, always 80 % high: for content that changes its length. */
  halfPopup?: boolean
  /** The whole screen with nothing but the children, which bring their own title bar. */
  popup?: boolean
  /** Names the popup, also where no head shows it. */
  title?: string
  /** Takes the title's place in the head, such as a tab strip. */
  renderHeader?: ReactNode
  /** Left in the head. */
  renderLeftText?: ReactNode
  /** The close mark in the head. */
  showClose?: boolean
  /** Stays under the head while the content scrolls. */
  headfix?: ReactNode
  /** Stays under the content: a `BottomBar` with the sheet's buttons. */
  renderFooter?: ReactNode
  /** The content does not scroll. */
  isOverLay?: boolean
  /** False hides the popup and keeps its state. */
  visible?: boolean
  /** False: the page is not dimmed, and a tap beside the popup does nothing. */
  showBg?: boolean
  /** Close mark, tap beside, Escape, back key: the owner stops drawing the popup. */
  onClose?: () => void
  className?: string
  /** Styles of the layer over the page, for a popup that leaves a part of it free. */
  layoutstyle?: CSSProperties
  children?: ReactNode
}

/** A popup: draw it while it is open. It needs no place of its own in the page and no call before or after. */
export function FloatLayout({
  defaultPopup,
  halfPopup,
  popup,
  title,
  renderHeader,
  renderLeftText,
  showClose = true,
  headfix,
  renderFooter,
  isOverLay,
  visible,
  showBg = true,
  onClose,
  className,
  layoutstyle,
  children,
}: FloatLayoutProps) {
  const isSheet = defaultPopup || halfPopup
  return (
    <Layer
      visible={visible}
      dim={showBg}
      style={layoutstyle}
      onDismiss={onClose}
      onTapBeside={showBg ? onClose : undefined}
    >
      <dialog
        open
        tabIndex={-1}
        aria-modal="true"
        aria-label={title}
        className={classes(
          styles.panel,
          isSheet && styles.sheet,
          halfPopup && styles.half,
          popup && styles.full,
          className,
        )}
      >
        {isSheet ? (
          <>
            <header className={styles.head}>
              <div className={styles.left}>{renderLeftText}</div>
              {renderHeader ?? (
                <h2 className={styles.title} aria-live="polite">
                  {title}
                </h2>
              )}
              <div className={styles.right}>
                {showClose && <IconButton icon="close" label="关闭" color="var(--close)" onClick={() => onClose?.()} />}
              </div>
            </header>
            {headfix}
            <div
              // biome-ignore lint/a11y/noNoninteractiveTabindex: what scrolls must be reached by keyboard
              tabIndex={0}
              className={classes(styles.content, isOverLay && styles.still, !renderFooter && styles.last)}
            >
              {children}
            </div>
            {renderFooter}
          </>
        ) : (
          children
        )}
      </dialog>
    </Layer>
  )
}
