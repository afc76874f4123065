/*
 * Shows the baggage rules in one tab and the refund and change rules in the other, for all flights
 * of a fare. When no flight has a rule, both tabs say so instead, or offer to ask again. RulePopup
 * loads this component by a dynamic import.
 */
import { useState } from 'react'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { FailedState } from '~/components/kit/lists/FailedState'
import { NoData } from '~/components/kit/lists/NoData'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { cabinOf, type RuledLeg } from './fareRules'
import { Rule } from './Rule'

interface RuleSheetProps {
  legs: readonly RuledLeg[]
  /** Asks for rules that did not come. */
  onRetry?: () => void
  onClose: () => void
}

/**
 * The place in this list is the tab's number, so the order must agree with the checks of
 * `activeTab` below.
 */
const tabs = [{ title: '行李规定' }, { title: '退改签规则' }]

/** All rules of a fare, in two tabs. */
export default function RuleSheet({ legs, onRetry, onClose }: RuleSheetProps) {
  const [activeTab, setActiveTab] = useState(1)
  // Undefined and null differ here: undefined means that a rule did not come, null that there is
  // none. Without any rule, a single undefined is enough for the failure text: null and undefined
  // show it, null and null show the empty state.
  const rules = legs.map((leg) => cabinOf(leg)?.FareRule)
  // One flight with a rule is enough for the tables; the others show their placeholder there.
  const isThere = rules.some(Boolean)
  return (
    <FloatLayout
      halfPopup
      title="退改签规则"
      renderHeader={<ButtonBar plain scroll tabs={tabs} activeTab={activeTab} onTabClick={setActiveTab} />}
      onClose={onClose}
    >
      {!isThere &&
        (rules.includes(undefined) ? (
          <FailedState text="退改签规则暂时无法获取" onRetry={onRetry} />
        ) : (
          <NoData text="暂无退改签规则" />
        ))}
      {isThere && activeTab === 0 && <Rule title="免费行李规定" kind="baggage" legs={legs} />}
      {isThere && activeTab === 1 && (
        <>
          <Rule title="退订收费规则" kind="refund" legs={legs} showText />
          <Rule title="同舱改期收费规则" kind="change" legs={legs} showText />
        </>
      )}
    </FloatLayout>
  )
}
