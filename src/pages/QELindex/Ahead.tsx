/*
 * Draws the journeys, the pending approval and the application notes of the home page in the order
 * in which AheadLists releases them. The model decides when a part may appear; this component only
 * maps each released part to its card, with a skeleton below until all have come or failed. Coming
 * back to the page refreshes the lists.
 */
import { observer } from 'mobx-react-lite'
import { Fragment, useEffect } from 'react'
import { RequestNotes } from '~/components/approvals/RequestNotes'
import { Button } from '~/components/kit/buttons/Button'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { onShow } from '~/platform/visibility'
import type { AccountRecord } from '~/services/methods/account'
import { AheadLists } from './aheadLists'
import styles from './home.module.css'
import { Journeys } from './Journeys'
import { PendingApproval } from './PendingApproval'

/** Trips to come, what waits for the user's approval, and applications that can be booked under. */
export const Ahead = observer(function Ahead({ user }: { user: AccountRecord }) {
  const ahead = useModel(
    () => new AheadLists(user),
    (made) => void made.load(),
  )
  // The method can be handed over bare because AheadLists binds its methods.
  useEffect(() => onShow(ahead.refresh), [ahead])
  const { drawn, failed, isWhole } = ahead
  // Read on each render, since a refresh replaces the lists object; a copy kept from earlier would
  // show old rows.
  const { journeys, approvals, notes } = ahead.lists
  // The approvals list holds at most one item, and an empty one leaves this undefined.
  const [pending] = approvals.rows
  // An empty list yields no card, though its part still counts as drawn.
  const cards = {
    journeys: journeys.rows.length > 0 && <Journeys journeys={journeys.rows} total={journeys.total} />,
    approvals: pending && <PendingApproval item={pending} />,
    notes: notes.rows.map((note) => <RequestNotes key={note.ID} item={note} />),
  }
  // Only the first failure is told, and only once all parts are settled. Loading again takes the
  // failed parts out of drawn, which brings the skeleton back.
  return (
    <Cards className={styles.ahead}>
      {drawn.map((part) => (
        <Fragment key={part}>{cards[part]}</Fragment>
      ))}
      {!isWhole && (
        <Card>
          <Skeleton rows={2} avatar={false} action={false} />
        </Card>
      )}
      {isWhole && failed[0] && (
        <p className={styles.failure} role="alert">
          {ahead.lists[failed[0]].message}
          <Button kind="row-second" onClick={ahead.load}>
            重新加载
          </Button>
        </p>
      )}
    </Cards>
  )
})
