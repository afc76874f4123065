import { observer } from 'mobx-react-lite'
import { otherPolicy } from '~/components/applications/MultiTraveler'
import type { TripTravellers } from '~/components/applications/TripTravellers'
import { Accordion } from '~/components/kit/display/Accordion'
import { CheckItem } from '~/components/kit/forms/CheckItem'

/** The choice of those for whom a trip is booked, as a list that folds under the names of those who are ticked. */
export const ItineraryMulti = observer(function ItineraryMulti({ travellers }: { travellers: TripTravellers }) {
  const { people, booked, canTick, toggle } = travellers
  return (
    <Accordion accordion title="多人行程相同，帮他人预订" value={booked.map(({ FullName }) => FullName).join('、')}>
      {people.map((person) => (
        <CheckItem
          key={person.PersonCode}
          checked={booked.includes(person)}
          disabled={!canTick(person)}
          renderWarn={!canTick(person) && otherPolicy}
          onChange={() => toggle(person)}
        >
          成员：{person.FullName}
        </CheckItem>
      ))}
    </Accordion>
  )
})
