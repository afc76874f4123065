/*
 * Shows the trains between two stations on one day, either direct or with a change. One TrainList
 * model, built from the booking, serves the whole page: the head sets the day and the way on it,
 * and the list on display hands the tapped row back to it.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Page } from '~/components/kit/chrome/Page'
import { useModel } from '~/components/kit/useModel'
import { TrainPageHead } from '~/components/trains/results/TrainPageHead'
import { CalendarNar } from '~/components/trains/search/CalendarNar'
import { TrainProcedure } from '~/components/trains/TrainProcedure'
import { withTrainBooking } from '~/components/trains/withTrainBooking'
import { onShow } from '~/platform/visibility'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import type { TrainSearchFilter } from '~/services/trains/trainBooking'
import { DirectContent } from './DirectContent'
import { TrainList } from './TrainList'
import { TransferContent } from './TransferContent'

const TITLE = '火车票列表'
const ways = [{ title: '火车直达' }, { title: '智能中转' }]

const Trains = observer(({ booking }: { booking: TrainSearchFilter }) => {
  const page = useModel(
    () => new TrainList(booking),
    (made) => made.show(),
  )
  // Each return to the page calls `page.show()` again and logs the title. The cleanup drops the
  // listener before it stops the model, so no later show reaches a stopped one.
  useEffect(() => {
    const forget = onShow(() => {
      page.show()
      QlpTrack(TITLE)
    })
    return () => {
      forget()
      page.stop()
    }
  }, [page])
  // `transfers` alone decides which list is mounted; `hasTransfers` only decides whether the tabs
  // for changing the way appear.
  const { filter, transfers } = page
  return (
    <Page>
      <TrainPageHead title={`${filter.from_station}-${filter.arrive_station}`}>
        {!filter.isAccompanyingLeader && <TrainProcedure employees={filter.employees} isPrivate={filter.isPrivate} />}
        <CalendarNar curDate={filter.travel_time} limits={filter} onChange={page.setDate} />
        {page.hasTransfers && <ButtonBar plain tabs={ways} activeTab={page.activeWay} onTabClick={page.setWay} />}
      </TrainPageHead>
      {transfers ? (
        <TransferContent store={transfers} onOpen={page.openTransfer} />
      ) : (
        <DirectContent store={page.direct} onOpen={page.openTrain} />
      )}
    </Page>
  )
})

export default withTrainBooking(TITLE, Trains)
