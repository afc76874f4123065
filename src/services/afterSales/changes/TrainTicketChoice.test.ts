import { expect, test, vi } from 'vitest'
import { answered, refused, unreachable } from '~/services/core/backend/reply'
import type { TrainRefundRequest } from '~/services/methods/trains'
import { loaded, order, refundTrain, seat, train, traveller } from '~tests/orderSamples'

const DETAIL = 'QelNewSalesOrderDetailTrain'

test.each(['b', 'c'])(
  'of three train tickets that of %s is refused: the traveller is named, and the order is read anew',
  async (name) => {
    const ids = ['a', 'b', 'c']
    const RefundTicketV2 = ({ refundinfo }: TrainRefundRequest) =>
      refundinfo[0]?.user_name === name ? refused('已取票') : answered({ message: '已提交' })
    const page = await loaded(
      {
        Passenger: ids.map((id) => traveller(id, { CertTypeCode: 'PP', CertNr: 'E1' })),
        TrainTrip: [train()],
        TrainPassenger: ids.map((PassengerInfoID) => seat({ PassengerInfoID })),
      },
      { answers: { RefundTicketV2 } },
    )
    const { use, asked, said } = page
    await refundTrain(page)
    await vi.advanceTimersByTimeAsync(2000)
    expect([use.showNotice.mock.calls.map(([text]) => text), said(), asked(DETAIL).length]).toEqual([
      [`${name}：已取票`],
      [],
      2,
    ])
    expect(asked('RefundTicketV2')[2]).toMatchObject({
      merchant_order_id: 'A',
      refundinfo: [{ bx: 'false', ticket_type: 0, id_type: '护照', user_ids: 'E1', user_name: 'c' }],
      ExpenseInfos: [{ PassengerTypeCode: 'ADT', Qty: 1, TicketPrice: -100, ExtraFee: 0, TotalAmount: -210 }],
    })
  },
)

test('a train refund without an answer stays ticked, and is looked for before it is sent again', async () => {
  const seated = { TrainTrip: [train()], TrainPassenger: [seat()] }
  const page = await loaded(seated, { answers: { RefundTicketV2: () => unreachable } })
  const { answers, asked } = page
  const choice = await refundTrain(page)
  answers[DETAIL] = () =>
    answered(order({ ...seated, TrainPassenger: [seat(), seat({ PSOTypeID: 4, PSOShortNr: 'A.1' })] }))
  await choice.trainToRefund()
  expect([asked('RefundTicketV2').length, choice.mode]).toEqual([1, undefined])
})
