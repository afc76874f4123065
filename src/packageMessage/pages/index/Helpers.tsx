/*
 * Offers the ways to get help from the message page. HelperCard leads to the assistant, with
 * prompts to start from, or to the service desk if the user lacks the assistant; DeskRow is a list
 * row that leads to the desk. Both reach the desk through the same openChat.
 */
import { Chip, Chips } from '~/components/kit/buttons/Chip'
import { classes } from '~/components/kit/classes'
import { Arrow } from '~/components/kit/icons/Arrow'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { openServiceChat } from '~/services/messages/customerService'
import styles from './messages.module.css'

/**
 * Each text is the chip's label, its key and the message sent to the assistant, so rewording one
 * changes what is asked, and no two may be equal.
 */
const prompts = [
  '查看我的出差申请单',
  '查看我的订单列表',
  '查看我附近有什么酒店',
  '按出差申请单预订机票',
  '按出差申请单预订酒店',
  '按出差申请单预订火车票',
  '我要提交出差申请单',
]

/**
 * The large button calls this through an arrow function; passed directly, it would receive the
 * click event as initMessage.
 */
const openAssistant = (initMessage?: string) =>
  navigateTo({ url: pageUrl('/pages/webview/aiagent/index', { initMessage }) })
/**
 * Takes no arguments, so it can serve as a click handler directly; `void` drops what the chat
 * returns.
 */
const openChat = () => void openServiceChat(navigateTo)

/** Who helps the user: the assistant with what it can be asked, or the service desk for users without the assistant. */
export const HelperCard = ({ hasAssistant }: { hasAssistant: boolean }) => (
  <section className={styles.card}>
    <button type="button" className={styles.helper} onClick={hasAssistant ? () => openAssistant() : openChat}>
      <span className={classes(styles.mark, hasAssistant ? styles.assistant : styles.service)}>
        <Iconfont icon={hasAssistant ? 'ai-assistant' : 'online-service'} size={26} />
      </span>
      <span className={styles.text}>
        <b>{hasAssistant ? 'Tovi助手' : '我的客服'}</b>
        随时为您提供优质服务～
      </span>
      <Arrow />
    </button>
    {hasAssistant && (
      <Chips scroll className={styles.prompts}>
        {prompts.map((text) => (
          <Chip key={text} onClick={() => openAssistant(text)}>
            {text}
          </Chip>
        ))}
      </Chips>
    )}
  </section>
)

/** The service desk as the first row of the list. */
export const DeskRow = () => (
  <button type="button" className={classes(styles.message, styles.unread, styles.desk)} onClick={openChat}>
    <span className={classes(styles.mark, styles.service)}>
      <Iconfont icon="online-service" size={20} />
    </span>
    <span className={classes(styles.text, styles.sender)}>我的客服</span>
    <Arrow />
  </button>
)
