/*
 * Draws the popup that adds or edits a receiving account. An AccountForm, created once per mount,
 * holds the fields; every input shows a field and writes back through set, while the account type
 * goes through setType. The chosen type decides the labels, whether a number row appears and
 * whether the bank rows are drawn. Saving goes through the form, and the owner hears of it only on
 * success.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Tips } from '~/components/kit/display/Tips'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { InputItem } from '~/components/kit/forms/InputItem'
import { PickerItem } from '~/components/kit/forms/PickerItem'
import type { PickerList } from '~/components/kit/pickers/ListPicker'
import { ListPickerItem } from '~/components/kit/pickers/ListPickerItem'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { CityList } from '~/components/places/CityList'
import { banks } from '~/parked/expense/tables/banks'
import { certTypes } from '~/parked/expense/tables/certTypes'
import { destnations } from '~/parked/expense/tables/destnations'
import { issueTypes } from '~/parked/expense/tables/issueTypes'
import type { ReceivingAccount } from '~/services/methods/expense'
import { AccountForm, type AccountOwner } from './AccountForm'

/**
 * The banks come from a local table, so neither opening nor searching the picker asks the backend.
 */
const bankList: PickerList<(typeof banks)[number]> = {
  title: '选择分支行',
  placeholder: '搜索',
  header: (
    <Tips
      wide
      showClose
      text="部分农村信用社股份制改革为农村商业银行、农村合作银行后，仍归类在“农村信用社”下；在农村商业银行、农村合作银行中找不到所需银行时，可尝试在“农村信用社”下查找。"
    />
  ),
  rows: banks,
  keyOf: ({ id }) => id,
  textOf: ({ name }) => name,
  // Matches from the start of the name only; a word from its middle finds nothing.
  matches: ({ name }, text) => name.startsWith(text),
}

/**
 * Searches the places and their direct children, no deeper level. A code that the table lacks is
 * shown as it is.
 */
const cityName = (code: string) =>
  destnations.flatMap((place) => [place, ...(place.children ?? [])]).find((place) => place.code === code)?.name ?? code

/**
 * Each account type needs an entry here, which the Record type enforces when a type is added.
 */
const nameRows: Record<ReceivingAccount['issueType'], [label: string, placeholder?: string]> = {
  Bank: ['户名'],
  Alipay: ['户名', '请输入支付宝账号名称'],
  Cash: ['现金名称'],
  Other: ['户名'],
}
/**
 * Cash has no entry, which is how the editor knows to leave out the number row.
 */
const numberRows: Partial<typeof nameRows> = {
  Bank: ['银行卡号'],
  Alipay: ['账号', '请输入支付宝账号'],
  Other: ['账号'],
}

/**
 * The rows that only a bank account has. They work on the editor's form, so what is entered here
 * is saved along with the rest.
 */
const BankRows = observer(function BankRows({ form }: { form: AccountForm }) {
  const { fields, owner, set } = form
  const [isCityOpen, setCityOpen] = useState(false)
  // A city that was chosen here is known by its name, a stored one by its code alone.
  const [city, setCity] = useState('')
  // A public account must name its city and branch. For other accounts both are optional and two
  // optional certificate rows are added.
  const isPublic = owner.bankAccountType === 'ReceivingPublic'
  return (
    <>
      <ListPickerItem
        label="开户银行"
        required
        list={bankList}
        value={fields.bank?.id}
        text={fields.bank?.name}
        onChange={(bank) => set({ bank })}
      />
      <InfoItem
        label="开户省市"
        required={isPublic}
        isEditing
        value={city || (fields.openAccountCityCode && cityName(fields.openAccountCityCode))}
        onClick={() => setCityOpen(true)}
      />
      <InputItem
        label="分支行"
        required={isPublic}
        value={fields.bankBranch ?? ''}
        onChange={(bankBranch) => set({ bankBranch })}
      />
      {!isPublic && (
        <>
          <PickerItem
            label="证件类型"
            range={certTypes}
            rangeKey="name"
            valueKey="code"
            value={fields.certTypeCode}
            onChange={({ code }) => set({ certTypeCode: code })}
          />
          <InputItem label="证件号" value={fields.certNr ?? ''} onChange={(certNr) => set({ certNr })} />
        </>
      )}
      {isCityOpen && (
        <CityList
          type="hotel"
          title="开户省市"
          onBack={() => setCityOpen(false)}
          onChange={({ cityCode, cityName }) => {
            // The form keeps only the code, so the name is held here for display. It is lost when
            // the type changes and these rows unmount; the label then depends on looking up the
            // code. In this callback cityName is the chosen name and hides the function above.
            setCity(cityName)
            set({ openAccountCityCode: cityCode })
          }}
        />
      )}
    </>
  )
})

/**
 * Whatever is not named in the component's parameters is collected as the owner and passed to the
 * form.
 */
interface AccountEditProps extends AccountOwner {
  /** The account that is changed; none for a new one. */
  value?: ReceivingAccount
  /**
   * Runs when the user leaves the popup. A successful save calls onChange alone, so closing after
   * it is up to the owner.
   */
  onBack: () => void
  /** Called when the account is stored. */
  onChange: () => void
}

/** Enters an account that money is sent to. */
export const AccountEdit = observer(function AccountEdit({ value, onBack, onChange, ...owner }: AccountEditProps) {
  // Later changes of the owner or the value do not reach the form; another account needs a fresh
  // mount.
  const [form] = useState(() => new AccountForm(owner, value))
  const { fields, set } = form
  const { bankAccountType, businessCompany } = owner
  const [nameLabel, namePlaceholder] = nameRows[fields.issueType]
  // The empty fallback leaves the label undefined for Cash, and without a label the row is not
  // drawn.
  const [numberLabel, numberPlaceholder] = numberRows[fields.issueType] ?? []

  async function save(): Promise<void> {
    // When saving does not succeed, the popup stays as it is with the entered values.
    if (await form.save()) onChange()
  }

  // A private receiving account is offered only the first three types, so the order of the
  // issueTypes table matters. The type can be chosen for a new account but not for a stored one.
  // The name input is keyed by its label: going from Bank to Cash mounts a new input, while Bank
  // to Alipay keeps it, since both labels are the same. The currency row is fixed text and writes
  // nothing to the form.
  return (
    <PopupPage
      title={`${value ? '编辑' : '添加'}收款账号`}
      onBack={onBack}
      footer={
        <BottomBar>
          <Button onClick={() => void save()}>确定</Button>
        </BottomBar>
      }
    >
      <Tips wide showClose text="如需跨行转账，请维护好银行卡分支行信息" />
      <Cards>
        <Card rows>
          {businessCompany && <InfoItem label="往来单位" required value={businessCompany.companyName} />}
          <PickerItem
            label="账户类型"
            required
            range={bankAccountType === 'ReceivingPrivate' ? issueTypes.slice(0, 3) : issueTypes}
            rangeKey="name"
            value={fields.issueType}
            isEditing={!value}
            onChange={({ value: type }) => form.setType(type as ReceivingAccount['issueType'])}
          />
        </Card>
        <Card rows>
          <InputItem
            key={nameLabel}
            label={nameLabel}
            placeholder={namePlaceholder}
            required
            value={fields.accountName}
            onChange={(accountName) => set({ accountName })}
          />
          {numberLabel && (
            <InputItem
              label={numberLabel}
              placeholder={numberPlaceholder}
              required
              value={fields.accountNr}
              onChange={(accountNr) => set({ accountNr })}
            />
          )}
          {fields.issueType === 'Bank' && <BankRows form={form} />}
          <InfoItem label="收款币种" required value="CNY-人民币" />
        </Card>
      </Cards>
    </PopupPage>
  )
})
