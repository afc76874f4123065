import { observer } from 'mobx-react-lite'
import { lazy, Suspense, useEffect, useState } from 'react'
import { Logo } from '~/components/display/Logo'
import { Icon } from '~/components/icons/Icon'
import { settings } from '~/platform/settings'
import type { AccountRecord } from '~/services/methods/account'
import { ServingClient } from '~/services/ServingClient'
import { CompanySwitch } from './CompanySwitch'
import styles from './home.module.css'

const CompanyPopup = lazy(() => import('./CompanyPopup'))

/** The company's own logo, once it is known that there is one. */
function CompanyLogo({ code }: { code: string }) {
  const [address, setAddress] = useState<string>()
  useEffect(() => {
    void ServingClient.execute('QelApi.CRM.QELCompanyLogoGet', { CompanyCode: code }).then((reply) => {
      const path = reply.ok && reply.value.LogoPicUrl
      if (path) setAddress(settings.companyLogoHost + path.replace(/^\//, ''))
    })
  }, [code])
  if (!address) return <Logo className={styles.logo} />
  return <img className={styles.logo} src={address} alt="" onError={() => setAddress(undefined)} />
}

/** For which company the user travels. */
export const Company = observer(({ user }: { user: AccountRecord }) => {
  const [companySwitch] = useState(() => new CompanySwitch(user))
  useEffect(() => void companySwitch.load(), [companySwitch])
  const name = <span className={styles.name}>{user.CorpName}</span>
  return (
    <header className={styles.company}>
      <CompanyLogo code={user.CorpCode} />
      {companySwitch.isPossible ? (
        <button
          type="button"
          className={styles.switch}
          aria-label={`切换公司 ${user.CorpName}`}
          onClick={companySwitch.open}
        >
          {name}
          <Icon icon="switch-company" size={16} />
        </button>
      ) : (
        name
      )}
      {companySwitch.isOpen && (
        <Suspense fallback={null}>
          <CompanyPopup companySwitch={companySwitch} />
        </Suspense>
      )}
    </header>
  )
})
