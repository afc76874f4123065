/*
 * Heads the home page with the company's logo and name. The stored companies are shown at once and
 * replaced by the fetched list after drawing. With two or more companies the name becomes a button
 * that opens the sheet for switching; otherwise it is plain text.
 */
import { useEffect, useState } from 'react'
import { Logo } from '~/components/kit/display/Logo'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import { useKeptPicture } from '~/components/shell/useKeptPicture'
import { afterDrawing } from '~/platform/afterDrawing'
import { getCompanyList } from '~/services/account/companies'
import { storedCompanies } from '~/services/core/session/storedCompanies'
import type { AccountRecord } from '~/services/methods/account'
import styles from './home.module.css'
import { logoOf } from './logoOf'

/**
 * The sheet's code is loaded apart from the page, and it is rendered only while isOpen is true.
 */
const CompanyPopup = lazySheet(() => import('~/components/account/CompanyPopup'))

/** The company's own logo, or the app's. */
function CompanyLogo({ code }: { code: string }) {
  // An empty address means the app's own logo. While there is no address at all, the span keeps
  // the logo's class without a picture in it, so nothing is claimed too early.
  const [address, dismiss] = useKeptPicture('logo', () => logoOf(code))
  if (address === '') return <Logo className={styles.logo} />
  return <span className={styles.logo}>{address && <img src={address} onError={dismiss} alt="" />}</span>
}

/** The company for which the user travels. */
export function Company({ user }: { user: AccountRecord }) {
  const [companies, setCompanies] = useState(storedCompanies)
  const [isOpen, setOpen] = useState(false)
  // The mark is kept here and not in the sheet, so it survives closing and opening it again. It
  // starts at the company in which the user is now.
  const [changePerson, setChangePerson] = useState(user.EmpCode)
  // What afterDrawing returns goes to React as the cleanup of this effect.
  useEffect(() => afterDrawing(async () => setCompanies(await getCompanyList(user.Account))), [user])
  const name = <span className={styles.name}>{user.CorpName}</span>
  return (
    <header className={styles.company}>
      <CompanyLogo code={user.CorpCode} />
      {companies.length > 1 ? (
        <button
          type="button"
          className={styles.switch}
          aria-label={`切换公司 ${user.CorpName}`}
          onClick={() => setOpen(true)}
        >
          {name}
          <Iconfont icon="switch-company" size={16} />
        </button>
      ) : (
        name
      )}
      {isOpen && (
        <CompanyPopup
          user={user}
          companies={companies}
          changePerson={changePerson}
          onMark={setChangePerson}
          onClose={() => setOpen(false)}
        />
      )}
    </header>
  )
}
