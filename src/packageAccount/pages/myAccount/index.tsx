/*
 * Shows the user's profile and lets it be edited. MyAccount holds the stored record and a draft:
 * the fields read both merged as shown, write through change, and nothing of it is sent before the
 * save button is pressed. The portrait goes its own way and is uploaded as soon as a file is
 * picked. The company is changed in a popup, and the bars further down lead to pages of their own.
 */
import { useEffect, useState } from 'react'
import { useUser } from '~/components/account/useUser'
import { Face } from '~/components/company/Face'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { EntryBar } from '~/components/kit/forms/EntryBar'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { InputItem } from '~/components/kit/forms/InputItem'
import { RadioItem } from '~/components/kit/forms/RadioItem'
import { Arrow } from '~/components/kit/icons/Arrow'
import { ListPickerItem } from '~/components/kit/pickers/ListPickerItem'
import { lazySheet } from '~/components/kit/popups/lazySheet'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { navigateTo, type PageUrl } from '~/platform/navigation'
import { onShow } from '~/platform/visibility'
import { ownFace } from '~/services/company/faces'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { loginName } from '~/services/core/values/checks'
import { maskMobile, sensitiveInfoToHide } from '~/services/core/values/mask'
import type { AccountRecord } from '~/services/methods/account'
import { MyAccount } from './MyAccount'
import styles from './myAccount.module.css'

/**
 * The dynamic import keeps the popup's code apart from the page's. It is rendered only while
 * changeCompany is true.
 */
const CompanyPopup = lazySheet(() => import('~/components/account/CompanyPopup'))

/**
 * The values are the codes kept in the record, the labels are only for reading. An empty code is
 * passed to the radio row as null.
 */
const sexes: { label: string; value: AccountRecord['Sex'] }[] = [
  { label: '男', value: 'M' },
  { label: '女', value: 'F' },
]

/**
 * Gives back a handler, so calling it while rendering does not navigate yet; the click does.
 */
const opens = (url: PageUrl) => () => navigateTo({ url })

/**
 * The input sits inside the label, so a tap on the text or the face opens the file chooser too.
 */
const AvatarItem = ({ url, onChange }: { url: string; onChange: (file: File) => void }) => (
  <label className={styles.avatar}>
    头像
    <Face url={url} className={styles.face} />
    <Arrow />
    <input
      type="file"
      accept="image/*"
      onChange={({ currentTarget }) => {
        // Must be read before the value is cleared below, because clearing empties the list. The
        // File taken out here stays usable. Where nothing was chosen this is undefined, and
        // onChange is not called.
        const file = currentTarget.files?.[0]
        if (file) onChange(file)
        // Without this the browser would not report the same picture when it is chosen again after a failure.
        currentTarget.value = ''
      }}
    />
  </label>
)

export default HOC()(function MyAccountPage() {
  // Only seeds the model. After that the page shows page.user, which is read again after a save
  // and when the page is shown.
  const signedIn = useUser()
  // The departments are asked for at once because departmentName looks the stored code up in them.
  // Until they are there it falls back to the name in the record.
  const page = useModel(
    () => new MyAccount(signedIn),
    ({ departments, askDepartments }) => departments.ask(askDepartments),
  )
  // Begins with the user's own code. The mark is kept here and not in the popup, so that it
  // survives closing: the popup is unmounted when changeCompany turns false.
  const [changePerson, setChangePerson] = useState(() => page.user.EmpCode)
  // The visit is logged when the effect runs, and not again each time the page is shown. readUser
  // can be passed without its object because MyAccount binds its methods; the same holds for
  // setHeadImg, save, logout and change.
  useEffect(() => {
    QlpTrack('我的账号')
    return onShow(page.readUser)
  }, [page])
  // The hints for phone number and e-mail address are masked from user, since shown leaves both
  // empty until something is typed.
  const { user, shown, change, departments } = page
  const { CostDetail } = user.MyInfo.Result
  return (
    <Page>
      <Navbar>我的账号</Navbar>
      <Cards>
        <Card rows>
          <AvatarItem url={ownFace(user)} onChange={page.setHeadImg} />
          <InputItem label="姓名" value={shown.EmpName ?? ''} onChange={(EmpName) => change({ EmpName })} />
          <InputItem
            label="姓（拼音）"
            placeholder="请输入您的姓氏拼音"
            value={shown.LastNameEn ?? ''}
            onChange={(LastNameEn) => change({ LastNameEn })}
          />
          <InputItem
            label="名（拼音）"
            placeholder="请输入您的名字拼音"
            value={shown.FirstNameEn ?? ''}
            onChange={(FirstNameEn) => change({ FirstNameEn })}
          />
          <RadioItem
            label="性别"
            list={sexes}
            value={shown.Sex || null}
            onChange={({ value }) => change({ Sex: value })}
          />
          <InputItem
            label="手机号码"
            type="phone"
            placeholder={maskMobile(user.Phone) || '请输入您的手机号码'}
            value={shown.Phone}
            onChange={(text) => change({ Phone: loginName(text) })}
          />
          <InputItem
            label="电子邮箱"
            type="email"
            placeholder={sensitiveInfoToHide(user.Email) || '请输入您的电子邮箱'}
            value={shown.Email}
            onChange={(text) => change({ Email: text.trim() })}
          />
        </Card>
        <Card rows>
          <InfoItem
            label="公司"
            value={user.CorpName}
            isEditing={page.companyList.length > 0}
            onClick={() => page.showCompanies(true)}
          />
          <ListPickerItem
            label="所属部门"
            value={shown.DeptCode}
            text={page.departmentName}
            list={{
              title: '所属部门',
              rows: departments.state === 'ready' ? departments.rows : page.askDepartments,
              // The key is the code that is compared with DeptCode. While the rows are not ready,
              // the list gets the function that asks for them instead of the rows. A choice
              // changes code and name together, so the draft never joins the code of one
              // department to the name of another.
              keyOf: ({ value }) => value,
              textOf: ({ NameCn }) => NameCn,
            }}
            onChange={({ value, NameCn }) => change({ DeptCode: value, DeptName: NameCn })}
          />
          <InfoItem label="账号角色" value={user.Permission?.Role?.RoleName} />
          {CostDetail && <InfoItem label="成本中心" value={CostDetail.CostName} />}
        </Card>
        <Card rows>
          <EntryBar label="账号安全" onClick={opens('/packageAccount/pages/SafeAccount/accountSafe/index')} />
        </Card>
        <Card rows>
          <EntryBar label="证件信息" onClick={opens('/packageAccount/pages/proofInfo/index')} />
          <EntryBar label="差旅政策" onClick={opens('/packageAccount/pages/tripPolicy/tripPolicy')} />
          <EntryBar label="审批规则" onClick={opens('/packageAccount/pages/approvalRule/approvalRule')} />
        </Card>
        <Button large kind="second" onClick={page.logout}>
          退出登录
        </Button>
      </Cards>
      <BottomBar>
        <Button onClick={page.save}>保存</Button>
      </BottomBar>
      {page.changeCompany && (
        <CompanyPopup
          user={user}
          companies={page.companyList}
          changePerson={changePerson}
          onMark={setChangePerson}
          onClose={() => page.showCompanies(false)}
        />
      )}
    </Page>
  )
})
