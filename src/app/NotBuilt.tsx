import { currentPage } from '~/platform/navigation'
import { findRoute } from '~/services/routes'
import { PlainBar } from './PlainBar'
import styles from './plain.module.css'

/** Stands in for a page that does not exist yet. */
export function NotBuilt() {
  return (
    <div className={styles.page}>
      <PlainBar title={findRoute(currentPage().path)?.navigationBarTitleText ?? ''} />
      <p className={styles.message}>页面建设中</p>
    </div>
  )
}
