/*
 * Shows the order picker and the order list in both its uses. The two lists read one store, and a
 * choice made in the picker or in the first list ends in the same `chosen`, whose number appears
 * in that list's heading.
 */
import { useState } from 'react'
import { OrderPicker } from '~/components/applications/OrderPicker'
import { TripOrderList } from '~/components/applications/TripOrderList'
import { Button } from '~/components/kit/buttons/Button'
import { tripOrders } from '~/services/applications/tripOrders'
import type { SalesOrder } from '~/services/methods/orders'
import { Sample } from './frame/Sample'

/** The orders are those of whoever is signed in. */
export default function Orders() {
  // Made once per mount and shared, so both lists show the same loaded orders.
  const [list] = useState(() => tripOrders())
  const [chosen, setChosen] = useState<SalesOrder>()
  // Choosing an order does not reset this here; the picker goes when it calls onClose.
  const [isPicking, setPicking] = useState(false)
  return (
    <>
      <Sample name="OrderPicker, with its OrderFilter">
        <Button onClick={() => setPicking(true)}>选择订单</Button>
        {isPicking && <OrderPicker onClick={setChosen} onClose={() => setPicking(false)} />}
      </Sample>
      <Sample name={`TripOrderList: to be chosen ${chosen?.SOShortNr ?? ''}`} bare>
        <TripOrderList list={list} isSelection onClick={setChosen} />
      </Sample>
      <Sample name="TripOrderList: the latest orders" bare>
        <TripOrderList list={list} />
      </Sample>
    </>
  )
}
