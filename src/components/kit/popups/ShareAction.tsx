import { classes } from '~/components/kit/classes'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import { copyText } from '~/platform/clipboard'
import { addressOf } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import styles from './ShareAction.module.css'

interface ShareActionProps {
  /** The page to share, an address with leading "/". */
  url: string
  /** Goes before the link in a message. */
  title?: string
  justify?: 'start' | 'center'
  /** False leaves the entry out. */
  isWeiBo?: boolean
  isQQ?: boolean
  isNimro?: boolean
  /** Offers a poster. */
  onPoster?: () => void
}

/** Ways to pass a page of the app on to others. */
export function ShareAction({
  url,
  title = '',
  justify = 'start',
  isWeiBo = true,
  isQQ = true,
  isNimro = true,
  onPoster,
}: ShareActionProps) {
  const link = addressOf(url)

  async function copy(text: string, done: string): Promise<void> {
    showToast({ title: (await copyText(text)) ? done : '复制失败，请稍后重试' })
  }

  const target = (caption: string, icon: IconSource, onClick?: () => void, className?: string) => (
    <button type="button" className={styles.target} disabled={!onClick} onClick={onClick}>
      <span className={classes(styles.icon, className)}>
        <Iconfont icon={icon} size={22} />
      </span>
      {caption}
    </button>
  )

  // The host hands nothing to other apps: the user takes the message there himself.
  const app = (name: string, icon: IconSource, className?: string) =>
    target(name, icon, () => void copy(`${title} ${link}`.trim(), `已复制，请打开${name}粘贴发送`), className)

  return (
    <div className={classes(styles.targets, justify === 'center' && styles.centred)}>
      {target('复制链接', 'copy', () => void copy(link, '复制成功'))}
      {app('微信', 'chat-service', styles.chat)}
      {isWeiBo && app('新浪微博', 'edit')}
      {isQQ && app('QQ', 'tab-messages')}
      {onPoster && target('海报', 'album', onPoster)}
      {isNimro && target('Nimro（开发中）', 'ai-assistant')}
    </div>
  )
}
