import { getPasswordStrength } from '~/services/account/getPasswordStrength'
import styles from './StepForm.module.css'

/** How strong a new password is: stands behind its field, once something is typed. */
export function PasswordStrength({ password }: { password: string }) {
  if (!password) return null
  const count = getPasswordStrength(password)
  if (count === 1) return <span className={styles.weak}>(简单)</span>
  return count === 4 ? <span className={styles.strong}>(复杂)</span> : <span className={styles.fair}>(一般)</span>
}
