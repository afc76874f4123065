import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { BookToolbar } from '~/components/booking/BookToolbar'
import { ApprovalCard } from '~/components/booking/form/ApprovalCard'
import { Cards } from '~/components/kit/chrome/Page'
import { Form } from '~/components/kit/forms/Form'
import { OwnPaymentCard } from '~/components/payments/OwnPaymentCard'
import { Confirmation } from '~/services/booking/Confirmation'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import type { AccountRecord } from '~/services/methods/account'
import type { FilledStay } from './bookingSnapshot'
import { Hotel } from './Hotel'
import { orderableStay } from './orderableStay'
import { RoomCard } from './RoomCard'
import { StayForm } from './StayForm'

/** The last look at a stay: only the way of paying can still be changed. */
export default observer(function ConfirmStay({ props, entries }: FilledStay) {
  const [store] = useState(() => new Hotel(props, entries))
  const [confirmation] = useState(
    () => new Confirmation(orderableStay(store, AccountInfo.getUserInfo() as AccountRecord)),
  )
  const [form] = useState(() => new Form())
  useEffect(() => void confirmation.load(), [confirmation])
  return (
    <>
      <Cards>
        {!props.isPrivate && (
          <OwnPaymentCard
            value={store.payment}
            credit={(amount) => `企业额度剩余：￥${amount}`}
            cash={(amount) => `余额：￥${amount}`}
            onChange={(payment) => {
              store.setPaymentType(payment)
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
