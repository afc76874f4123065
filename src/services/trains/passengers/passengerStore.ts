/*
 * Reads and saves passengers by code. A missing list counts as empty, but a missing single
 * passenger is refused, so a successful `get` holds a record.
 */
import { answered, mapReply, type Reply, refused } from '~/services/core/backend/reply'
import type { PassengerRecord, TrainPassengerForm } from '~/services/methods/company'
import { qlpws } from '~/services/trains/trains'

const { employee, train } = qlpws.api

/** The outside travellers of the user's own list, and the railway's later answers about them. */
export const passengerStore = {
  fetch: async (AccountCode: string): Promise<Reply<PassengerRecord[]>> =>
    mapReply(await employee.passengerGet({ AccountCode }), ({ Passengers }) => Passengers ?? []),

  async get(PersonCode: string): Promise<Reply<PassengerRecord>> {
    const reply = await employee.passengerByCodeGet({ PersonCode })
    if (!reply.ok) return reply
    return reply.value.Passenger ? answered(reply.value.Passenger) : refused('未找到该乘客')
  },

  // The code decides: a passenger with a `passengerCode` is updated, while an absent or empty one
  // means a new entry.
  save: (passenger: TrainPassengerForm): Promise<Reply<unknown>> =>
    passenger.passengerCode ? employee.passengerUpdate(passenger) : employee.passengerAdd(passenger),

  getCallBackTable: (RequestId: string, TablesName: 'SmsLog') => train.getCallBack({ RequestId, TablesName }),
}
