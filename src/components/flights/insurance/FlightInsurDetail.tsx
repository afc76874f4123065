/*
 * Shows the cover of one insurance at a time: a table of benefits with their amounts, then the
 * descriptions. The tabs and the content share one index into `multInsurances`, so both must keep
 * the order of that list. The index is local state, and the ticks are read but not changed.
 */
import { useState } from 'react'
import { ButtonBar } from '~/components/kit/chrome/ButtonBar'
import { FloatLayout } from '~/components/kit/popups/FloatLayout'
import { RichText } from '~/components/kit/text/RichText'
import styles from './FlightInsurDetail.module.css'
import { type InsuranceProduct, insurancePrice } from './insuranceLines'
import { offerName } from './offerName'

interface FlightInsurDetailProps {
  multInsurances: readonly InsuranceProduct[]
  onClose: () => void
}

/** What each insurance covers, beginning with the chosen one. Looking at another one chooses nothing. */
export default function FlightInsurDetail({ multInsurances, onClose }: FlightInsurDetailProps) {
  // `findIndex` gives -1 when nothing is ticked, which `Math.max` turns into the first tab. The
  // function runs on the first render alone, so a later tick does not switch the tab.
  const [shown, setShown] = useState(() =>
    Math.max(
      0,
      multInsurances.findIndex(({ checked }) => checked),
    ),
  )
  // An empty list has no product at 0: the fallback then leaves an empty table.
  const { productBenefits = [], productFeatures = [] } = multInsurances[shown] ?? {}
  return (
    <FloatLayout
      halfPopup
      title="投保须知"
      headfix={
        <ButtonBar
          plain
          scroll
          showText
          tabs={multInsurances.map((offer) => ({ title: offerName(offer), text: `￥${insurancePrice(offer)}` }))}
          activeTab={shown}
          onTabClick={setShown}
        />
      }
      onClose={onClose}
    >
      <table className={styles.covers}>
        <thead>
          <tr>
            <th>保障内容</th>
            <th>保额</th>
          </tr>
        </thead>
        <tbody>
          {productBenefits.map(({ ItemName, Cost }) => (
            <tr key={ItemName}>
              <td>{ItemName}</td>
              <td>{Cost}</td>
            </tr>
          ))}
        </tbody>
      </table>
      <h3 className={styles.heading}>保障详情</h3>
      {productFeatures.map(({ EnsureDescribe }, place) => (
        <RichText key={place} content={EnsureDescribe} className={styles.text} />
      ))}
    </FloatLayout>
  )
}
