/*
 * Shows the status name of an invoice as a tag, green once issued and otherwise amber; without a
 * name, nothing.
 */
import { Tag } from '~/components/kit/display/Tag'
import { INVOICE_ISSUED } from '~/services/codes/invoices'
import type { InvoiceRecord } from '~/services/methods/afterSales'

export const InvoiceStatus = ({ record }: { record: InvoiceRecord }) =>
  record.DocStatusCName ? (
    <Tag tone={record.DocStatusID === INVOICE_ISSUED ? 'green' : 'amber'}>{record.DocStatusCName}</Tag>
  ) : null
