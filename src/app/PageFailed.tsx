import { Button } from '~/components/kit/buttons/Button'
import { FailedState } from '~/components/kit/lists/FailedState'
import { NoData } from '~/components/kit/lists/NoData'
import { reLaunch } from '~/platform/navigation'
import { loginPage } from '~/services/core/routes'
import { PlainBar } from './PlainBar'
import styles from './plain.module.css'

const texts = {
  unknown: ['页面不存在', '没有找到您要打开的页面'],
  unreachable: ['页面加载失败', '请检查网络后重试'],
  broken: ['页面出错了', '请重新加载，或返回上一页'],
} as const

/**
 * Shown in the place of a page whose address names none, whose code could not be fetched, or that broke while it was
 * drawn.
 */
export function PageFailed({ reason }: { reason: keyof typeof texts }) {
  const [title, message] = texts[reason]
  return (
    <div className={styles.page}>
      <PlainBar title={title} />
      {reason === 'unknown' ? (
        <NoData text={message}>
          <Button kind="row-second" onClick={() => reLaunch({ url: loginPage })}>
            返回首页
          </Button>
        </NoData>
      ) : (
        <FailedState text={message} onRetry={() => location.reload()} />
      )}
    </div>
  )
}
