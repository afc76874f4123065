/*
 * Draws a one-line bar and, on a tap, a dialog with the same content. Its single button has type
 * "cancel", so both the button and Escape end in `onClose`; as "confirm" it would call an
 * `onConfirm` that is not given, and the dialog would stay.
 */
import { useState } from 'react'
import { Arrow } from '~/components/kit/icons/Arrow'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { RichText } from '~/components/kit/text/RichText'
import { AtModal } from './AtModal'
import styles from './Notice.module.css'

/** One line that announces an urgent notice; a tap shows all of it. `content` may hold markup. */
export function Notice({ content }: { content: string }) {
  // The dialog is drawn only while this is true, so `onClose` must reset it.
  const [showNotice, setShowNotice] = useState(false)
  return (
    <>
      <button type="button" className={styles.bar} onClick={() => setShowNotice(true)}>
        <Iconfont icon="notice-urgent" size={18} color="var(--coral-strong)" />
        <span className={styles.label}>紧急公告: </span>
        <RichText className={styles.text} content={content} />
        <span className={styles.dot} aria-hidden="true">
          ●
        </span>
        <Arrow />
      </button>
      {showNotice && (
        <AtModal
          title="紧急公告"
          content={content}
          action={[{ text: '确定', type: 'cancel', primary: true }]}
          onClose={() => setShowNotice(false)}
        />
      )}
    </>
  )
}
