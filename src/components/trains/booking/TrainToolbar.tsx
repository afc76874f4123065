import { BookToolbar } from '~/components/booking/BookToolbar'
import type { TrainBooking } from './TrainBooking'

interface TrainToolbarProps {
  store: TrainBooking
  isEditing?: boolean
  onSubmit: () => void
}

/** The amount and the next step. What a change costs is settled by the railway. */
export const TrainToolbar = (props: TrainToolbarProps) => (
  <BookToolbar
    {...props}
    showZero
    title={props.store.filter.isChange ? '预估金额' : '应付金额'}
    words={{ list: '明细', currency: '￥', times: '*' }}
  />
)
