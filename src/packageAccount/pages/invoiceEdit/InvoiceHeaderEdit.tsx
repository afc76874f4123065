/*
 * Edits one title of the book, or a new one, by showing the title rows of InvoiceForm over an
 * Invoice and a Form of its own. The book is called only on save or delete, and the popup closes
 * once that call has succeeded.
 */
import { useState } from 'react'
import type { InvoiceTitles } from '~/components/invoices/InvoiceTitles'
import { Toolbar } from '~/components/kit/chrome/Toolbar'
import { Form } from '~/components/kit/forms/Form'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { Invoice } from '~/services/invoices/Invoice'
import type { InvoiceHead } from '~/services/methods/afterSales'
import { InvoiceForm } from './InvoiceForm'

interface InvoiceHeaderEditProps {
  book: InvoiceTitles
  /** The title to edit; missing for a new one. */
  data?: InvoiceHead
  onClose: () => void
}

/** Saves or deletes one title of the book; drawn while it is open. */
export function InvoiceHeaderEdit({ book, data, onClose }: InvoiceHeaderEditProps) {
  // Made once per mount: a later change of data would not reach the store, so another title needs
  // a new mount.
  const [store] = useState(() => new Invoice(data))
  const [form] = useState(() => new Form())
  async function save() {
    // Invalid rows stop the call to the book, and a falsy answer keeps the popup open with what
    // was typed. A new title passes undefined as its ID.
    if (form.validateFields() && (await book.addHeadline(store.invoice, data?.ID))) onClose()
  }
  async function remove() {
    if (data && (await book.deleteInvoiceHeadD(data.ID))) onClose()
  }
  return (
    <PopupPage
      title={data ? '编辑发票信息' : '新增发票抬头'}
      onBack={onClose}
      footer={
        <Toolbar
          buttonList={[
            { text: '删除', isShow: data !== undefined, onClick: remove },
            { text: '保存', primary: true, onClick: save },
          ]}
        />
      }
    >
      <InvoiceForm isInvoiceHeader store={store} form={form} />
    </PopupPage>
  )
}
