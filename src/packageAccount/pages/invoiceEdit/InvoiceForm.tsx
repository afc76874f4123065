/*
 * Draws the rows of an invoice request, or only those of an invoice title, over one Invoice store.
 * The store decides which rows appear: a company adds tax and bank rows, a paper invoice adds the
 * delivery cards, a special one adds the consent. Each text row gets its props from field, which
 * joins the value in the store to the checks of the form. The component sends nothing itself; the
 * caller validates the form and uses the store.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { CheckBox } from '~/components/kit/forms/CheckBox'
import { CheckItem } from '~/components/kit/forms/CheckItem'
import type { Form } from '~/components/kit/forms/Form'
import { InputItem } from '~/components/kit/forms/InputItem'
import { PickerItem } from '~/components/kit/forms/PickerItem'
import { Iconfont } from '~/components/kit/icons/Iconfont'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { AreaItem } from '~/components/places/addresses/AreaItem'
import { readBackendRegions } from '~/components/places/addresses/regions'
import { InvoiceKind, TitleKind } from '~/services/codes/invoices'
import { deliveryMethod, type Invoice } from '~/services/invoices/Invoice'
import type { InvoiceApplication } from '~/services/methods/afterSales'
import styles from './invoiceEdit.module.css'

const kinds = [
  { value: InvoiceKind.Electronic, label: '普通发票（电子）' },
  { value: InvoiceKind.Special, label: '专用发票（电子）' },
  { value: InvoiceKind.Paper, label: '普通发票(纸质)' },
]

const titleKinds = [
  { value: TitleKind.Personal, label: '个人' },
  { value: TitleKind.Company, label: '单位' },
]

/**
 * With as const the names stay literal types, which field accepts as TextField; as plain strings
 * they would not compile.
 */
const registered = [
  ['RegistAddress', '注册地址'],
  ['RegistTel', '注册电话'],
  ['IssueBankName', '开户银行'],
  ['InvoiceAccountNr', '银行账号'],
] as const

/**
 * Maps each key to itself if its value is a string and to never if not, then reads the map by all
 * its keys, which joins the names that are left. The -? keeps undefined out of that union, which
 * an optional property would otherwise add.
 */
type TextField = {
  [K in keyof InvoiceApplication]-?: InvoiceApplication[K] extends string ? K : never
}[keyof InvoiceApplication]

interface InvoiceFormProps {
  store: Invoice
  /**
   * Has to be the same Form on which the caller later runs validateFields, since the rows get
   * their checks from this one.
   */
  form: Form
  /** Shows only the rows of an invoice title, to edit a saved one. */
  isInvoiceHeader?: boolean
  /** Opens the book of saved titles. */
  onOpenBook?: () => void
}

/**
 * Builds the props of one text row; a missing value shows as empty text. Props spread after the
 * result win, which is how a caller can lift required again.
 */
const field = ({ store, form }: InvoiceFormProps, name: TextField, kind?: 'phone' | 'email') => ({
  ...form.getField(store.invoice[name] ?? '', kind),
  required: true,
  onChange: (text: string) => store.change({ [name]: kind ? text.trim() : text }),
})

export const InvoiceForm = observer((props: InvoiceFormProps) => {
  const { store, isInvoiceHeader, onOpenBook } = props
  const { invoice, isCompany, isSpecial } = store
  // Without onOpenBook there is no button. InvoiceHeaderEdit passes none, so a title being edited
  // inside the book cannot open the book again.
  const book: ReactNode = onOpenBook && (
    <Button kind="link" className={styles.book} onClick={onOpenBook}>
      <Iconfont icon="title-book" size={16} />
      抬头薄
    </Button>
  )
  // The headline row has the title kind as its key, so switching between person and company mounts
  // a fresh input instead of reusing the old one under another label. For the registered rows the
  // order of the spreads matters: field sets required, and the later spread lifts it unless the
  // invoice is special. 开户银行 is thus marked 选填 on an ordinary company invoice and required on a
  // special one.
  return (
    <Cards>
      <Card rows>
        {!isInvoiceHeader && (
          <PickerItem
            label="发票类型"
            range={kinds}
            value={invoice.DocNatureID}
            onChange={({ value }) => store.setKind(value)}
          />
        )}
        {!isSpecial && (
          <PickerItem
            label="抬头类型"
            required
            range={titleKinds}
            value={invoice.HeadlineTypeID}
            onChange={({ value }) => store.setTitleKind(value)}
          />
        )}
        <InputItem
          key={invoice.HeadlineTypeID}
          {...field(props, 'Headline')}
          label={isCompany ? '单位名称' : '发票抬头'}
          suffixRender={book}
        />
        {isCompany && <InputItem {...field(props, 'TaxpayerIDNr')} label="单位税号" />}
        {isCompany &&
          registered.map(([name, label]) => (
            <InputItem
              key={name}
              {...field(props, name)}
              label={label}
              {...(!isSpecial && { required: false, optional: true, placeholder: '选填' })}
            />
          ))}
      </Card>
      {store.isPaper && <Delivery {...props} />}
      {!store.isPaper && !isInvoiceHeader && (
        <Card rows>
          <InputItem
            {...field(props, 'ContactEmail', 'email')}
            label="邮箱地址"
            type="email"
            placeholder="用于接收电子发票"
          />
        </Card>
      )}
      {isSpecial && <Statement store={store} />}
    </Cards>
  )
})

/**
 * The area is no text row and does not go through field, so InvoiceRequest.submit checks it
 * separately. A delivery method counts as chosen by identity: the store has to hold one of the
 * objects of deliveryMethod, as an equal copy would leave each row unticked.
 */
const Delivery = observer((props: InvoiceFormProps) => {
  const { area, setArea, delivery, setDelivery } = props.store
  return (
    <>
      <Card rows>
        <InputItem {...field(props, 'ContactPerson')} label="收票人姓名" placeholder="请输入您的姓名" />
        <InputItem
          {...field(props, 'ContactPhone', 'phone')}
          label="收票人电话"
          type="phone"
          placeholder="请输入您的手机号"
        />
        <AreaItem
          label="收票人地区"
          required
          placeholder="选择省/市/区"
          separator="/"
          read={readBackendRegions}
          value={area}
          onChange={setArea}
        />
        <InputItem {...field(props, 'ContactAddress')} label="详细地址" placeholder="街道门牌、楼层房间号等信息" />
      </Card>
      <Card rows title="配送方式" rightContent={`${delivery.name} ￥${delivery.price}元`}>
        {deliveryMethod.map((method) => (
          <CheckItem key={method.name} transparent checked={method === delivery} onChange={() => setDelivery(method)}>
            {method.name}￥{method.price}
          </CheckItem>
        ))}
      </Card>
    </>
  )
})

/**
 * Only the open state of the popup lives here. The consent is store.isReaded, which
 * InvoiceRequest.submit demands for a special invoice; opening or closing the text does not tick
 * it.
 */
const Statement = observer(({ store }: { store: Invoice }) => {
  const [showFloatXie, setShowFloatXie] = useState(false)
  return (
    <div className={styles.consent}>
      <CheckBox checked={store.isReaded} label="我已阅读并同意" onChange={store.toggleReaded} />
      <Button kind="link" onClick={() => setShowFloatXie(true)}>
        《开具增值税专用发票确认书》
      </Button>
      {showFloatXie && (
        <FloatLayout defaultPopup title="开具增值税专用发票确认书" onClose={() => setShowFloatXie(false)}>
          <p className={styles.paragraph}>
            根据国家税法及发票管理的相关规定，任何单位和个人不得要求他人开具与实际经营业务不符的增值税专用发票，包括未购买货物、未接受应税服务而要求开具，或要求开具的数量、金额与实际不符。上述行为均属于虚开增值税专用发票。
          </p>
          <p className={styles.paragraph}>
            本人已充分了解上述规定，承诺仅就本单位实际购买的货物或服务申请发票。如违反规定申请或使用增值税专用发票，由本人及本单位承担相应的法律后果。
          </p>
        </FloatLayout>
      )}
    </div>
  )
})
