import { parseAnswer } from '~/services/core/backend/readReply'
import { mapReply, type Reply } from '~/services/core/backend/reply'
import { ServingClient } from '~/services/core/backend/ServingClient'

/** A day, train and seat that the system keeps trying for. */
export interface Alternative {
  OriginDate: string
  TrainNr: string
  CabinClass: string
}

/** What the booking of a train order has left with it, as JSON text; none where that cannot be read. */
export async function readAlternatives(PSOShortNr: string): Promise<Reply<Alternative[]>> {
  const reply = await ServingClient.execute('QelApi.Tundral.PSOPurchaseOrderByPSOID', { PSOShortNr })
  return mapReply(reply, ({ PurchaseOrder }) => {
    const alternatives = parseAnswer<Alternative[]>(PurchaseOrder?.RawData ?? '')
    return Array.isArray(alternatives) ? alternatives.filter((each) => each?.OriginDate && each.TrainNr) : []
  })
}
