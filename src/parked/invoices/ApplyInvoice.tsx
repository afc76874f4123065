/*
 * Collects an application for an invoice or an itinerary receipt and hands it to the owner. The
 * chosen tab decides which inputs are drawn and which values are handed over. All inputs are kept
 * in this component, outside the tabs, so switching tabs doesn't lose what was entered.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Form } from '~/components/kit/forms/Form'
import { InfoItem } from '~/components/kit/forms/InfoItem'
import { InputItem } from '~/components/kit/forms/InputItem'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { AddressBook } from '~/components/places/addresses/AddressBook'
import { AddressItem } from '~/components/places/addresses/AddressItem'
import { showToast } from '~/platform/overlay'
import type { InvoiceHead } from '~/services/methods/afterSales'
import type { AddressDraft } from '~/services/places/deliveryAddresses'
import { InvoiceItem } from './InvoiceItem'

/**
 * The order matters: the tab state is an index into this list, and its starting value 1 means the
 * electronic invoice.
 */
const kinds = [
  { title: '机票行程单', kind: 'itinerary' },
  { title: '普通发票(电子)', kind: 'electronic' },
  { title: '普通发票(纸质)', kind: 'paper' },
] as const

/** What the user wants, with what this kind needs. */
interface AppliedInvoice {
  /**
   * An electronic invoice comes with title and email, a paper one with title and address, an
   * itinerary with the address alone.
   */
  kind: (typeof kinds)[number]['kind']
  title?: InvoiceHead
  email?: string
  address?: AddressDraft
}

interface ApplyInvoiceProps {
  onBack: () => void
  /** The owner sends the application. */
  onSubmit: (application: AppliedInvoice) => void
}

/** Asks for the invoice or the itinerary receipt of a flight; drawn while it is open. */
export function ApplyInvoice({ onBack, onSubmit }: ApplyInvoiceProps) {
  const [tab, setTab] = useState(1)
  const [title, setTitle] = useState<InvoiceHead>()
  const [email, setEmail] = useState('')
  const [addresses] = useState(() => new AddressBook())
  const [form] = useState(() => new Form())
  // An index outside the list would count as electronic; the fallback also spares the code below
  // an undefined kind.
  const kind = kinds[tab]?.kind ?? 'electronic'
  const isElectronic = kind === 'electronic'

  function submit(): void {
    // Nothing is handed over while the form's check fails.
    if (!form.validateFields()) return
    // The address isn't registered with the form here, so its absence is checked by hand below and
    // reported in a toast.
    const { chosen: address } = addresses
    // Values that belong to another tab are left out: an email typed before switching to paper
    // stays in the state but isn't part of the application.
    if (isElectronic) onSubmit({ kind, title, email })
    else if (address) onSubmit(kind === 'paper' ? { kind, title, address } : { kind, address })
    else showToast({ title: '配送地址为必填项' })
  }

  return (
    <PopupPage
      title="申请发票"
      onBack={onBack}
      head={<ButtonBar plain tabs={kinds} activeTab={tab} onTabClick={setTab} />}
      footer={
        <BottomBar>
          <Button onClick={submit}>提交申请</Button>
        </BottomBar>
      }
    >
      <Cards>
        {kind !== 'itinerary' && (
          <Card rows>
            <InfoItem label="发票内容" value="机票" />
            <InvoiceItem {...form.getField(title?.Headline)} required isEditing value={title} onChange={setTitle} />
            {isElectronic && (
              <InputItem
                {...form.getField(email, 'email')}
                label="邮箱地址"
                required
                type="email"
                placeholder="用于接收电子发票"
                onChange={setEmail}
              />
            )}
          </Card>
        )}
        {!isElectronic && (
          <Card rows>
            <AddressItem store={addresses} withEmail />
          </Card>
        )}
      </Cards>
    </PopupPage>
  )
}
