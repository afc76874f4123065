/*
 * Shows one application read from the expense system, without any way to change it. The id in the
 * page's query decides everything: with it the note is asked for and drawn, without it the page
 * says there is no data.
 */
import { useEffect, useState } from 'react'
import { BusinessInfo, BusinessSkeleton } from '~/components/applications/BusinessInfo'
import { withExpenseSession } from '~/components/expense/withExpenseSession'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { AskedView } from '~/components/kit/lists/AskedView'
import { NoData } from '~/components/kit/lists/NoData'
import { useModel } from '~/components/kit/useModel'
import { currentPage } from '~/platform/navigation'
import { readExpenseNote } from '~/services/applications/expenseNote'
import { Asked } from '~/services/core/async/Asked'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import type { RequestNote } from '~/services/methods/applications'

/** An application as the expense system has it. */
export default withExpenseSession(function BusinessTrip() {
  // The initialiser runs only on the first render, so the id stays the same for as long as the
  // page is mounted.
  const [id] = useState(() => currentPage().query.id)
  // Without an id nothing is asked, and the view that would wait for an answer is not rendered
  // either.
  const note = useModel(
    () => new Asked<RequestNote>(),
    (asked) => id && asked.ask(() => readExpenseNote(id)),
  )
  useEffect(() => QlpTrack('费控-编辑出差申请trip'), [])

  return (
    <Page>
      <Navbar>{id ? '编辑' : '新建'}出差申请</Navbar>
      {id ? (
        <AskedView asked={note} placeholder={<BusinessSkeleton />}>
          {(detail) => <BusinessInfo note={detail} />}
        </AskedView>
      ) : (
        <NoData />
      )}
    </Page>
  )
})
