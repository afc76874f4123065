/*
 * Loads the trip form for a stay and starts the store with it, passing a failed reply on to the
 * caller.
 */
import { afterDrawing } from '~/platform/afterDrawing'
import { loadTripForm } from '~/services/booking/tripForm'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import type { AccountRecord } from '~/services/methods/account'
import type { Hotel } from './Hotel'

/** Asks what the form of the stay begins with. */
export async function loadStay(store: Hotel, user: AccountRecord): Promise<Reply<unknown>> {
  const { isPrivate, employee: travellers, param, businessInfo } = store.props
  const trip = {
    isPrivate,
    isAgainstPolicy: store.IsContrPolicy,
    travellers,
    application: param.BTANr,
    preset: businessInfo?.info,
  }
  // The names of the documents are asked for after begin and are not awaited, so the form need not
  // wait for them.
  return mapReply(await loadTripForm(trip, user), (form) => {
    store.begin(form)
    afterDrawing(() => void store.setCertificateName())
  })
}
