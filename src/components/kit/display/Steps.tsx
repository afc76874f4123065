import { Fragment } from 'react'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import styles from './Steps.module.css'

interface StepsProps {
  /** Counted from 0: this step and those before it are reached. */
  step?: number
  captions?: readonly string[]
}

/** How far the user has come in a form of several pages. */
export const Steps = ({ step = 0, captions = ['员工信息', '相关政策', '开通账号'] }: StepsProps) => (
  <ol className={styles.steps}>
    {captions.map((caption, index) => (
      <Fragment key={caption}>
        {index > 0 && <Iconfont icon="arrow-right" />}
        <li className={index <= step ? styles.reached : undefined} aria-current={index === step ? 'step' : undefined}>
          {caption}
        </li>
      </Fragment>
    ))}
  </ol>
)
