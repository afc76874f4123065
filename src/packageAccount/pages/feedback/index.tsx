/*
 * Lists the common questions and offers two ways on: to the user's earlier questions and to the
 * page for suggestions. A tap on a question opens its answer in a popup on this same page, so
 * going back needs no navigation. The first element of each entry is both its label and its React
 * key, so no two questions may share the same wording.
 */
import { useState } from 'react'
import { Prose, Sections } from '~/components/account/Prose'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { Cards, Page } from '~/components/kit/chrome/Page'
import { Card } from '~/components/kit/display/Card'
import { EntryBar } from '~/components/kit/forms/EntryBar'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { navigateTo } from '~/platform/navigation'
import { type CommonQuestion, commonQuestions } from './commonQuestions'
import styles from './feedback.module.css'

export default function FeedBack() {
  // Holds the whole entry, not its index, since the popup hands it to Sections as a list of one.
  // Undefined means the popup is closed.
  const [opened, setOpened] = useState<CommonQuestion>()
  return (
    <Page>
      <Navbar>意见反馈</Navbar>
      <Cards>
        <Card rows title="常见问题">
          {commonQuestions.map((entry) => (
            <EntryBar key={entry[0]} label={entry[0]} onClick={() => setOpened(entry)} />
          ))}
        </Card>
      </Cards>
      <BottomBar className={styles.ways}>
        <Button kind="second" onClick={() => navigateTo({ url: '/packageAccount/pages/historyQuestion/index' })}>
          历史问题
        </Button>
        <Button onClick={() => navigateTo({ url: '/packageAccount/pages/advice/index' })}>吐槽建议</Button>
      </BottomBar>
      {opened && (
        <PopupPage title="详情" onBack={() => setOpened(undefined)}>
          <Prose>
            <Sections sections={[opened]} />
          </Prose>
        </PopupPage>
      )}
    </Page>
  )
}
