import { BusinessTrip, type BusinessTripProps } from './BusinessTrip'
import { ViolateOrder, type ViolateOrderProps } from './ViolateOrder'

type RequestNotesProps = ({ type?: 'requestNote' } & BusinessTripProps) | ({ type: 'order' } & ViolateOrderProps)

/** The card of a business-trip application or an order in the lists of approvals. */
export const RequestNotes = (props: RequestNotesProps) =>
  props.type === 'order' ? <ViolateOrder {...props} /> : <BusinessTrip {...props} />
