/*
 * Rebuilds the stay from the filled-in form and shows it for confirmation. One Hotel feeds the
 * cards, the toolbar and the Confirmation, which in turn supplies the approval and the submit
 * action. A change of payment goes into the store first and then has the approval looked up again.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { useUser } from '~/components/account/useUser'
import { BookToolbar } from '~/components/booking/BookToolbar'
import { ApprovalCard } from '~/components/booking/form/ApprovalCard'
import { Cards } from '~/components/kit/chrome/Page'
import { Form } from '~/components/kit/forms/Form'
import { useModel } from '~/components/kit/useModel'
import { OwnPaymentCard } from '~/components/payments/OwnPaymentCard'
import type { FilledIn } from '~/services/booking/bookingEntries'
import { Confirmation } from '~/services/booking/Confirmation'
import type { HotelDetailHandoff } from '~/services/hotels/handOffs'
import { Hotel, type HotelEntries } from './Hotel'
import { orderableStay } from './orderableStay'
import { RoomCard } from './RoomCard'
import { StayForm } from './StayForm'

/** The last look at a stay: only the way of paying can still be changed. */
export default observer(function ConfirmStay({ props, entries }: FilledIn<HotelDetailHandoff, HotelEntries>) {
  const user = useUser()
  // Created on the first render alone, so a changed payment survives later renders. The entries
  // override the constructor's defaults; begin is not called here, as it would seat the travellers
  // anew and overwrite the guests.
  const [store] = useState(() => new Hotel(props, entries))
  // Wraps the same store that the cards show, so it must be created after it.
  const confirmation = useModel(
    () => new Confirmation(orderableStay(store, user)),
    (page) => page.load(),
  )
  // StayForm needs a Form even when nothing is editable. This page does not consult it: submitting
  // goes straight to the confirmation.
  const [form] = useState(() => new Form())
  return (
    <>
      <Cards>
        {!props.isPrivate && (
          <OwnPaymentCard
            value={store.entries.payment}
            credit={(amount) => `企业额度剩余：￥${amount}`}
            cash={(amount) => `余额：￥${amount}`}
            onChange={(payment) => {
              // This must come before the approval is asked for, or the request would still see
              // the old payment.
              store.change({ payment })
              // Who approves can depend on who pays.
              void confirmation.tryApproval()
            }}
          />
        )}
        <RoomCard store={store} />
        <StayForm store={store} form={form} isEditing={false} />
        <ApprovalCard approval={confirmation.approval} />
      </Cards>
      <BookToolbar store={store} onSubmit={confirmation.submit} />
    </>
  )
})
