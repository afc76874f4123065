/*
 * Asks for the reasons of a business trip and for the cost centre that pays, or shows them when
 * confirming. The breach part appears only if the chosen fares break the policy. Costs go either
 * to one centre or to a list of shares, and an empty list is what switches back to the single
 * centre. Whatever is entered goes to the store; the card itself only remembers whether the
 * sharing popup is open.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { CostCenterItem } from '~/components/company/CostCenterItem'
import { Button } from '~/components/kit/buttons/Button'
import { Card } from '~/components/kit/display/Card'
import type { Form } from '~/components/kit/forms/Form'
import { lazyPopup } from '~/components/kit/popups/lazyPopup'
import type { Booking } from './Booking'
import { BreachNotice } from './BreachNotice'
import styles from './PolicyCard.module.css'
import { ReasonItem } from './ReasonItem'

/**
 * Imported on demand, so the code of the popup is not loaded along with the card.
 */
const AllotFee = lazyPopup('分摊', () => import('~/components/booking/AllotFee'))

export interface BookingFormProps {
  /**
   * Receives every answer: reasons and the single centre through changeInfo, which merges them
   * into the form's info, and shares through change.
   */
  store: Booking
  /** Checks the rows that are shown. */
  form: Form
  /** False: what was entered, to be confirmed. */
  isEditing?: boolean
}

/** What the company wants to know of a business trip: why, and who bears the costs. */
export const PolicyCard = observer(({ store, form, isEditing = true }: BookingFormProps) => {
  // Opened by the link for sharing or the one for altering shares, and reset by onBack. Confirming
  // only stores the shares and does not touch this flag.
  const [isSharing, setSharing] = useState(false)
  const { info, PSOCostCenters } = store
  // What an application has settled stays; what it leaves open is asked here.
  const settled = store.props.param.BTANr && store.props.info

  // Settled values lock their rows one by one: an application with a reason but no cost centre
  // shows the reason as fixed and still asks for the centre. The reason for a breach is not
  // covered by this and stays open while editing. An id and its text are written in one call, so
  // that they cannot drift apart. The cost centre row is valid once it has a name; its id is not
  // checked. The popup starts from the single centre, with 0 and an empty name where none was
  // chosen.
  return (
    <Card rows>
      {store.IsContrPolicy && (
        <>
          <div className={styles.breach}>
            <BreachNotice content={store.ContrContent} />
          </div>
          <ReasonItem
            label="违背原因"
            {...{ form, isEditing }}
            options={store.policyReasonList}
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
        options={store.travelReasonList}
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
          isEditing={isEditing && !settled?.costCenterID}
          below={
            isEditing &&
            !settled?.costCenterID && (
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
              <span>￥{Amount}</span>
              <span className={styles.percentage}>{Percentage}%</span>
            </div>
          ))}
          {isEditing && (
            <div className={styles.actions}>
              <Button kind="link" onClick={() => setSharing(true)}>
                修改
              </Button>
              <Button kind="link" onClick={() => store.change({ PSOCostCenters: [] })}>
                取消分摊
              </Button>
            </div>
          )}
        </div>
      )}
      {isSharing && (
        <AllotFee
          totalPrice={store.getTotalPrice}
          PSOCostCenters={PSOCostCenters}
          defaultCost={{ CostCenterID: info.CostCenterID ?? 0, CostCenterInfo: info.CostCenterInfo ?? '' }}
          onConfirm={(PSOCostCenters) => store.change({ PSOCostCenters })}
          onBack={() => setSharing(false)}
        />
      )}
    </Card>
  )
})
