/*
 * Lists the titles of the booking documents in a popup and shows the text of a tapped one in a
 * second popup. Titles come from documentTitles and texts are gathered here; the two are matched
 * by position alone. Accepting and closing are left to the owner through its callbacks.
 */
import { useState } from 'react'
import { Button } from '~/components/kit/buttons/Button'
import { BottomBar } from '~/components/kit/chrome/BottomBar'
import { BlockItem } from '~/components/kit/forms/BlockItem'
import { Arrow } from '~/components/kit/icons/Arrow'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { RichText } from '~/components/kit/text/RichText'
import { agreementText } from './agreement'
import { type AirlineCustomerRule, documentTitles, statementTitles } from './documentTitles'
import styles from './NoticeList.module.css'
import { statementText } from './statements'

/**
 * Object.keys gives the same order as Object.values in documentTitles, on which the matching
 * rests.
 */
const statements = Object.keys(statementTitles) as (keyof typeof statementTitles)[]

interface NoticeListProps {
  customerRules: readonly AirlineCustomerRule[]
  onAccept: () => void
  onClose: () => void
}

/** The documents of a flight booking; a tap on one opens it above the list. */
export default function NoticeList({ customerRules, onAccept, onClose }: NoticeListProps) {
  // Undefined while no document is open; closing the upper popup only resets this, and the list
  // stays.
  const [opened, setOpened] = useState<{ title: string; text: string }>()
  // Must follow the order of documentTitles: with two customer rules, place 0 is the agreement, 1
  // and 2 are the rules and 3 is the first statement.
  const texts = [agreementText, ...customerRules.map(({ Content }) => Content), ...statements.map(statementText)]
  return (
    <>
      <FloatLayout
        defaultPopup
        title="机票预订购票须知"
        renderFooter={
          <BottomBar>
            <Button onClick={onAccept}>同意并继续</Button>
          </BottomBar>
        }
        onClose={onClose}
      >
        <div className={styles.list}>
          {documentTitles(customerRules).map((title, place) => (
            <BlockItem
              key={place}
              label={`《${title}》`}
              showIcon={false}
              showMark={false}
              extraContent={<Arrow />}
              onSelect={() => setOpened({ title, text: texts[place] ?? '' })}
            />
          ))}
        </div>
      </FloatLayout>
      {opened && (
        <FloatLayout halfPopup title={opened.title} onClose={() => setOpened(undefined)}>
          <RichText content={opened.text} links={false} className={styles.text} />
        </FloatLayout>
      )}
    </>
  )
}
