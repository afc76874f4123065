/*
 * Puts the question of consent in a modal whose two buttons go straight to `accept` and `refuse`
 * of the given `Consent`. The links in the text call `read`, which sets `opened`, and the sheet
 * with that text appears beside the modal, so the question is still there once it closes.
 */
import { observer } from 'mobx-react-lite'
import { Button } from '~/components/kit/buttons/Button'
import { AtModal } from '~/components/kit/popups/AtModal'
import AgreementSheet from './AgreementSheet'
import type { Consent } from './Consent'
import styles from './ConsentDialog.module.css'

export default observer(function ConsentDialog({ consent }: { consent: Consent }) {
  // Undefined while no text is open; closing the sheet calls `read()` without an argument, which
  // brings that back.
  const { opened } = consent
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
        <AgreementSheet
          title={opened === 'policy' ? 'Sorvik差旅隐私政策' : undefined}
          text={opened}
          source="qel5"
          onClose={() => consent.read()}
        />
      )}
    </>
  )
})
