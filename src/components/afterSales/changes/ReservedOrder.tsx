/*
 * Draws the steps of a `Keeping`: a warning, the choice of travellers, then the flights to be
 * kept. Every button calls a method of that object, and the popup follows its `step`. Unlike in
 * `RebookSteps`, the travellers come before the flights, because the flights offered depend on who
 * was chosen.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { AtModal } from '~/components/kit/popups/AtModal'
import type { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { AfterSalesKind } from '~/services/codes/orderKinds'
import { Keeping } from './Keeping'
import { LegSheet } from './LegSheet'
import { OrderPassenger } from './OrderPassenger'

/** The steps that follow a tap on "留用票申请"; drawn while they last. */
export default observer(function ReservedOrder({ store, onClose }: { store: OrderDetailStore; onClose: () => void }) {
  // One `Keeping` for as long as the component is mounted; a new one at each render would start
  // again at the warning.
  const [keeping] = useState(() => new Keeping(store, onClose))
  switch (keeping.step) {
    case 'prompt':
      return (
        <AtModal
          title="提示"
          content="申请留用票将取消所选旅客航线的pnr，是否继续？"
          confirmText="继续"
          onConfirm={keeping.showPassengers}
          onClose={keeping.close}
        />
      )
    case 'passengers':
      return (
        <OrderPassenger
          sta={AfterSalesKind.Keep}
          passengers={keeping.passenageInfo}
          onCancel={keeping.close}
          onConfirm={keeping.setTicketInfo}
        />
      )
    // Any other step shows the flights. A row here is itself a list of flights, ticked as a whole,
    // hence the plain `legsOf`.
    default:
      return (
        <LegSheet
          title="选择申请留用票航班"
          rows={keeping.ticketInfo}
          marked={keeping.marked}
          legsOf={(row) => row}
          onTap={keeping.toggle}
          onNext={keeping.cancelPNR}
          onClose={keeping.close}
        />
      )
  }
})
