import { Page } from '~/components/kit/chrome/Page'
import { Itinerary } from '~/components/orders/itinerary/Itinerary'
import { HOC } from '~/components/shell/HOC'

/** The journeys are those of the user's own department, whatever departments the address names. */
export default HOC()(function CompanyItineraryOrder() {
  return (
    <Page>
      <Itinerary ofCompany title="公司行程" />
    </Page>
  )
})
