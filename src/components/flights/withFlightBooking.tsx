import type { FunctionComponent } from 'react'
import { withRecord } from '~/components/shell/withRecord'
import { redirectTo } from '~/platform/navigation'
import { type FlightBookingHandoff, readFlightBooking } from '~/services/flights/flightHandOff'

/** A page of a flight booking, which needs the record that the page before has left. Without one the search begins anew. */
export const withFlightBooking = (title: string, Content: FunctionComponent<{ booking: FlightBookingHandoff }>) =>
  withRecord(
    title,
    {
      read: readFlightBooking,
      gone: {
        text: '行程信息已失效，请重新查询',
        action: '重新查询',
        leave: () => redirectTo({ url: '/pages/flights/index/index' }),
      },
    },
    Content,
  )
