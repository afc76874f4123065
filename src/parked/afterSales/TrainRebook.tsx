/*
 * Offers the change or refund of one train's tickets behind a button, or behind content that the
 * caller hands in. A press loads the old order, and once that has succeeded `isChoosing` brings up
 * the list of travellers. Confirming the list opens the change page or sends the refunds,
 * depending on `sta`.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { OrderPassenger } from '~/components/afterSales/changes/OrderPassenger'
import { wordOf } from '~/components/afterSales/changes/passengerRules'
import { Button } from '~/components/kit/buttons/Button'
import { Opener } from '~/components/kit/popups/Opener'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import type { TicketedTrain, TrainTicket } from '~/services/afterSales/order/trainView'
import { AfterSalesKind } from '~/services/codes/orderKinds'
import { ProductCategory } from '~/services/codes/productCategory'
import { TrainRebooking } from './TrainRebooking'

interface TrainRebookProps {
  store: OrderDetailStore
  /** What is asked for: a value of `AfterSalesKind`. */
  sta?: number
  trip: TicketedTrain
  /** Drawn in place of the button. */
  renderContent?: ReactNode
  /** The refunds were accepted. */
  ReturnClick?: () => void
}

/** "改签" or "退票" for one train, with the choice of its travellers. */
export const TrainRebook = observer(
  ({ store, sta = AfterSalesKind.Change, trip, renderContent, ReturnClick }: TrainRebookProps) => {
    // Kept for the whole mount, because the order loaded by the press is needed again at the
    // confirmation.
    const [rebooking] = useState(() => new TrainRebooking(store))

    async function send(chosen: TrainTicket[]): Promise<void> {
      // Any `sta` other than `Change` is handled as a refund. `ReturnClick` waits for an answer of
      // true, so a declined refund neither calls it nor closes the list.
      if (sta === AfterSalesKind.Change) rebooking.toChangeTrain(trip, chosen)
      else if (await rebooking.toReturnTrain(trip, chosen)) ReturnClick?.()
    }

    return (
      <>
        {renderContent ? (
          <Opener onOpen={rebooking.getOldOrderInfo}>{renderContent}</Opener>
        ) : (
          <Button kind="row-second" onClick={rebooking.getOldOrderInfo}>
            {wordOf(sta)}
          </Button>
        )}
        {rebooking.isChoosing && (
          <OrderPassenger
            sta={sta}
            OrderType={ProductCategory.Train}
            passengers={trip.Passenger}
            nextText="提交"
            onCancel={rebooking.close}
            onConfirm={(chosen) => void send(chosen)}
          />
        )}
      </>
    )
  },
)
