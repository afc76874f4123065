import { observer } from 'mobx-react-lite'
import { BreachNotice } from '~/components/booking/form/BreachNotice'
import { PolicyCard } from '~/components/booking/form/PolicyCard'
import type { Form } from '~/components/kit/forms/Form'
import type { TrainBooking } from './TrainBooking'

interface TrainPolicyCardProps {
  store: TrainBooking
  form: Form
  isEditing?: boolean
}

/** Reasons and cost centre of a business trip by train. */
export const TrainPolicyCard = observer((props: TrainPolicyCardProps) => {
  const { isPrivate, items, recordID, businessPurpose, costs } = props.store.filter
  if (isPrivate) return null
  return (
    <PolicyCard
      {...props}
      settled={{ reason: recordID && businessPurpose, costCenterID: costs?.CostID }}
      notice={<BreachNotice chosen="火车票" content={items.contentPolicy ?? ''} />}
    />
  )
})
