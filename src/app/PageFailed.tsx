import { reLaunch } from '~/platform/navigation'
import { PlainBar } from './PlainBar'
import styles from './plain.module.css'
import { firstPage } from './routes'

/** A page that could not be fetched, or an address that names none. */
export function PageFailed({ isKnown }: { isKnown: boolean }) {
  return (
    <div className={styles.page}>
      <PlainBar title={isKnown ? '页面加载失败' : '页面不存在'} />
      <p className={styles.message}>{isKnown ? '请检查网络后重试' : '没有找到您要打开的页面'}</p>
      <button
        type="button"
        className={styles.action}
        onClick={() => (isKnown ? location.reload() : reLaunch({ url: firstPage }))}
      >
        {isKnown ? '重新加载' : '返回首页'}
      </button>
    </div>
  )
}
