/*
 * Draws the page that requests an invoice over the orders handed over from the list. withRecord
 * reads the hand-off, and InvoiceEdit builds one InvoiceRequest from its InvoiceDocs. The form,
 * the submit button and the book of titles all act on that object.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { useModel } from '~/components/kit/useModel'
import { withRecord } from '~/components/shell/withRecord'
import { redirectTo } from '~/platform/navigation'
import { invoiceHandOff } from '~/services/invoices/invoices'
import type { InvoiceDoc } from '~/services/methods/afterSales'
import { getRegion } from '~/services/places/getRegion'
import { InvoiceForm } from './InvoiceForm'
import { InvoiceHeaderList } from './InvoiceHeaderList'
import { InvoiceRequest } from './InvoiceRequest'

const InvoiceEdit = observer(({ booking }: { booking: { InvoiceDocs: InvoiceDoc[] } }) => {
  const page = useModel(
    () => new InvoiceRequest(booking.InvoiceDocs),
    (made) => made.begin(),
  )
  // The regions are fetched early, so that they are there when a paper invoice needs an address.
  useEffect(() => void getRegion(), [])
  // The book is mounted only while open, so each opening makes a new InvoiceTitles and loads the
  // titles afresh. A chosen title goes to page.chooseTitle, which decides whether the book closes.
  return (
    <Page>
      <Navbar>申请开票</Navbar>
      <InvoiceForm store={page.store} form={page.form} onOpenBook={() => page.setBookOpen(true)} />
      <BottomBar>
        <Button onClick={page.submit}>提交申请</Button>
      </BottomBar>
      {page.isBookOpen && <InvoiceHeaderList onChange={page.chooseTitle} onClose={() => page.setBookOpen(false)} />}
    </Page>
  )
})

/**
 * A request makes no sense without handed-over orders, so when their record is gone the user gets
 * a text and a way to the list where orders are ticked.
 */
export default withRecord(
  '申请开票',
  {
    read: () => invoiceHandOff.read(),
    track: false,
    gone: {
      text: '请选择订单进行开票',
      action: '选择订单',
      leave: () => redirectTo({ url: '/packageAccount/pages/invoiceList/index' }),
    },
  },
  InvoiceEdit,
)
