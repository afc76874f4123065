/*
 * Draws the registration form of a new company around one `Registered` model. The rows show values
 * from that model and hand changes back to its setters, so nothing typed is kept in component
 * state. Submitting, consent and the way back to the login go to the model's methods as well. Its
 * `sheet` and `isSuccessShown` decide which overlay is drawn with the form.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { ConsentItem } from '~/components/account/consent/ConsentItem'
import { SendCode } from '~/components/account/SendCode'
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { InputItem } from '~/components/kit/forms/InputItem'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import { useModel } from '~/components/kit/useModel'
import { settings } from '~/platform/settings'
import { Registered } from './Registered'
import styles from './registered.module.css'
import { Success } from './Success'

/**
 * Imported dynamically and rendered only while `model.sheet` is set, so the form itself does not
 * depend on the code of the sheets.
 */
const Sheets = lazySheet(() => import('./Sheets'))

/**
 * An observer of its own: what is read here is tracked for the rows, not for the page around them.
 * The referral code is the one row without an error text, and it is trimmed before it is stored.
 * The password has two error texts: an empty one is called missing, a filled one gets the rule of
 * 8 to 18 characters.
 */
const Rows = observer(function Rows({ model }: { model: Registered }) {
  const { field, proof, form, set, isPasswordAccepted } = model
  const { vercode, setVercode, countdown } = proof.verification
  // `countdown.stop` is returned, not called: React runs it as the cleanup when the rows go away
  // or another countdown takes its place.
  useEffect(() => countdown.stop, [countdown])
  return (
    <Card rows>
      <InputItem
        align="left"
        placeholder="推荐人推荐码"
        value={field.sharaCode}
        suffixRender={field.sharaCode && <span className={styles.caption}>推荐码</span>}
        onChange={(sharaCode) => set({ sharaCode: sharaCode.trim() })}
      />
      <InputItem
        {...form.getField(field.companyName)}
        align="left"
        placeholder="请输入企业名称"
        errorInfo="公司名称为空"
        onChange={(companyName) => set({ companyName })}
      />
      <InputItem
        {...form.getField(field.userName)}
        align="left"
        placeholder="请输入员工姓名"
        errorInfo="用户名为空"
        onChange={(userName) => set({ userName })}
      />
      <InputItem
        {...form.getField(proof.phone)}
        align="left"
        type="phone"
        placeholder="请输入联系手机(用于登录)"
        validator={() => !proof.fault}
        errorInfo={proof.fault}
        onChange={proof.setPhone}
      />
      <InputItem
        {...form.getField(field.pwd)}
        align="left"
        type="password"
        placeholder="设置8-18位账号密码/大小写、数字、特殊字符"
        validator={() => isPasswordAccepted}
        errorInfo={field.pwd ? '请设置为8-18位含有大小写字母、数字、特殊符号的密码' : '用户账号登录密码为空！'}
        onChange={(pwd) => set({ pwd })}
      />
      <InputItem
        {...form.getField(vercode)}
        align="left"
        type="number"
        placeholder="请输入验证码"
        errorInfo="验证码为空！"
        suffixRender={<SendCode countdown={countdown} text="发送验证码" waiting="秒后重发" onClick={proof.sendCode} />}
        onChange={setVercode}
      />
    </Card>
  )
})

export default observer(function RegisteredPage() {
  const model = useModel(
    () => new Registered(),
    (made) => made.start(),
  )
  // Handlers such as `goToLogin` are passed without their object, so the model must keep its
  // methods bound. Closing the sheet is `showSheet()` without an argument.
  return (
    <Page>
      <Navbar
        onBack={model.goToLogin}
        rightContent={
          <Button kind="link" className={styles.about} onClick={model.openAbout}>
            关于Sorvik差旅
          </Button>
        }
      >
        新企业体验注册
      </Navbar>
      <img className={styles.banner} src={`${settings.imageDomain}register_banner.png`} alt="" />
      <Cards>
        <Rows model={model} />
        <Button large className={styles.submit} onClick={model.register}>
          注册进入Sorvik差旅
        </Button>
        <ConsentItem
          source="qel5_mevar"
          policyTitle="Sorvik差旅隐私政策"
          className={styles.consent}
          checked={model.hasAgreed}
          onChange={model.toggleAgreed}
        />
      </Cards>
      {model.sheet && <Sheets sheet={model.sheet} onCard={model.readCard} onClose={() => model.showSheet()} />}
      {model.isSuccessShown && (
        <Success missing={model.missing} onConfirm={model.goToLogin} onClose={() => model.showSuccess(false)} />
      )}
    </Page>
  )
})
