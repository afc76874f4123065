/*
 * Draws one message of the list, whose look is the same whether it can be opened or ticked. The
 * centre's mode decides which of the two wraps it, and taps go back to the centre. As an observer,
 * the row follows changes to the ticks and the mode that it reads while rendering.
 */
import { observer } from 'mobx-react-lite'
import { classes } from '~/components/kit/classes'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import type { InboxMessage } from '~/services/methods/messages'
import type { MessageCentre } from './MessageCentre'
import styles from './messages.module.css'
import { previewOf, senderOf, timeOf } from './messageTexts'

interface MessageRowProps {
  message: InboxMessage
  centre: MessageCentre
}

export const MessageRow = observer(function MessageRow({ message, centre }: MessageRowProps) {
  const className = classes(styles.message, !message.IsRead && styles.unread)
  // Built once for both modes. It holds no button of its own, because one of the branches below
  // puts it inside a button.
  const content = (
    <>
      <span className={styles.mark}>
        <Iconfont icon="mail" size={18} />
        {!message.IsRead && <span className={styles.dot} role="img" aria-label="未读" />}
      </span>
      <span className={styles.text}>
        <span className={styles.line}>
          <span className={styles.sender}>{senderOf(message)}</span>
          <time>{timeOf(message)}</time>
        </span>
        <span className={styles.preview}>{previewOf(message)}</span>
      </span>
    </>
  )
  // The row keeps no tick itself: toggle works out the new state from the centre's checked ids, so
  // what onChange passes is ignored.
  return centre.isSelectionMode ? (
    <CheckItem
      transparent
      className={styles.choice}
      checked={centre.isChecked(message)}
      onChange={() => centre.toggle(message)}
    >
      <span className={className}>{content}</span>
    </CheckItem>
  ) : (
    <button type="button" className={className} onClick={() => centre.handleViewDetail(message)}>
      {content}
    </button>
  )
})
