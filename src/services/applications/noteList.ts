import dayjs from 'dayjs'
import { CostInfo } from '~/services/company/company'
import { PagedList } from '~/services/core/async/PagedList'
import { type Reply, refused } from '~/services/core/backend/reply'
import { sessionState } from '~/services/core/session/sessionState'
import { chinaNow } from '~/services/core/values/dates'
import type { RequestNoteSummary } from '~/services/methods/applications'
import { cancelApplication, cancelRefusal } from './applicationRecord'
import { readApplication } from './applications'
import { isOver } from './isOver'
import { tripOrders } from './tripOrders'

/**
 * The business-trip applications of the last year that the signed-in user made or travels under, newest first. Those of
 * certain statuses are listed until their last day, all together also after it.
 */
export async function readNotes(StatusIDs?: number[]): Promise<Reply<RequestNoteSummary[]>> {
  const reply = await CostInfo.getRequestNoteByUserCode({
    StartDate: chinaNow().subtract(1, 'year').format('YYYY-MM-DD'),
    EndDate: chinaNow().add(1, 'day').format('YYYY-MM-DD'),
    UserCode: sessionState.account ?? '',
    IsParticipantVisit: 1,
    DocTypeIDs: [7],
    ...(StatusIDs ? { StatusIDs } : { IsIncludedExpireRN: 1 }),
  })
  if (!reply.ok) return reply
  const value = (reply.value.RequestNotes ?? [])
    .filter((note) => !StatusIDs || !isOver(note))
    .sort((one, other) => dayjs(other.CreateDate).diff(one.CreateDate))
  return { ...reply, value, rowCount: value.length }
}

export const noteList = (StatusIDs?: number[]) =>
  new PagedList<RequestNoteSummary>({ read: () => readNotes(StatusIDs), keyOf: ({ ID }) => ID })

/** Cancels an application of which only the list's row is known. */
export async function cancelNote({ ID }: Pick<RequestNoteSummary, 'ID'>): Promise<Reply<unknown>> {
  const reply = await readApplication({ ID, OperationUserCode: sessionState.account })
  if (!reply.ok) return reply
  const { RequestNote: note } = reply.value
  // Without a number the query would answer the user's other orders.
  const orders = note.RNNr ? tripOrders(note.RNNr) : undefined
  await orders?.reload()
  const refusal = cancelRefusal(note, orders)
  return refusal ? refused(refusal) : cancelApplication(note)
}
