/*
 * Shows the invitation's title and a form with name, phone and code, all backed by one Invite
 * model. The invitation is loaded as soon as the model is made, and the heading follows that
 * request, while the fields can be used at once. Registering loads the invitation again if it is
 * still not there, so a failed heading does not block the form.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { SendCode } from '~/components/account/SendCode'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Tips } from '~/components/kit/display/Tips'
import { TextField } from '~/components/kit/forms/TextField'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { settings } from '~/platform/settings'
import { Invite } from './Invite'
import styles from './invite.module.css'

const Heading = observer(function Heading({ invite }: { invite: Invite }) {
  const { companyDetail, failure, canRetry, onLoadCompany } = invite
  // The order matters: details win, no details and no failure means the request is still running,
  // and only then is there a failure to show.
  if (companyDetail) return <h2 className={styles.heading}>{companyDetail.Title}</h2>
  if (!failure) return <Skeleton avatar={false} action={false} lines={1} />
  // Retry is offered only when the request failed. An invitation that does not exist gives the
  // same answer again, so it gets the text alone.
  return <Tips tone="red" text={failure} onRetry={canRetry ? onLoadCompany : undefined} />
})

const Fields = observer(function Fields({ invite }: { invite: Invite }) {
  const { userName, proof, setUserName, register } = invite
  const { vercode, setVercode, countdown } = proof.verification
  // The effect does nothing on mount and returns stop as its cleanup, so the countdown ends when
  // the form goes away. React calls it without an object, so stop must not rely on this.
  useEffect(() => countdown.stop, [countdown])
  // Stops the browser's own submit, which would reload the page and lose the input. Registration
  // runs from the button or from confirming the code field.
  return (
    <form className={styles.form} onSubmit={(event) => event.preventDefault()}>
      <TextField icon="person" placeholder="请输入姓名" autoComplete="name" value={userName} onChange={setUserName} />
      <TextField
        icon="mobile"
        placeholder="请输入联系手机号(用于登录)"
        type="phone"
        autoComplete="tel-national"
        value={proof.phone}
        onChange={proof.setPhone}
      />
      <TextField
        icon="verify-code"
        placeholder="请输入验证码"
        type="number"
        autoComplete="one-time-code"
        value={vercode}
        onChange={setVercode}
        onConfirm={register}
        suffix={<SendCode countdown={countdown} text="发送验证码" waiting="秒后重发" onClick={proof.sendCode} />}
      />
      <Button large onClick={register}>
        登 录
      </Button>
    </form>
  )
})

export default observer(function InvitePage() {
  // Until the details arrive the title bar has no company name, hence the optional access below.
  const invite = useModel(
    () => new Invite(),
    (made) => made.onLoadCompany(),
  )
  return (
    <Page className={styles.page}>
      <Navbar onBack={invite.goToLogin}>{invite.companyDetail?.CompanyName}</Navbar>
      <img className={styles.banner} src={`${settings.imageDomain}zhuce_bananer.png`} alt="" />
      <div className={styles.content}>
        <Heading invite={invite} />
        <Fields invite={invite} />
      </div>
    </Page>
  )
})
