import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { RequestNotes } from '~/components/approvals/RequestNotes'
import { Button } from '~/components/kit/buttons/Button'
import { Cards } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Skeleton } from '~/components/kit/lists/Skeleton'
import { useModel } from '~/components/kit/useModel'
import { onShow } from '~/platform/visibility'
import { PATIENCE } from '~/services/core/async/aside'
import { Latest } from '~/services/core/async/Latest'
import type { AccountRecord } from '~/services/methods/account'
import { aheadLists } from './aheadLists'
import styles from './home.module.css'
import { Journeys } from './Journeys'
import { PendingApproval } from './PendingApproval'

/** Trips to come, what waits for the user's approval, and applications that can be booked under. */
export const Ahead = observer(function Ahead({ user }: { user: AccountRecord }) {
  const first = useModel(
    () => aheadLists(user),
    (lists) => Object.values(lists).forEach((list) => void list.reload()),
  )
  const [{ journeys, approvals, notes }, setAhead] = useState(first)
  const lists = [journeys, approvals, notes]
  useEffect(() => {
    const question = new Latest()
    // When the user comes back from a decision or a booking, the cards stay as they are until all of them are read
    // anew.
    const stop = onShow(async () => {
      const isCurrent = question.begin()
      const fresh = aheadLists(user)
      const all = Object.values(fresh)
      await Promise.all(all.map((list) => list.reload()))
      if (isCurrent() && all.every(({ state }) => state !== 'failed')) setAhead(fresh)
    })
    return () => {
      stop()
      question.cancel()
    }
  }, [user])

  const [isPatient, setPatient] = useState(true)
  useEffect(() => {
    const timer = setTimeout(setPatient, PATIENCE, false)
    return () => clearTimeout(timer)
  }, [])

  // A part is drawn when those above it have their answers: nothing moves under the thumb. After a while none waits any
  // more for one that stays silent.
  const isOpen = ({ state }: (typeof lists)[number]) => state === 'idle' || state === 'loading'
  const open = lists.findIndex(isOpen)
  const shown = open < 0 || !isPatient ? lists : lists.slice(0, open)
  const failed = lists.filter(({ state }) => state === 'failed')
  const [pending] = approvals.rows
  return (
    <Cards className={styles.ahead}>
      {shown.includes(journeys) && journeys.rows.length > 0 && (
        <Journeys journeys={journeys.rows} total={journeys.total} />
      )}
      {shown.includes(approvals) && pending && <PendingApproval item={pending} />}
      {shown.includes(notes) && notes.rows.map((note) => <RequestNotes key={note.ID} item={note} />)}
      {open >= 0 && (
        <Card>
          <Skeleton rows={2} avatar={false} action={false} />
        </Card>
      )}
      {(open < 0 || !isPatient) && failed[0] && (
        <p className={styles.failure} role="alert">
          {failed[0].message}
          <Button kind="row-second" onClick={() => failed.forEach((list) => void list.loadMore())}>
            重新加载
          </Button>
        </p>
      )}
    </Cards>
  )
})
