import { AdditionalInfo } from './AdditionalInfo'
import { PersonRow } from './PersonRow'
import type { TravellersTrip, TravellingEmployee, TravellingPassenger } from './records'
import { TravellerFacts } from './TravellerFacts'

interface TravellerRowProps {
  traveller: TravellingEmployee | TravellingPassenger
  trip: TravellersTrip
  isEditing: boolean
  onEdit: () => void
  /** Called to remove the traveller; without it they cannot be removed. */
  onRemove?: () => void
}

/** A traveller on a card of the booking. */
export const TravellerRow = ({ traveller, trip, isEditing, onEdit, onRemove }: TravellerRowProps) => (
  <PersonRow {...(isEditing && { onEdit, onRemove })}>
    <TravellerFacts traveller={traveller} trip={trip}>
      {!isEditing && traveller.ServiceItem && (
        <AdditionalInfo flightList={trip.flightList ?? []} serviceItem={traveller.ServiceItem} />
      )}
    </TravellerFacts>
  </PersonRow>
)
