/*
 * Holds a local copy of an address and hands it to the owner only when the confirm button is
 * pressed. Each input passes its new value to `change`, which makes the next draft, and every
 * drawing gives the form that draft's texts through `getField`. The button lets the form validate
 * first and calls `onChange` with the whole draft only if that succeeds. Until the owner unmounts
 * the editor the draft stays, so a failed save loses no typing.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Form } from '~/components/kit/forms/Form'
import { InputItem } from '~/components/kit/forms/InputItem'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import type { AddressDraft } from '~/services/places/deliveryAddresses'
import { AreaItem } from './AreaItem'
import { areaText } from './regions'

interface AddressEditProps {
  /** The address to edit; without it a new one is entered. */
  value?: AddressDraft
  /** Asks for the recipient's e-mail address instead of the postcode. */
  withEmail?: boolean
  onBack: () => void
  /** The owner closes the editor once the address is kept. */
  onChange: (address: AddressDraft) => void
}

/**
 * Every new address starts from this one object, so it must not be written to; `change` copies
 * instead. Having no `ID`, it gets the title for a new address and makes `AddressBook.save` add
 * one.
 */
const blank: AddressDraft = { Consignee: '', Phone: '', Address: '', PostCode: '' }

/** Edits a delivery address; drawn while it is open. */
export function AddressEdit({ value = blank, withEmail, onBack, onChange }: AddressEditProps) {
  // `value` counts only at mounting: a later prop does not replace the draft.
  const [draft, setDraft] = useState(value)
  const [form] = useState(() => new Form())
  const title = `地址信息${value.ID ? '编辑' : '新增'}`
  // Fields without an input survive: { ID: 7, Phone: '1' } with { Phone: '12' } becomes { ID: 7,
  // Phone: '12' }, and the `ID` still marks an edit.
  const change = (part: Partial<AddressDraft>) => setDraft({ ...draft, ...part })
  return (
    <PopupPage
      title={title}
      onBack={onBack}
      footer={
        <BottomBar>
          <Button onClick={() => form.validateFields() && onChange(draft)}>确定</Button>
        </BottomBar>
      }
    >
      <Cards>
        <Card rows>
          <AreaItem
            {...form.getField(areaText(draft.Area))}
            errorInfo="请选择地区"
            required
            value={draft.Area}
            onChange={(Area) => change({ Area })}
          />
          <InputItem
            {...form.getField(draft.Address)}
            label="详细地址"
            required
            placeholder="街道门牌、楼层房间号等信息"
            textarea
            onChange={(Address) => change({ Address })}
          />
          <InputItem
            {...form.getField(draft.Consignee)}
            label="收件人姓名"
            required
            onChange={(Consignee) => change({ Consignee })}
          />
          <InputItem
            {...form.getField(draft.Phone, 'phone')}
            label="收件人手机"
            required
            type="phone"
            onChange={(Phone) => change({ Phone })}
          />
          {withEmail ? (
            <InputItem
              {...form.getField(draft.Email ?? '', 'email')}
              label="收件人邮箱"
              optional
              type="email"
              onChange={(Email) => change({ Email })}
            />
          ) : (
            <InputItem
              {...form.getField(draft.PostCode ?? '')}
              label="收件人邮编"
              optional
              validator={(code) => /^(\d{6})?$/.test(code)}
              errorInfo="请输入正确的邮编"
              type="number"
              maxLength={6}
              onChange={(PostCode) => change({ PostCode })}
            />
          )}
        </Card>
      </Cards>
    </PopupPage>
  )
}
