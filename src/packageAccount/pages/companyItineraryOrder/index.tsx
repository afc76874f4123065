import { Page } from '~/components/kit/chrome/Page'
import { JourneysPage } from '~/components/orders/itinerary/JourneysPage'
import { HOC } from '~/components/shell/HOC'

/** The journeys are those of the user's own department, whatever departments the address names. */
export default HOC()(function CompanyItineraryOrder() {
  return (
    <Page>
      <JourneysPage ofCompany title="公司行程" />
    </Page>
  )
})
