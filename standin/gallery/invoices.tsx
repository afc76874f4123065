/*
 * Shows the rows and the form with which an invoice is requested. The title and area rows are
 * controlled by state of this component, while both address rows work on one AddressBook. The form
 * is mounted on demand, and what it submits is only shown as JSON in a dialog.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { Card } from '~/components/kit/display/Card'
import { AddressBook } from '~/components/places/addresses/AddressBook'
import { AddressItem } from '~/components/places/addresses/AddressItem'
import { AreaItem } from '~/components/places/addresses/AreaItem'
import { showModal } from '~/platform/dialog'
import type { InvoiceHead } from '~/services/methods/afterSales'
import type { Area } from '~/services/methods/company'
import { ApplyInvoice } from '../../src/parked/invoices/ApplyInvoice'
import { InvoiceItem } from '../../src/parked/invoices/InvoiceItem'
import { Row, Sample } from './frame/Sample'

/** Titles and addresses are those of whoever is signed in. */
export default function Invoices() {
  const [title, setTitle] = useState<InvoiceHead>()
  const [area, setArea] = useState<Area>()
  // The initialiser runs once per mount, so both AddressItems keep the same book across renders.
  // Built directly in the body, a new book would replace it on every render.
  const [addresses] = useState(() => new AddressBook())
  // Only onBack resets this. Submitting leaves the form mounted behind the dialog, so its values
  // can be compared with the JSON.
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <Sample name="InvoiceItem, AreaItem" bare>
        <Card rows>
          <InvoiceItem isEditing value={title} onChange={setTitle} />
          <AreaItem value={area} onChange={setArea} />
        </Card>
      </Sample>
      <Sample name="AddressItem: to choose, and settled" bare>
        <Card rows>
          <AddressItem store={addresses} fee={15} />
        </Card>
        <Card rows>
          <AddressItem store={addresses} fee={15} isEditing={false} />
        </Card>
      </Sample>
      <Sample name="ApplyInvoice">
        <Row>
          <Button kind="row-second" onClick={() => setOpen(true)}>
            申请发票
          </Button>
        </Row>
        {isOpen && (
          <ApplyInvoice
            onBack={() => setOpen(false)}
            onSubmit={(application) => void showModal({ content: JSON.stringify(application), showCancel: false })}
          />
        )}
      </Sample>
    </>
  )
}
