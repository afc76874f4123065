/*
 * Shows a trip's travellers as checkboxes over a shared `TripTravellers`, which holds the ticks
 * and decides who may join them. A tick redraws the row, and whoever can no longer be added is
 * disabled, with the reason beside the name.
 */
import { observer } from 'mobx-react-lite'
import { CheckBox } from '~/components/kit/forms/CheckBox'
import { DescribeModal } from '~/components/kit/popups/DescribeModal'
import styles from './ItineraryDetails.module.css'
import type { TripTravellers } from './TripTravellers'

export const otherPolicy = '差旅政策不一致，无法一同锁定'

/** Those who travel, each with a tick that says whether the trip is booked for them. */
export const MultiTraveler = observer(function MultiTraveler({ travellers }: { travellers: TripTravellers }) {
  // `toggle` may be taken off its object because `TripTravellers` binds its methods. A single
  // traveller appears checked without a tick.
  const { people, booked, canTick, toggle } = travellers
  return (
    <div className={styles.travellers}>
      <span className={styles.label}>出差人：</span>
      <div className={styles.people}>
        {people.map((person) => (
          <span key={person.PersonCode} className={styles.traveller}>
            <CheckBox
              label={person.FullName}
              checked={booked.includes(person)}
              disabled={!canTick(person)}
              onChange={() => toggle(person)}
            />
            {!canTick(person) && <DescribeModal content={otherPolicy} />}
          </span>
        ))}
      </div>
    </div>
  )
})
