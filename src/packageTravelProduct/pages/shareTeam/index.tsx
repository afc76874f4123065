import { useEffect, useState } from 'react'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { AskedView } from '~/components/kit/lists/AskedView'
import { HOC } from '~/components/shell/HOC'
import { ShareTeam } from '~/components/tours/ShareTeam'
import { currentPage } from '~/platform/navigation'
import { Asked } from '~/services/core/async/Asked'
import { readGroup } from '~/services/tours/booking/readGroup'

export default HOC()(function TravelProductShareTeam() {
  const [book] = useState(() => new Asked(() => readGroup({ BONr: currentPage().query.nr ?? '', IsNeedBOQty: true })))
  useEffect(() => {
    document.title = '邀请好友成团'
    void book.load()
  }, [book])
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
