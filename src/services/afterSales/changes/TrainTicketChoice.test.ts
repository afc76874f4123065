/*
 * Follows a train refund from the ticked travellers to the requests sent, where some go through
 * and one is refused or stays unanswered. A refusal is final and is reported by name, whereas a
 * lost answer keeps its ticket chosen until the order, read again, shows what became of it. In
 * both cases the page reloads the order after a delay, so the timers have to be advanced before
 * the reload can be seen.
 */
import { expect, test, vi } from 'vitest'
import { answered, refused, unreachable } from '~/services/core/backend/reply'
import type { TrainRefundRequest } from '~/services/methods/trains'
import { loaded, order, refundTrain, seat, train, traveller } from '~tests/orderSamples'

const DETAIL = 'QelNewSalesOrderDetailTrain'

test.each(['b', 'c'])(
  'of three train tickets that of %s is refused: the traveller is named, and the order is read anew',
  async (name) => {
    const ids = ['a', 'b', 'c']
    // Each request carries a single traveller, so the refusal can be tied to one name.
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
    // At least one refund has gone through, so the reload waits 2000 milliseconds; with none it
    // would be due at once.
    await vi.advanceTimersByTimeAsync(2000)
    expect([use.showNotice.mock.calls.map(([text]) => text), said(), asked(DETAIL).length]).toEqual([
      [`${name}：已取票`],
      [],
      2,
    ])
    // The third request is there in both cases: a refusal of b does not keep c from being sent.
    expect(asked('RefundTicketV2')[2]).toMatchObject({
      merchant_order_id: 'A',
      refundinfo: [{ bx: 'false', ticket_type: 0, id_type: '护照', user_ids: 'E1', user_name: 'c' }],
      ExpenseInfos: [{ PassengerTypeCode: 'ADT', Qty: 1, TicketPrice: -100, ExtraFee: 0, TotalAmount: -210 }],
    })
  },
)

test('a train refund without an answer alone stays ticked, and is looked for before it is sent again', async () => {
  const seats = ['a', 'b'].map((PassengerInfoID) => seat({ PassengerInfoID }))
  const sample = { Passenger: [traveller('a'), traveller('b')], TrainTrip: [train()], TrainPassenger: seats }
  // Only the first request, that for a, stays unanswered; b and whatever follows would succeed, so
  // a needless repeat shows in the count alone.
  const replies = [unreachable]
  const page = await loaded(sample, { answers: { RefundTicketV2: () => replies.shift() ?? answered({}) } })
  const { answers, asked } = page
  const choice = await refundTrain(page)
  expect(choice.chosen.map(({ PassengerName }) => PassengerName)).toEqual(['a'])
  // The page reads the order anew: what it holds by then is not what was there before.
  const refund = seat({ PSOTypeID: 4, PSOShortNr: 'A.1' })
  // A.1 is a number the order did not have when the choice began, which marks it as the refund
  // whose answer was lost.
  answers[DETAIL] = () => answered(order({ ...sample, TrainPassenger: [...seats, refund] }))
  await vi.advanceTimersByTimeAsync(2000)
  await choice.trainToRefund()
  // Still two requests, one for each traveller: the second try found the refund of a in the order,
  // and the choice is closed as done.
  expect([asked('RefundTicketV2').length, choice.mode]).toEqual([2, undefined])
})
