/*
 * Shows the railway account that the booking uses and checks it as soon as the row appears.
 * AccountCheck reads and signs in to the account, and the observer renders its state. If the
 * railway reports a lock, the callback given to AccountCheck opens the unlock popup.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Card } from '~/components/kit/display/Card'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import { onShow } from '~/platform/visibility'
import { routeConfig } from '~/services/trains/routeConfig'
import { AccountCheck } from './AccountCheck'
import styles from './AccountRow.module.css'

const SmsUnlock = lazyPopup('短信解封', () => import('./SmsUnlock'))

/** The railway account through which the ticket is bought, and the way to another one. */
export const AccountRow = observer(() => {
  const [isLocked, setLocked] = useState(false)
  // Made in the initializer, so that one check with its account lives through all renders.
  const [check] = useState(() => new AccountCheck(() => setLocked(true)))
  const { account, trainUserNr } = check
  useEffect(() => {
    void check.login12306()
    // The login page may have changed the account, so it is read again when this page returns,
    // without another sign-in.
    return onShow(check.account.load)
  }, [check])
  const hasFailed = account.state === 'failed'
  // Null means that no account is saved. While the value is still undefined, no action is named.
  const action = hasFailed ? '重新加载' : trainUserNr ? '切换账户' : account.value === null && '立即登录'
  const act = () => (hasFailed ? check.login12306() : check.openLogin({ backUrl: routeConfig.routes.TrainBooking() }))
  return (
    <>
      <Card rows>
        <button type="button" className={styles.row} onClick={act}>
          <Iconfont icon="account" size={18} />
          <span className={styles.name}>{hasFailed ? '12306账号获取失败' : trainUserNr || '12306账号'}</span>
          <span className={styles.action}>
            {action} <Iconfont size={12} />
          </span>
        </button>
      </Card>
      {isLocked && <SmsUnlock onBack={() => setLocked(false)} />}
    </>
  )
})
