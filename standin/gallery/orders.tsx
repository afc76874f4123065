import { useState } from 'react'
import { TripOrderList } from '~/components/applications/TripOrderList'
import { tripOrders } from '~/services/applications/tripOrders'
import type { SalesOrder } from '~/services/methods/orders'
import { Sample } from './frame/Sample'

/** The orders are those of whoever is signed in. */
export default function Orders() {
  const [list] = useState(() => tripOrders())
  const [chosen, setChosen] = useState<SalesOrder>()
  return (
    <>
      <Sample name={`TripOrderList: to be chosen ${chosen?.SOShortNr ?? ''}`} bare>
        <TripOrderList list={list} isSelection onClick={setChosen} />
      </Sample>
      <Sample name="TripOrderList: the latest orders" bare>
        <TripOrderList list={list} />
      </Sample>
    </>
  )
}
