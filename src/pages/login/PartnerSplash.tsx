import { Loading } from '~/components/kit/lists/Loading'
import { settings } from '~/platform/settings'
import styles from './login.module.css'

/** Stands while the user of a partner platform is signed in. */
export default function PartnerSplash() {
  return (
    <div className={styles.splash}>
      <img className={styles.partner} src={`${settings.imageDomain}partner-logo.png`} alt="" />
      <Loading text="正在登录商旅平台，请稍后……" />
    </div>
  )
}
