/*
 * Shows one travel application and lets the user act on it. The ID in the page address goes to a
 * TravelApplicationStore, whose record fills the cards and the approval flow. Once the store has a
 * detail, a bottom bar offers approval, bookings or both, depending on what the store allows. A
 * booking button has the store turn the application into search conditions, then opens the search
 * with them.
 */
import { useState } from 'react'
import { useUser } from '~/components/account/useUser'
import { TravelApplicationCards } from '~/components/applications/TravelApplicationCards'
import { DecisionButtons } from '~/components/approvals/DecisionButtons'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { AskedView } from '~/components/kit/lists/AskedView'
import { useModel } from '~/components/kit/useModel'
import { HOC } from '~/components/shell/HOC'
import { currentPage } from '~/platform/navigation'
import { showToast } from '~/platform/overlay'
import { startPages } from '~/services/applications/bookingTripByDefault'
import { openPlannedSearch } from '~/services/booking/plannedSearch'
import { commonTexts } from '~/services/texts/commonTexts'
import { ApprovalFlow } from './ApprovalFlow'
import { TravelApplicationStore } from './TravelApplicationStore'

/**
 * Order matters here: the last booking left after filtering becomes the main button.
 */
const bookings = [
  { kind: 'Segment', text: '订机票', url: startPages.Air },
  { kind: 'Hotel', text: '订酒店', url: startPages.Hotel },
] as const

export default HOC({ validLogin: true })(function TravelDetail() {
  // Read once, on the first render, so later renders keep the same application. An address without
  // an ID gives NaN.
  const [ID] = useState(() => Number(currentPage().query.ID))
  const user = useUser()
  const store = useModel(
    () => new TravelApplicationStore(user),
    (made) => made.businessTripApplicationByID(ID),
  )
  const { detail, allowApproval } = store
  // With both kinds bookable, the flight button is 'second' and the hotel button 'main'; with
  // flights alone, index 0 is also the last, so flights become 'main'.
  const offered = bookings.filter(({ kind }) => store.canBook(kind))
  return (
    <Page>
      <Navbar>申请详情</Navbar>
      <AskedView asked={store.record}>
        {(application) => (
          <Cards>
            <TravelApplicationCards detail={application} />
            <Card title="审批流程">
              <ApprovalFlow detail={application} />
            </Card>
          </Cards>
        )}
      </AskedView>
      {detail && (allowApproval || offered.length > 0) && (
        <BottomBar>
          {allowApproval && (
            <DecisionButtons
              isFlex
              rejectText="审批拒绝"
              adoptText="审批通过"
              subject={`${detail.ApplicantUserName ?? ''}提交的出差申请单`}
              write={(result, remark) => store.addActuallyApproval(ID, result === 'Agree', remark)}
              onSubmit={(result) =>
                showToast({ title: result === 'Agree' ? commonTexts.approvalPassed : commonTexts.approvalRefused })
              }
            />
          )}
          {offered.map(({ kind, text, url }, index) => (
            <Button
              key={kind}
              kind={index === offered.length - 1 ? 'main' : 'second'}
              onClick={async () => {
                // The conversion is awaited because its result decides whether a search opens: an
                // empty one leaves the user on this page.
                const planned = await store.convertCondition(detail, kind)
                if (planned) await openPlannedSearch(url, planned)
              }}
            >
              {text}
            </Button>
          ))}
        </BottomBar>
      )}
    </Page>
  )
})
