/*
 * Loads one order by its typed number and offers the parked change and refund controls on it.
 * Confirming the number replaces the store, and the toolbar and the train rows all read from that
 * one store. As an observer, the page draws its train samples once the fetched trips arrive in the
 * store.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { TextField } from '~/components/kit/forms/TextField'
import { OrderDetailStore } from '~/services/afterSales/OrderDetailStore'
import { AfterSalesKind } from '~/services/codes/orderKinds'
import { IssuedToolbar, OrderInvoice } from '../../src/parked/afterSales/IssuedToolbar'
import { TrainRebook } from '../../src/parked/afterSales/TrainRebook'
import { Sample } from './frame/Sample'

/** The ways to change and refund that the order page does not use, on an order of whoever is signed in. */
export default observer(function AfterSales() {
  // Typing changes only this text; the store keeps the earlier order until load runs.
  const [orderID, setOrderID] = useState('')
  const [store, setStore] = useState(() => new OrderDetailStore({ orderID }))

  function load(): void {
    // The new store takes the number as typed at this render, and the old one is closed before it
    // is replaced. Loading the same number again leaves the toolbar's key unchanged, so that
    // toolbar is not mounted anew.
    const next = new OrderDetailStore({ orderID })
    store.close()
    setStore(next)
    void next.getOrderDetail()
  }

  return (
    <>
      <Sample name="The number of an issued order, then enter">
        <TextField placeholder="订单号" value={orderID} onChange={setOrderID} onConfirm={load} />
      </Sample>
      <Sample name="IssuedToolbar" bare>
        <IssuedToolbar key={store.orderID} store={store} />
      </Sample>
      <Sample name="OrderInvoice">
        <OrderInvoice />
      </Sample>
      {store.trainInfo.map((trip) => (
        <Sample key={trip.JournalID} name={`TrainRebook: ${trip.TrainNr}`}>
          <TrainRebook store={store} trip={trip} />{' '}
          <TrainRebook store={store} trip={trip} sta={AfterSalesKind.Refund} ReturnClick={load} />
        </Sample>
      ))}
    </>
  )
})
