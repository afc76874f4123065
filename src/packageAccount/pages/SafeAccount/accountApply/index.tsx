/*
 * Lays out one card of contact fields under a banner picture and a title, with a large button
 * below. The component has no state and no effects. Its texts are fixed, apart from the referrer's
 * number, which comes from the platform settings together with the domain of the banner.
 */
import { Button } from '~/components/kit/buttons/Button'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { InputItem } from '~/components/kit/forms/InputItem'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { settings } from '~/platform/settings'
import styles from './accountApply.module.css'

/** The layout of a form that is not in use yet: no page leads to it, and it sends nothing. */
export default function AccountApply() {
  // The banner's address is made by plain concatenation, so imageDomain must already end with its
  // separator. Telephone and e-mail have their own input types; the other fields take the default
  // of InputItem.
  return (
    <Page>
      <Navbar>Veltran账号申请</Navbar>
      <Cards>
        <img className={styles.picture} src={`${settings.imageDomain}register_banner.png`} alt="" />
        <h2 className={styles.title}>
          <Iconfont icon="account-apply" size={20} />
          Veltran商旅账号申请
        </h2>
        <Card rows title="在线申请">
          <p className={styles.invitation}>请留下您的联系方式，我们会有专人主动与您联系</p>
          <InputItem align="left" placeholder="请输入公司名称" />
          <InputItem align="left" placeholder="请输入联系人姓名" />
          <InputItem align="left" placeholder="请输入联系人电话" type="phone" />
          <InputItem align="left" placeholder="请输入电子邮箱" type="email" />
          <InputItem align="left" placeholder="请输入推荐码" value={`推荐人：${settings.referrerNumber}`} />
          <InputItem align="left" placeholder="附加留言" />
        </Card>
        <Button large className={styles.submit}>
          马上提交
        </Button>
      </Cards>
    </Page>
  )
}
