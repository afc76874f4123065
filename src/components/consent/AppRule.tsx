/*
 * Puts a modal question before the user and, over it, the agreement or policy whose link was
 * tapped. `Consent` holds the state: a link sets `opened`, confirming stores the answer, and
 * refusing exits the app. As an observer, the component redraws when that state changes.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Button } from '~/components/buttons/Button'
import { AtModal } from '~/components/popups/AtModal'
import { FloatLayout } from '~/components/popups/FloatLayout'
import { AgreementContent } from './AgreementContent'
import styles from './AppRule.module.css'
import { Consent } from './Consent'

/** Asks for consent to the agreements until it has been given once on this phone. */
export const AppRule = observer(function AppRule() {
  // `Consent` looks in the phone's storage when it is made, so one instance is kept for the whole
  // mount.
  const [consent] = useState(() => new Consent())
  const { isAsked, opened } = consent
  // Accepting clears `isAsked`, which removes the question and any text open above it.
  if (!isAsked) return null
  return (
    <>
      <AtModal title="温馨提示" onConfirm={consent.accept} onCancel={consent.refuse}>
        <p>登录需同意以下内容</p>
        <p>
          我已阅读并同意Sorvik差旅的
          <Button kind="link" onClick={() => consent.read('agreement')}>
            服务协议
          </Button>
          和
          <Button kind="link" onClick={() => consent.read('policy')}>
            隐私政策
          </Button>
        </p>
        <p className={styles.note}>请仔细阅读隐私政策和服务协议，拒绝的话将退出应用！</p>
      </AtModal>
      {opened && (
        <FloatLayout
          halfPopup
          title={opened === 'agreement' ? '服务协议' : 'Sorvik差旅隐私政策'}
          onClose={() => consent.read()}
        >
          <AgreementContent text={opened} source="qel5" />
        </FloatLayout>
      )}
    </>
  )
})
