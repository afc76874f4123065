/*
 * Draws the card of outside travellers and opens the popups that change it. The travellers belong
 * to the owner: a choice, correction or removal goes up as a new array through `onChange`, and the
 * card changes when that comes back as `passengers`. Its own state only says which popup is open
 * and for whom. Corrections made from a row and those made within the list both go through
 * `replace`.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Card } from '~/components/kit/display/Card'
import { IconButton } from '~/components/kit/icons/IconButton'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import type { TravellersTrip, TravellingPassenger } from './records'
import { TravellerRow } from './TravellerRow'
import styles from './TravellerRow.module.css'

/**
 * The dynamic imports let the bundler keep both popups apart from the card's own code.
 */
const PassengerList = lazyPopup('选择乘机人', () => import('./PassengerList'))
const PassengerEdit = lazyPopup('编辑旅客', () => import('./PassengerEdit'))

interface SelectPassengerProps extends TravellersTrip {
  /**
   * Person codes must be unique here: they are the row keys, and `replace` swaps each record with
   * a matching code.
   */
  passengers: readonly TravellingPassenger[]
  /** False only shows them, with their extras. */
  isEditing?: boolean
  title?: string
  /** The whole list after a choice, a correction or a removal. */
  onChange: (passengers: TravellingPassenger[]) => void
}

/** The card of those who travel on a booking and are no employees. */
export const SelectPassenger = observer(
  ({ passengers, isEditing = true, title = '非员工旅客', onChange, ...trip }: SelectPassengerProps) => {
    const [isChoosing, setChoosing] = useState(false)
    const [edited, setEdited] = useState<TravellingPassenger>()
    // An empty card is left out when it is only shown, but stays while editing, since it carries
    // the button that adds somebody. The test follows the hooks because React needs them to run in
    // each render.
    if (!isEditing && passengers.length === 0) return null

    // Compares codes, as the saved record is another object. Somebody newly entered in the list
    // matches nobody, so the travellers stay as they were; a new person joins only through the
    // list's `onConfirm`.
    const replace = (saved: TravellingPassenger) =>
      onChange(passengers.map((passenger) => (passenger.PersonCode === saved.PersonCode ? saved : passenger)))

    return (
      <>
        <Card
          title={title}
          text={passengers.length > 0 && `已选择${passengers.length}人`}
          rightContent={
            isEditing && (
              <IconButton
                className={styles.add}
                icon="plus-circle"
                color="var(--coral-strong)"
                label={`添加${title}`}
                onClick={() => setChoosing(true)}
              />
            )
          }
          rows
        >
          {passengers.length > 0 &&
            passengers.map((passenger) => (
              <TravellerRow
                key={passenger.PersonCode}
                traveller={passenger}
                trip={trip}
                isEditing={isEditing}
                onEdit={() => setEdited(passenger)}
                onRemove={() => onChange(passengers.filter((other) => other !== passenger))}
              />
            ))}
        </Card>
        {isChoosing && (
          <PassengerList
            passengers={passengers}
            trip={trip}
            onBack={() => setChoosing(false)}
            onEdit={replace}
            onConfirm={(chosen) => {
              setChoosing(false)
              // The choice replaces the whole card, so whoever was unticked in the list is gone
              // from it.
              onChange(chosen)
            }}
          />
        )}
        {edited && (
          <PassengerEdit
            passenger={edited}
            trip={trip}
            onBack={() => setEdited(undefined)}
            onConfirm={(saved) => {
              setEdited(undefined)
              replace(saved)
            }}
          />
        )}
      </>
    )
  },
)
