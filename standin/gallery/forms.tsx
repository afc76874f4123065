/*
 * Shows the form controls in their various states and runs one small form that is really checked.
 * In Checked, each edit goes into a single values object, getField turns the current values into
 * props for the items, and the submit button calls validateFields on the same Form before it shows
 * the toast. Forms sets this beside samples that mostly take fixed values. A shared switch and a
 * phone number are the only state it keeps for them.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Card } from '~/components/kit/display/Card'
import { BlockItem } from '~/components/kit/forms/BlockItem'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import { EntryBar } from '~/components/kit/forms/EntryBar'
import { Form } from '~/components/kit/forms/Form'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { InputItem } from '~/components/kit/forms/InputItem'
import { InputNumber } from '~/components/kit/forms/InputNumber'
import { PickerItem } from '~/components/kit/forms/PickerItem'
import { RadioItem } from '~/components/kit/forms/RadioItem'
import { SearchItem } from '~/components/kit/forms/SearchItem'
import { TextField } from '~/components/kit/forms/TextField'
import { IconButton } from '~/components/kit/icons/IconButton'
import { showToast } from '~/platform/overlay'
import { Sample } from './frame/Sample'

/**
 * Used as it stands by the gender rows. The invoice sample spreads it into a new array and adds an
 * option with value 3, so this list isn't changed by it.
 */
const genders = [
  { value: 1, label: '男' },
  { value: 2, label: '女' },
]
/**
 * Values are the index plus one, so '客户拜访' is 1 and '其他' is 5. That keeps 0 free to mean that no
 * reason is chosen, which is how Checked starts.
 */
const reasons = ['客户拜访', '项目实施', '参加会议', '培训学习', '其他'].map((label, value) => ({
  value: value + 1,
  label,
}))
/**
 * Shared by the samples that have to cope with more text than fits: info rows with and without a
 * line limit, a text area, a check item and a block item.
 */
const longName = '华东区域销售与客户成功中心（上海张江高科技园区第二办公楼）企业差旅业务拓展部'

function Checked() {
  // The same Form has to serve getField during render and validateFields at the later tap. The
  // initializer builds it once; a new one at each render would not be the one the fields were
  // given.
  const [form] = useState(() => new Form())
  // Gender starts as null and reason as 0, neither of which is a value in its list, so nothing is
  // preselected. The assertion on gender is needed because the type would otherwise be inferred as
  // null alone and refuse 1 or 2.
  const [values, setValues] = useState({
    name: '',
    phone: '',
    email: '',
    gender: null as number | null,
    reason: 0,
    note: '',
  })
  // Lays one change over the values of the current render, so the other fields keep what they had.
  // Two calls within one event would both start from the same values and the second would undo the
  // first; put both fields into one call instead. The phone field cleans its text before calling
  // this, dropping all but digits and keeping eleven: '138-0000-00012' becomes '13800000001'.
  const set = (change: Partial<typeof values>) => setValues({ ...values, ...change })
  // In each item onChange follows the spread of getField, so the handler written here wins over
  // one that the spread might bring. Phone and email pass a second argument to getField naming
  // their format; the other fields pass the value alone. On submit, && lets the toast appear only
  // if validateFields returns a truthy result.
  return (
    <>
      <Card rows>
        <InputItem label="姓名" required {...form.getField(values.name)} onChange={(name) => set({ name })} />
        <InputItem
          label="联系号码"
          type="phone"
          required
          prefix="+86"
          {...form.getField(values.phone, 'phone')}
          onChange={(phone) => set({ phone: phone.replace(/\D/g, '').slice(0, 11) })}
        />
        <InputItem
          label="邮箱"
          type="email"
          optional
          {...form.getField(values.email, 'email')}
          onChange={(email) => set({ email })}
        />
        <RadioItem
          label="性别"
          required
          list={genders}
          {...form.getField(values.gender)}
          onChange={({ value }) => set({ gender: value })}
        />
        <PickerItem
          label="出差原因"
          required
          range={reasons}
          {...form.getField(values.reason)}
          onChange={({ value }) => set({ reason: value })}
        />
        <InputItem label="备注" textarea optional {...form.getField(values.note)} onChange={(note) => set({ note })} />
      </Card>
      <div style={{ padding: '0.5rem 0' }}>
        <Button large onClick={() => form.validateFields() && showToast({ title: '全部填写正确' })}>
          提交
        </Button>
      </div>
    </>
  )
}

export default function Forms() {
  // Drives three check items at once. The one with its box on the right gets the inverse, so at
  // first two are checked and it is not, and one tap on any of them reverses all three.
  const [isOn, setOn] = useState(true)
  // Belongs to the mobile text field alone, which passes its text straight to setPhone, without
  // the digit filter that Checked applies.
  const [phone, setPhone] = useState('13801722719')
  // Also handed to the one-line info row as onShowTip, so asking for its full text visibly flips
  // the check items further down.
  const toggle = () => setOn(!isOn)
  return (
    <>
      <Sample name="Form: the first fault is named, shown and focused" bare>
        <Checked />
      </Sample>
      <Sample name="InfoItem, InputNumber, EntryBar" bare>
        <Card rows>
          <InfoItem label="姓名" value="陈思远" />
          <InfoItem label="成本中心" required isEditing />
          <InfoItem label="成本中心" isEditing value="华东销售中心" />
          <InfoItem label="所在部门" isEditing value={longName} />
          <InfoItem label="是否需要纸质行程单" isEditing value={longName} numberOfLines={1} onShowTip={toggle} />
          <InfoItem label="开户银行" isEditing disabled value="中国工商银行" />
          <InfoItem label="服务说明" column value={longName} />
          <InfoItem label="房间数">
            <InputNumber label="房间数" max={5} />
          </InfoItem>
          <InfoItem label="同行人" isEditing isMuliti>
            <Button kind="row-second">陈思远</Button>
          </InfoItem>
          <EntryBar label="账号安全" rightText="已绑定邮箱" />
        </Card>
      </Sample>
      <Sample name="InputItem: with a link, read only, disabled, several lines" bare>
        <Card rows>
          <InputItem label="验证码" type="number" maxLength={6} suffix="发送验证码" />
          <InputItem label="证件号" value="310104199001012719" isEditing={false} />
          <InputItem label="证件号" value="310104199001012719" disabled />
          <InputItem label="出差事由" required textarea value={longName} />
        </Card>
      </Sample>
      <Sample name="RadioItem: none chosen, plain, read only" bare>
        <Card rows>
          <RadioItem label="性别" list={genders} value={null} />
          <RadioItem
            label="发票类型"
            list={[...genders, { value: 3, label: '增值税专用发票' }]}
            value={3}
            isDefault={false}
          />
          <RadioItem label="性别" list={genders} value={2} isEditing={false} />
        </Card>
      </Sample>
      <Sample name="CheckItem, BlockItem" bare>
        <Card rows>
          <CheckItem checked={isOn} onChange={toggle}>
            国内航空意外险 标准保障 <Button kind="link">保险说明</Button>
          </CheckItem>
          <CheckItem position="right" checked={!isOn} onChange={toggle} align="start">
            {longName}
          </CheckItem>
          <CheckItem
            checked={isOn}
            actions={<IconButton icon="edit" label="编辑方以宁" onClick={() => {}} />}
            onChange={toggle}
          >
            方以宁
          </CheckItem>
          <CheckItem disabled renderWarn="与已选员工的差旅政策不同">
            顾清和
          </CheckItem>
          <CheckItem checked isEditing={false} transparent>
            只读
          </CheckItem>
          <BlockItem label="华东销售中心" isSelected />
          <BlockItem label={longName} extraContent="下级" />
          <BlockItem label="总裁办公室" operable={false} />
        </Card>
      </Sample>
      <Sample name="TextField, SearchItem">
        <div style={{ display: 'grid', gap: '0.5rem' }}>
          <TextField
            icon="mobile"
            placeholder="请输入手机号码"
            type="phone"
            value={phone}
            suffix={<Button kind="link">发送验证码</Button>}
            onChange={setPhone}
          />
          <TextField icon="verify-code" placeholder="请输入验证码" value="" onChange={() => {}} />
          <SearchItem />
          <SearchItem placeholder="北京 / beijing / bj / bjs" buttonTxt="搜索" />
          <SearchItem isEditing={false} placeholder="位置/品牌/酒店名" />
        </div>
      </Sample>
    </>
  )
}
