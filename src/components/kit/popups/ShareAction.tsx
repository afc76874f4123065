import { classes } from '~/components/kit/classes'
import { copyText } from '~/platform/clipboard'
import { addressOf } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { settings } from '~/platform/settings'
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

  const target = (caption: string, picture: string, onClick?: () => void) => (
    <button type="button" className={styles.target} disabled={!onClick} onClick={onClick}>
      <img className={styles.picture} src={`${settings.staticImageHost}Content/images/${picture}.png`} alt="" />
      {caption}
    </button>
  )

  // The host hands nothing to other apps: users take the message there themselves.
  const app = (name: string, picture: string) =>
    target(name, picture, () => void copy(`${title} ${link}`.trim(), `已复制，请打开${name}粘贴发送`))

  return (
    <div className={classes(styles.targets, justify === 'center' && styles.centred)}>
      {target('复制链接', 'link', () => void copy(link, '复制成功'))}
      {app('微信', 'weapp')}
      {isWeiBo && app('新浪微博', 'weibo')}
      {isQQ && app('QQ', 'qq')}
      {onPoster && target('海报', 'poster', onPoster)}
      {isNimro && target('Nimro（开发中）', 'nimro')}
    </div>
  )
}
