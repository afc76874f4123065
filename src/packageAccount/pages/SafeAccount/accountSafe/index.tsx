/*
 * Shows how the user signs in, with entries for changing the password, the telephone number and
 * the e-mail address, and starts the closing of the account. The number and address appear masked,
 * and an empty mask gives way to an invitation to bind one. The closing runs through one
 * AccountCancellation: the button sets showRemind, which mounts the popup, and going back clears
 * it.
 */
import { useState } from 'react'
import { useUser } from '~/components/account/useUser'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { EntryBar } from '~/components/kit/forms/EntryBar'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import { HOC } from '~/components/shell/HOC'
import { navigateTo } from '~/platform/navigation'
import { maskEmail, maskMobile } from '~/services/core/values/mask'
import { AccountCancellation } from './AccountCancellation'
import styles from './accountSafe.module.css'

/**
 * The dynamic import keeps the popup and its long terms out of this page's own module until they
 * are needed.
 */
const CancellationPopup = lazyPopup('注销账号', () => import('./CancellationPopup'))

/** Platforms whose accounts will be bound here one day; none can be yet. */
const platforms = ['微信', '钉钉', '企业微信', '飞书']

export default HOC()(function AccountSafe() {
  // This Account is the record inside MyInfo, with the bound number and address, not the user's
  // own field of the same name.
  const { Account } = useUser().MyInfo.Result
  // Made once in the state initialiser; a new object at each render would lose showRemind and what
  // is known of an earlier sending.
  const [cancellation] = useState(() => new AccountCancellation(Account))
  return (
    <Page>
      <Navbar>账号安全</Navbar>
      <Cards>
        <Card rows>
          <EntryBar
            label="登录密码"
            rightText="修改密码"
            onClick={() => navigateTo({ url: '/packageAccount/pages/SafeAccount/adultCode/index' })}
          />
          <EntryBar
            label="手机"
            rightText={maskMobile(Account.BindAccountPhone) || '去绑定'}
            onClick={() => navigateTo({ url: '/packageAccount/pages/SafeAccount/bindPhone/index' })}
          />
          <EntryBar
            label="邮箱"
            rightText={maskEmail(Account.BindAccountEmail) || '去绑定'}
            onClick={() => navigateTo({ url: '/packageAccount/pages/SafeAccount/bindEmail/index' })}
          />
        </Card>
        <Card rows>
          {platforms.map((platform) => (
            <EntryBar key={platform} label={platform} rightText="去绑定" />
          ))}
        </Card>
        <Button large kind="second" className={styles.cancel} onClick={() => cancellation.setShowRemind(true)}>
          注销账号
        </Button>
      </Cards>
      {cancellation.showRemind && (
        <CancellationPopup cancellation={cancellation} onBack={() => cancellation.setShowRemind(false)} />
      )}
    </Page>
  )
})
