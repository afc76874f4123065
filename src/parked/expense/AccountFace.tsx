/*
 * Shows an account as an icon and three lines of text, with the icon and its color looked up by
 * the account's type.
 */
import styles from '~/components/expense/receivingAccounts/receivingAccounts.module.css'
import { Iconfont, type IconSource } from '~/components/kit/icons/Iconfont'
import type { ReceivingAccount } from '~/services/methods/expense'
import { accountCategory } from './expenseCategories'

/** What an account is known by. */
export function AccountFace({ account, plain }: { account: ReceivingAccount; plain?: boolean }) {
  const { issueType, issueTypeName, accountName, accountNr, bankName } = account
  const { icon, color } = accountCategory(issueType)
  // Other accounts get no icon, even if their category has one. The category's color is passed
  // only when plain is set. The last line falls back to the type's name when there is no bank
  // name.
  return (
    <>
      {icon && issueType !== 'Other' && (
        <Iconfont icon={icon as IconSource} color={plain ? color : undefined} size={28} className={styles.mark} />
      )}
      <span className={styles.texts}>
        <strong>{accountName}</strong>
        <span>{accountNr}</span>
        <small>{bankName || issueTypeName}</small>
      </span>
    </>
  )
}
