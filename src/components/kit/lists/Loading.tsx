import { classes } from '~/components/kit/classes'
import styles from './Loading.module.css'

interface LoadingProps {
  text?: string
  /** Nothing else is there yet: it stands in the middle of the free space. */
  page?: boolean
}

export function Loading({ text = '加载中...', page }: LoadingProps) {
  return (
    <div className={classes(styles.loading, page && styles.page)} role="status">
      {text}
    </div>
  )
}
