/*
 * Connects the train booking to the policy card that the products share. The store passes through
 * unchanged, and what is read from `filter` here makes the card follow each `change` of the
 * booking.
 */
import { observer } from 'mobx-react-lite'
import { BreachNotice } from '~/components/booking/form/BreachNotice'
import { PolicyCard } from '~/components/booking/form/PolicyCard'
import type { Form } from '~/components/kit/forms/Form'
import { verdictOf } from '~/services/trains/booking/grabbing'
import type { TrainBooking } from './TrainBooking'

interface TrainPolicyCardProps {
  store: TrainBooking
  form: Form
  isEditing?: boolean
}

/** Reasons and cost centre of a business trip by train. */
export const TrainPolicyCard = observer((props: TrainPolicyCardProps) => {
  const { filter } = props.store
  // A `recordID` makes the purpose and the cost centre count as settled, and both are then taken
  // from the record.
  const { isPrivate, recordID, businessPurpose, costs } = filter
  if (isPrivate) return null
  return (
    <PolicyCard
      {...props}
      settled={recordID ? { reason: businessPurpose, costCenterID: costs?.CostID } : undefined}
      notice={<BreachNotice chosen="火车票" content={verdictOf(filter).contentPolicy ?? ''} />}
    />
  )
})
