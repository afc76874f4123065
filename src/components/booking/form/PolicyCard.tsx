/*
 * Collects the travel reason, the reason for a policy breach and the cost centre of a business
 * trip. Reasons and a single centre are written to the store through changeInfo, while shares of
 * the cost go to the parent through sharing.onChange. The two ways exclude each other on screen:
 * as soon as there are shares, their list replaces the row for one centre.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { CostCenterItem } from '~/components/company/CostCenterItem'
import { Button } from '~/components/kit/buttons/Button'
import { Card } from '~/components/kit/display/Card'
import type { Form } from '~/components/kit/forms/Form'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import type { BookingEntries } from '~/services/booking/bookingEntries'
import type { BookingFormInfo, SettledForm } from '~/services/booking/bookingForm'
import { sameId } from '~/services/core/values/ids'
import { amountText } from '~/services/core/values/money'
import type { PSOCostCenter } from '~/services/methods/salesOrderRequest'
import styles from './PolicyCard.module.css'
import { ReasonItem } from './ReasonItem'

/**
 * The dynamic import lets the sharing popup load separately from this card, which many bookings
 * can do without.
 */
const AllotFee = lazyPopup('分摊', () => import('~/components/booking/AllotFee'))

/** A business trip, as its form keeps it. */
export interface BusinessBooking {
  readonly entries: Pick<BookingEntries, 'info' | 'travelReasonList' | 'policyReasonList'>
  /**
   * When true, the notice and the row for the breach reason appear.
   */
  readonly IsContrPolicy: boolean
  /**
   * Merges the given values into the info. An id and its text are passed in one call, so that they
   * cannot drift apart.
   */
  changeInfo(values: Partial<BookingFormInfo>): void
}

interface PolicyCardProps {
  store: BusinessBooking
  /** Checks the rows that are shown. */
  form: Form
  /** False: what was entered, to be confirmed. */
  isEditing?: boolean
  /** What an application has settled stays; what it leaves open is asked here. */
  settled?: SettledForm | null
  /** Stands above the reason for a breach, as a `BreachNotice` does. */
  notice?: ReactNode
  /** Where the costs may be shared between cost centres. */
  sharing?: {
    /**
     * The amount to be split, in yuan; the popup takes it when it opens.
     */
    total: number
    /**
     * Held by the parent. SeqNr serves as the React key of a row, so it must differ between
     * shares; confirmed lines are numbered from 1.
     */
    shares: readonly PSOCostCenter[]
    /**
     * Gets the complete new list, not a change to it. The popup's confirmation calls it directly,
     * and cancelling the split calls it with an empty list, which brings back the row for one
     * centre once the parent has stored it.
     */
    onChange: (shares: readonly PSOCostCenter[]) => void
  }
  /** Rows of the product's own; they come first. */
  children?: ReactNode
}

/** What the company wants to know of a business trip: why, and who bears the costs. */
export const PolicyCard = observer((props: PolicyCardProps) => {
  // Editing is the default. What is settled locks single rows on top of that: a settled reason
  // locks the travel reason, while the breach reason stays open as long as the card is being
  // edited.
  const { store, form, isEditing = true, settled, notice, sharing, children } = props
  // The popup is mounted just while this is true, so each opening starts from the current shares,
  // and figures left unconfirmed are gone after going back.
  const [isSharing, setSharing] = useState(false)
  const { info, travelReasonList, policyReasonList } = store.entries
  // Falls back to an empty list, so a product without sharing gets the row for one centre and no
  // link to split.
  const PSOCostCenters = sharing?.shares ?? []
  // A cost centre whose name nobody knows has to be chosen anew.
  const isCentreSettled = Boolean(info.CostCenterInfo) && sameId(settled?.costCenterID, info.CostCenterID)

  // The centre's row passes its check by the name, not the id: id 7 with an empty name still
  // fails. By the same rule a settled centre 7 locks the row if info holds 7 together with a name.
  // When the popup opens with no centre chosen, its first line starts from id 0 and an empty name.
  return (
    <Card rows>
      {children}
      {store.IsContrPolicy && (
        <>
          {notice && <div className={styles.breach}>{notice}</div>}
          <ReasonItem
            label="违背原因"
            {...{ form, isEditing }}
            options={policyReasonList}
            id={info.ContrReasonID}
            text={info.ContrReason}
            onChange={(ContrReasonID, ContrReason) => store.changeInfo({ ContrReasonID, ContrReason })}
          />
        </>
      )}
      <ReasonItem
        label="出差原因"
        form={form}
        isEditing={isEditing && !settled?.reason}
        options={travelReasonList}
        id={info.TravelPurposeID}
        text={info.TravelPurpose}
        onChange={(TravelPurposeID, TravelPurpose) => store.changeInfo({ TravelPurposeID, TravelPurpose })}
      />
      {PSOCostCenters.length === 0 ? (
        <CostCenterItem
          {...form.getField(info.CostCenterID)}
          validator={() => Boolean(info.CostCenterInfo)}
          text={info.CostCenterInfo}
          placeholder="选择成本中心"
          isEditing={isEditing && !isCentreSettled}
          below={
            sharing &&
            isEditing &&
            !isCentreSettled && (
              <div className={styles.actions}>
                <Button kind="link" onClick={() => setSharing(true)}>
                  分摊到多个成本中心
                </Button>
              </div>
            )
          }
          onChange={({ CostID, CostName }) => store.changeInfo({ CostCenterID: CostID, CostCenterInfo: CostName })}
        />
      ) : (
        <div>
          <div className={styles.head}>
            成本中心
            <span>分摊如下</span>
          </div>
          {PSOCostCenters.map(({ SeqNr, CostCenterInfo, Amount, Percentage }) => (
            <div key={SeqNr} className={styles.share}>
              <span className={styles.centre}>{CostCenterInfo}</span>
              <span>￥{amountText(Amount)}</span>
              <span className={styles.percentage}>{Percentage}%</span>
            </div>
          ))}
          {isEditing && (
            <div className={styles.actions}>
              <Button kind="link" onClick={() => setSharing(true)}>
                修改
              </Button>
              <Button kind="link" onClick={() => sharing?.onChange([])}>
                取消分摊
              </Button>
            </div>
          )}
        </div>
      )}
      {sharing && isSharing && (
        <AllotFee
          totalPrice={sharing.total}
          PSOCostCenters={PSOCostCenters}
          defaultCost={{ CostCenterID: info.CostCenterID ?? 0, CostCenterInfo: info.CostCenterInfo ?? '' }}
          onConfirm={sharing.onChange}
          onBack={() => setSharing(false)}
        />
      )}
    </Card>
  )
})
