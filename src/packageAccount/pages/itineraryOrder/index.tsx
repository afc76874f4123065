/*
 * Shows the user's journeys above the tab bar, by giving the shared JourneysPage a title and a way
 * to draw the stops of a train.
 */
import { Page } from '~/components/kit/chrome/Page'
import { JourneysPage } from '~/components/orders/itinerary/JourneysPage'
import { HOC } from '~/components/shell/HOC'
import { TabBar } from '~/components/shell/TabBar'
import { TrainSchedule } from '~/components/trains/TrainSchedule'
import type { CustomerTrain } from '~/services/methods/journeys'

/**
 * Stands outside the component, so it stays the same function from one render to the next.
 */
const renderStops = ({ TrainNr, DepartureTrainStationName, ArrivalTrainStationName }: CustomerTrain) => (
  <TrainSchedule
    text="经停信息"
    upper={TrainNr}
    trainCode={TrainNr}
    from_station={DepartureTrainStationName}
    arrive_station={ArrivalTrainStationName}
  />
)

export default HOC()(function ItineraryOrder() {
  return (
    <Page>
      <JourneysPage title="我的行程" renderStops={renderStops} />
      <TabBar current={1} />
    </Page>
  )
})
