/*
 * Shows the user's orders in a popup page with a filter and hands the tapped one to the caller.
 * The filter's condition is the only state here, and a change to it produces a new list.
 */
import { useMemo, useState } from 'react'
import { PopupPage } from '~/components/kit/popups/PopupPage'
import { FilterButton } from '~/components/orders/FilterButton'
import { tripOrders } from '~/services/applications/tripOrders'
import type { ListedOrder, OrderCondition } from '~/services/orders/salesOrders'
import { TripOrderList } from './TripOrderList'

interface OrderPickerProps {
  onClick: (order: ListedOrder) => void
  onClose?: () => void
}

/** Lets users choose one of the orders that they have booked; drawn while it is open. */
export function OrderPicker({ onClick, onClose }: OrderPickerProps) {
  const [condition, setCondition] = useState<OrderCondition>()
  // Keeps one list across redraws, so that its loaded pages stay. Confirming the filter copies the
  // condition, so even the same values start a new list.
  const list = useMemo(() => tripOrders(undefined, condition), [condition])
  return (
    <PopupPage
      title="选择订单"
      onBack={() => onClose?.()}
      rightContent={
        <FilterButton
          isFiltered={condition !== undefined}
          condition={condition}
          onConfirm={(confirmed) => setCondition({ ...confirmed })}
        />
      }
    >
      <TripOrderList
        isSelection
        list={list}
        onClick={(order) => {
          // The order is handed over before the picker closes.
          onClick(order)
          onClose?.()
        }}
      />
    </PopupPage>
  )
}
