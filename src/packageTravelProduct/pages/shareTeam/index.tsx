/*
 * Shows the group of a booking so that the user can invite friends to it. The booking number comes
 * from the page's query, an Asked model reads the group, and AskedView hands the result to
 * ShareTeam.
 */
import { useEffect } from 'react'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { AskedView } from '~/components/kit/lists/AskedView'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { ShareTeam } from '~/components/tours/ShareTeam'
import { currentPage } from '~/platform/navigation'
import { Asked } from '~/services/core/async/Asked'
import { readGroup } from '~/services/tours/booking/readGroup'

export default HOC()(function TravelProductShareTeam() {
  // The number is read from the address when the request runs, and a missing one is sent as an
  // empty string. The model is made first and loaded by the second function.
  const book = useModel(
    () => new Asked(() => readGroup({ BONr: currentPage().query.nr ?? '', IsNeedBOQty: true })),
    (made) => made.load(),
  )
  useEffect(() => {
    document.title = '邀请好友成团'
  }, [])
  return (
    <Page>
      <Navbar>邀请好友成团</Navbar>
      <AskedView asked={book}>
        {(group) => (
          <Cards>
            <Card>
              <ShareTeam book={group} />
            </Card>
          </Cards>
        )}
      </AskedView>
    </Page>
  )
})
