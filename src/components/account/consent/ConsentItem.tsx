import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { classes } from '~/components/kit/classes'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import type { Agreement, AgreementSource } from './Agreements'
import styles from './ConsentItem.module.css'

// The sheet is fetched when it opens: the form is usable earlier without it.
const AgreementSheet = lazySheet(() => import('./AgreementSheet'))

interface ConsentItemProps {
  checked: boolean
  /** Whose version is shown; without it the one for this phone's app, or for a browser. */
  source?: AgreementSource
  /** The title of the privacy policy, in place of its plain name. */
  policyTitle?: string
  className?: string
  onChange: () => void
}

/** The tick without which nobody signs in or registers; both texts open from it. */
export function ConsentItem({ checked, source, policyTitle, className, onChange }: ConsentItemProps) {
  const [opened, setOpened] = useState<Agreement>()
  return (
    <>
      <CheckItem transparent className={classes(styles.consent, className)} checked={checked} onChange={onChange}>
        已阅读并同意我们的
        <Button kind="link" onClick={() => setOpened('agreement')}>
          服务协议
        </Button>
        和
        <Button kind="link" onClick={() => setOpened('policy')}>
          隐私政策
        </Button>
      </CheckItem>
      {opened && (
        <AgreementSheet
          title={opened === 'policy' ? policyTitle : undefined}
          text={opened}
          source={source}
          onClose={() => setOpened(undefined)}
        />
      )}
    </>
  )
}
