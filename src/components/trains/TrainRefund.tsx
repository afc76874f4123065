/*
 * Shows the refund and change rules in a popup with two tabs. The selected index picks which set
 * of rules is drawn, and both the back button and the layout's own closing lead to onClose.
 */
import { useState } from 'react'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { Navbar } from '~/components/kit/chrome/Navbar'
import { AtScrollView } from '~/components/kit/popups/AtScrollView'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { ChangeRules } from './ChangeRules'
import { RefundRules } from './RefundRules'
import styles from './TrainRefund.module.css'

interface TrainRefundProps {
  /**
   * Puts an extra notice above the rules, under either tab.
   */
  IsExtraFee?: boolean
  onClose: () => void
}

/** The railway's rules as its stations hang them out. They are the same for every train. */
export default function TrainRefund({ IsExtraFee, onClose }: TrainRefundProps) {
  // Follows the order of the tabs: 0 is 退票, 1 is 改签. It is also the key of the scroll view, so
  // changing tabs mounts a new one that starts at the top.
  const [activeIndex, setActiveIndex] = useState(0)
  return (
    <FloatLayout popup title="退改说明" className={styles.page} onClose={onClose}>
      <Navbar onBack={onClose}>退改说明</Navbar>
      <ButtonBar
        plain
        tabs={[{ title: '退票' }, { title: '改签' }]}
        activeTab={activeIndex}
        onTabClick={setActiveIndex}
      />
      <AtScrollView key={activeIndex} className={styles.rules}>
        {IsExtraFee && (
          <>
            <h2>免核验购票退改须知</h2>
            <p>如需退改，有以下两种方式：</p>
            <p>1、可以直接在Sorvik差旅系统订单详情页面操作退票改签；</p>
            <p>2、可以联系客服退票改签。</p>
          </>
        )}
        {activeIndex === 0 ? <RefundRules /> : <ChangeRules />}
      </AtScrollView>
    </FloatLayout>
  )
}
