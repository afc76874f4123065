import { mapReply, type Reply } from '~/services/core/backend/reply'
import type { PassengerJournal } from '~/services/methods/orders'
import { PassengerInfo } from '~/services/travellers/travellers'

/**
 * Asks whether one of the travellers holds an order for the same journey. If so it answers what `question` makes of the
 * backend's words.
 */
export async function bookedBefore<Question>(
  Passengers: PassengerJournal[],
  question: (message: string | undefined) => Question,
): Promise<Reply<Question | undefined>> {
  const reply = await PassengerInfo.checkPassengerJournal({ Passengers })
  return mapReply(reply, ({ PassengerOrders, Message }) =>
    PassengerOrders?.length ? question(Message || undefined) : undefined,
  )
}
