/*
 * Wraps train pages around the data they need. Two wrappers give `withRecord` a reader and the
 * shared `gone` notice; the readers take the booking from `trainHandOff`, restore the user beside
 * it, and answer undefined where something is lacking. The third needs no booking: it restores the
 * user or signs in, and shows a page with only the title and the state of that request until there
 * is one.
 */
import { type FunctionComponent, useEffect, useState } from 'react'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { AskedView } from '~/components/kit/lists/AskedView'
import { HOC } from '~/components/shell/HOC'
import { withRecord } from '~/components/shell/withRecord'
import { redirectTo } from '~/platform/navigation'
import { Asked } from '~/services/core/async/Asked'
import { answered } from '~/services/core/backend/reply'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import type { ChosenTrain } from '~/services/trains/booking/trainLegs'
import { routeConfig } from '~/services/trains/routeConfig'
import { type TrainSearchFilter, trainHandOff } from '~/services/trains/trainBooking'
import { type TrainUserRecord, userStore } from '~/services/trains/userStore'

async function read(): Promise<TrainSearchFilter | undefined> {
  const [booking, user] = await Promise.all([trainHandOff.read(), userStore.restore()])
  // A booking marked as a change counts only together with its `changeOrder`. A user without a
  // booking passes this test, but the answer is still undefined, since `booking` is.
  const isWhole = user && (!booking?.isChange || booking.changeOrder)
  return isWhole ? booking : undefined
}

const gone = {
  text: '行程信息已失效，请重新查询',
  action: '重新查询',
  leave: () => redirectTo({ url: routeConfig.routes.Index() }),
}

/** A page of a train booking. It finds the record, and in `userStore` the user. */
export const withTrainBooking = (title: string, Content: FunctionComponent<{ booking: TrainSearchFilter }>) =>
  withRecord(title, { read, gone }, Content)

export interface ChosenTrainProps {
  chosen: ChosenTrain
  user: TrainUserRecord
}

async function readChosen(): Promise<ChosenTrainProps | undefined> {
  // This must finish before `userInfo` is looked at, because the user is restored on the way.
  const booking = await read()
  const user = userStore.userInfo
  // The cast rests on `items` being there; an empty array would pass too.
  return user && booking?.items ? { chosen: booking as ChosenTrain, user } : undefined
}

/** A page that follows the choice of a seat. Its visits are reported under the name `track`. */
export const withChosenTrain = (title: string, track: string, Content: FunctionComponent<ChosenTrainProps>) =>
  withRecord(title, { read: readChosen, track, gone }, ({ booking }) => <Content {...booking} />)

/** A train page that needs the user alone, whom a link from outside may bring straight there. */
export const withTrainUser = (title: string, track: string, Content: FunctionComponent) =>
  HOC()(function UserPage() {
    // Kept in state so that a re-render neither makes a new request object nor runs the effect
    // below again.
    const [user] = useState(
      () =>
        new Asked(async () => {
          // A restored user is wrapped as a reply, so that both ways give `Asked` the same kind of
          // result.
          const known = await userStore.restore()
          return known ? answered(known) : userStore.signIn()
        }),
    )
    useEffect(() => {
      void user.load()
      QlpTrack(track)
    }, [user])
    if (user.value) return <Content />
    return (
      <Page>
        <Navbar>{title}</Navbar>
        <AskedView asked={user}>{() => null}</AskedView>
      </Page>
    )
  })
