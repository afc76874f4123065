/*
 * Lists the travel applications of the signed-in account, page by page, with a card for each. The
 * component creates the list once and hands it to PagedListView, which draws rows through
 * renderApplication or shows the empty notice. A card leads to the detail page by ID, and users
 * with the right to it also get a button for a new application.
 */
import { useEffect, useState } from 'react'
import { PlannedTripRows } from '~/components/applications/PlannedTripRows'
import { plannedTrips } from '~/components/applications/plannedTrips'
import { Face } from '~/components/company/Face'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { Tag } from '~/components/kit/display/Tag'
import { NoData } from '~/components/kit/lists/NoData'
import { PagedListView } from '~/components/kit/lists/PagedListView'
import { HOC } from '~/components/shell/HOC'
import { navigateTo, pageUrl } from '~/platform/navigation'
import { tripApplications } from '~/services/applications/tripApplications'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { hasRight } from '~/services/core/session/permissions'
import { sessionState } from '~/services/core/session/sessionState'
import type { BusinessTripApplication } from '~/services/methods/applications'
import styles from './travelList.module.css'

/**
 * Kept outside the component so that its identity is the same on every render. The Pick names just
 * the fields a card reads; a new field on the card has to be added there too.
 */
const renderApplication = (
  application: Pick<BusinessTripApplication, 'ID' | 'ApplicantUserName' | 'StatusCName' | 'Contents'>,
) => (
  <Card
    showLine={false}
    title={
      <span className={styles.title}>
        <Face className={styles.face} />
        {application.ApplicantUserName}的出差申请
      </span>
    }
    rightContent={<Tag>{application.StatusCName}</Tag>}
  >
    <PlannedTripRows trips={plannedTrips(application)} />
    <div className={styles.foot}>
      <Button
        kind="row-second"
        onClick={() => navigateTo({ url: pageUrl('/packageAccount/pages/travelDetail/index', { ID: application.ID }) })}
      >
        查看订单
      </Button>
    </div>
  </Card>
)

export default HOC()(function TravelList() {
  // The account is read on the first render only, so a later change of account does not rebuild
  // the list while this page stays mounted.
  const [list] = useState(() => tripApplications(sessionState.account ?? ''))
  // The empty dependency list ties the tracking to mounting, not to each render.
  useEffect(() => QlpTrack('出差申请-TravelList'), [])
  return (
    <Page>
      <Navbar>出差申请</Navbar>
      <PagedListView
        cards
        grows
        list={list}
        renderRow={renderApplication}
        renderEmpty={<NoData text="暂无任何数据" />}
      />
      {hasRight('BusinessTripOrder_Select') && (
        <BottomBar>
          <Button onClick={() => navigateTo({ url: '/packageAccount/pages/travel/index' })}>+新增出差申请单</Button>
        </BottomBar>
      )}
    </Page>
  )
})
