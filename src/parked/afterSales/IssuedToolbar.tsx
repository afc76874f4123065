/*
 * Draws the bottom bar of an issued flight order and the steps that its refund and change buttons
 * start. Either button calls `begin`, the form that this creates brings up `RebookSteps`, and the
 * steps answer through `choose`, `sureEvent` and `close`. The invoice form has an open flag of its
 * own, both in the bar and in the button that stands alone.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { RebookSteps } from '~/components/afterSales/changes/RebookSteps'
import { Button } from '~/components/kit/buttons/Button'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { ApplyInvoice } from '~/parked/invoices/ApplyInvoice'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { AfterSalesKind } from '~/services/codes/orderKinds'
import { IssuedTickets } from './IssuedTickets'

/** The invoice form, which sends nothing: invoices are applied for on their own pages. */
const InvoiceForm = ({ onBack }: { onBack: () => void }) => <ApplyInvoice onBack={onBack} onSubmit={() => undefined} />

/** A button that shows the invoice form. */
export function OrderInvoice({ className }: { className?: string }) {
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <Button kind="second" className={className} onClick={() => setOpen(true)}>
        申请发票
      </Button>
      {isOpen && <InvoiceForm onBack={() => setOpen(false)} />}
    </>
  )
}

/** The bottom bar of an issued flight order, for a page that offers nothing else. */
export const IssuedToolbar = observer(({ store }: { store: OrderDetailStore }) => {
  // The initialiser runs once per mount, so a later `store` prop is not taken up: another order
  // needs a bar that is mounted afresh.
  const [tickets] = useState(() => new IssuedTickets(store))
  const [isInvoicing, setInvoicing] = useState(false)
  // Reading `form` while the observer renders is what draws the bar again when `begin` or `close`
  // replaces it.
  const { form } = tickets
  return (
    <>
      <Toolbar
        buttonList={[
          { text: '我要退票', onClick: () => tickets.begin(AfterSalesKind.Refund) },
          { text: '我要改签', onClick: () => tickets.begin(AfterSalesKind.Change) },
          { text: '申请发票', onClick: () => setInvoicing(true) },
          { text: '继续预订', primary: true },
        ]}
      />
      {isInvoicing && <InvoiceForm onBack={() => setInvoicing(false)} />}
      {form && (
        <RebookSteps
          form={form}
          notice="改签/退票订单需要取消登机牌或值机才可以办理改签/退票，请确定您已经取消登机牌或值机。"
          nextText="确定"
          taken={form.marked}
          onChosen={tickets.choose}
          onConfirm={tickets.sureEvent}
          onClose={tickets.close}
        />
      )}
    </>
  )
})
