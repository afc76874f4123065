import type { ReactNode } from 'react'
import { classes } from '~/components/kit/classes'
import { IconButton } from '~/components/kit/icons/IconButton'
import { RichText } from '~/components/kit/text/RichText'
import dialogStyles from '~/platform/overlay.module.css'
import styles from './AtModal.module.css'
import { Layer } from './Layer'

interface ModalAction {
  text: string
  /** "cancel" closes, "confirm" confirms. */
  type?: 'cancel' | 'confirm'
  /** Coral and bold: the one next step. */
  primary?: boolean
  disabled?: boolean
  /** Takes the place of what the type does. */
  onClick?: () => void
}

interface AtModalProps {
  title?: string
  /** The body as text, which may hold markup; children take its place. */
  content?: string
  children?: ReactNode
  /** A close mark in the corner. */
  showClose?: boolean
  showAction?: boolean
  /** Other buttons than "取消" and "确定". */
  action?: ModalAction[]
  cancelText?: string
  confirmText?: string
  /** Nothing can be confirmed yet. */
  confirmDisable?: boolean
  /** Between body and buttons. */
  renderFooter?: ReactNode
  /** 90 % of the screen's width. */
  wide?: boolean
  className?: string
  onConfirm?: () => void
  /** The cancel button, before `onClose`. */
  onCancel?: () => void
  /** Close mark, cancel button, Escape, back key: the owner stops drawing the dialog. Without it an answer is wanted. */
  onClose?: () => void
}

/** A dialog with content of its own, drawn while it is open. A plain question is `showModal` of the platform. */
export function AtModal({
  title,
  content = '',
  children,
  showClose,
  showAction = true,
  cancelText = '取消',
  confirmText = '确定',
  action = [
    { text: cancelText, type: 'cancel' },
    { text: confirmText, type: 'confirm', primary: true },
  ],
  confirmDisable,
  renderFooter,
  wide,
  className,
  onConfirm,
  onCancel,
  onClose,
}: AtModalProps) {
  const isIdle = ({ type, disabled, onClick }: ModalAction) =>
    disabled || (confirmDisable && type !== 'cancel' && !onClick)

  function press({ type, onClick }: ModalAction): void {
    if (onClick) onClick()
    else if (type !== 'cancel') onConfirm?.()
    else {
      onCancel?.()
      onClose?.()
    }
  }

  function dismiss(): void {
    const cancel = showAction && action.find(({ type, disabled }) => type === 'cancel' && !disabled)
    if (cancel && !showClose) press(cancel)
    else onClose?.()
  }

  return (
    <Layer className={styles.layer} onDismiss={dismiss}>
      <dialog
        open
        tabIndex={-1}
        aria-modal="true"
        aria-label={title}
        className={classes(dialogStyles.dialog, styles.dialog, wide && styles.wide, className)}
      >
        {title && <h2 className={dialogStyles.title}>{title}</h2>}
        {showClose && (
          <IconButton
            className={styles.close}
            icon="close"
            label="关闭"
            color="var(--close)"
            onClick={() => onClose?.()}
          />
        )}
        <div className={classes(dialogStyles.content, !title && showClose && styles.belowClose)}>
          {children ?? <RichText content={content} />}
        </div>
        {renderFooter}
        {showAction && (
          <div className={dialogStyles.actions}>
            {action.map((each) => (
              <button
                key={each.text}
                type="button"
                className={each.primary ? dialogStyles.main : undefined}
                disabled={isIdle(each)}
                onClick={() => press(each)}
              >
                {each.text}
              </button>
            ))}
          </div>
        )}
      </dialog>
    </Layer>
  )
}
