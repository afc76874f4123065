import { IconButton } from '~/components/kit/icons/IconButton'
import { AdditionalInfo } from './AdditionalInfo'
import type { TravellersTrip, TravellingEmployee, TravellingPassenger } from './records'
import { TravellerFacts } from './TravellerFacts'
import styles from './TravellerRow.module.css'

interface TravellerRowProps {
  traveller: TravellingEmployee | TravellingPassenger
  trip: TravellersTrip
  isEditing: boolean
  onEdit: () => void
  /** Without it the traveller stays. */
  onRemove?: () => void
}

/** A traveller on a card of the booking. */
export const TravellerRow = ({ traveller, trip, isEditing, onEdit, onRemove }: TravellerRowProps) => (
  <div className={styles.row}>
    {isEditing && onRemove && (
      <IconButton className={styles.remove} icon="remove-person" label="移除" onClick={onRemove} />
    )}
    <TravellerFacts traveller={traveller} proofTypes={trip.proofTypes}>
      {!isEditing && traveller.ServiceItem && (
        <AdditionalInfo flightList={trip.flightList ?? []} serviceItem={traveller.ServiceItem} />
      )}
    </TravellerFacts>
    {isEditing && <IconButton className={styles.edit} icon="0xe806" label="编辑旅客" size={24} onClick={onEdit} />}
  </div>
)
