/*
 * Shows the terms for closing an account, with a bar for accepting them and deciding. The popup
 * keeps no state: the checkbox toggles the agreement in the AccountCancellation it is given, and
 * confirming calls submit there, which hides the popup by clearing showRemind once the terms are
 * accepted.
 */
import { observer } from 'mobx-react-lite'
import { Prose } from '~/components/account/Prose'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { cancellationAgreement } from '~/services/account/cancellationAgreement'
import type { AccountCancellation } from './AccountCancellation'
import styles from './accountSafe.module.css'

/**
 * Built once, when the module loads. The paragraphs also serve as React keys, so no two of them
 * may be the same.
 */
const { title, introduction, conditions, consequences } = cancellationAgreement('Veltran商旅')

interface CancellationPopupProps {
  cancellation: AccountCancellation
  onBack: () => void
}

/**
 * The observer redraws the checkbox when agreeClause changes. The methods can be passed bare
 * because the class binds them.
 */
export default observer(function CancellationPopup({ cancellation, onBack }: CancellationPopupProps) {
  return (
    <PopupPage
      title="注销账号"
      onBack={onBack}
      footer={
        <BottomBar className={styles.decision}>
          <CheckItem transparent checked={cancellation.agreeClause} onChange={cancellation.toggleAgreement}>
            注销账户需认真阅读以上说明，理解并同意以上事项
          </CheckItem>
          <Button kind="second" onClick={onBack}>
            再想想
          </Button>
          <Button onClick={cancellation.submit}>确定注销</Button>
        </BottomBar>
      }
    >
      <Prose>
        <h2>{title}</h2>
        {[...introduction, ...conditions, ...consequences].map((paragraph) => (
          <p key={paragraph}>{paragraph}</p>
        ))}
      </Prose>
    </PopupPage>
  )
})
