import { useEffect, useState } from 'react'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Page } from '~/components/kit/chrome/Page'
import { currentPage } from '~/platform/navigation'
import { readExpenseNote } from '~/services/applications/expenseNote'
import { Submission } from '~/services/core/async/Submission'
import { QlpTrack } from '~/services/core/logs/QlpTrack'
import { BusinessSetting } from './BusinessSetting'

export default function BusinessSettings() {
  const [{ id }] = useState(() => currentPage().query)
  useEffect(() => {
    QlpTrack('费控-编辑出差申请')
    // The page shows nothing of the application yet; it is read only to tell the user when that fails.
    if (id) void new Submission().run('加载中...', () => readExpenseNote(id))
  }, [id])
  return (
    <Page>
      <Navbar>{id ? '编辑' : '新建'}出差申请</Navbar>
      <BusinessSetting />
    </Page>
  )
}
