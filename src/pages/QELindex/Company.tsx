import { observer } from 'mobx-react-lite'
import { lazy, Suspense, useEffect, useState } from 'react'
import { Logo } from '~/components/display/Logo'
import { useKeptPicture } from '~/components/display/useKeptPicture'
import { Icon } from '~/components/icons/Icon'
import { afterDrawing } from '~/platform/afterDrawing'
import { settings } from '~/platform/settings'
import type { AccountRecord } from '~/services/methods/account'
import { ServingClient } from '~/services/ServingClient'
import { CompanySwitch } from './CompanySwitch'
import styles from './home.module.css'

const CompanyPopup = lazy(() => import('./CompanyPopup'))

async function logoOf(code: string): Promise<string | undefined> {
  const reply = await ServingClient.execute('QelApi.CRM.QELCompanyLogoGet', { CompanyCode: code })
  const path = reply.ok ? (reply.value.LogoPicUrl ?? '') : undefined
  return path && settings.companyLogoHost + path.replace(/^\//, '')
}

/** The company's own sign, or the app's. */
function CompanyLogo({ code }: { code: string }) {
  const [address, dismiss] = useKeptPicture('logo', () => logoOf(code))
  if (address === '') return <Logo className={styles.logo} />
  return <span className={styles.logo}>{address && <img src={address} alt="" onError={dismiss} />}</span>
}

/** For which company the user travels. */
export const Company = observer(({ user }: { user: AccountRecord }) => {
  const [companySwitch] = useState(() => new CompanySwitch(user))
  useEffect(() => afterDrawing(companySwitch.load), [companySwitch])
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
