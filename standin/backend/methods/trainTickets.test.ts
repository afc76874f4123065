/*
 * Gives back and changes train tickets that the world already holds as issued, and checks the
 * lines that this adds to the order. `issuedTicket` supplies the ticket together with its world,
 * and the tests then move the clock of that world, because fees and the progress of a refund
 * depend on it. Amounts on order lines are in hundredths of a yuan, while the offers of trains are
 * in yuan.
 */
import { expect, test } from 'vitest'
import { canFollowUp, departureOf } from '../rules/lines'
import { settle } from '../rules/settle'
import { DAY, MINUTE } from '../values/clock'
import { toJourneys } from '../views/journey'
import { trainSections } from '../views/trainSections'
import { visit } from '../visit'

/**
 * Takes the first line of this booker with exactly `trains` legs that can still be followed up. It
 * throws when there is none, so that a test fails here and not on an undefined line later.
 */
function issuedTicket(trains = 1) {
  const { world, ask } = visit('13800000003')
  for (const order of world.orders.values())
    for (const line of order.lines)
      if (order.booker === 'U1003' && line.train?.legs.length === trains && canFollowUp(world, order, line, 0)) {
        // `line.travellers` holds places in `order.travellers`, not persons. Only the first one is
        // named as holder, so the follow-ups below concern one traveller.
        const traveller = order.travellers[line.travellers[0] ?? 0]
        const holder = { user_name: traveller?.name ?? '', user_ids: traveller?.documentNumber ?? '' }
        return { world, ask, order, line, holder }
      }
  throw new Error('No train ticket can be changed')
}

test('a ticket that is given back three days ahead costs a twentieth', () => {
  const { world, ask, order, line, holder } = issuedTicket()
  // Three days ahead falls between 48 hours and 8 days, where the fee is 5%.
  world.clock.set(departureOf(line) - 3 * DAY)
  const { message } = ask('QelApi.Train.RefundTicketV2', {
    order_id: null,
    merchant_order_id: line.number,
    refundinfo: [{ ...holder, bx: 'false', ticket_type: 0, id_type: '身份证' }],
    comment: '',
    TravelPurpose: '',
    TravelNatureCode: '',
    TrainDetails: [],
    ExpenseInfos: [],
  })
  expect(message).toBe('退票申请已提交')
  const refund = order.lines.at(-1)
  const ticket = line.fares[0]?.ticket ?? 0
  expect([refund?.kind, refund?.status]).toEqual([4, 13])
  // The fee is rounded to 50 hundredths, half a yuan. For a ticket of 55300, 5% is 2765, rounded
  // to 2750, and the amount is -52550.
  expect(refund?.amount).toBe(-(ticket - Math.round((ticket * 0.05) / 50) * 50))
})

test('of a journey with a transfer one train is given back, without the approval that its order needed', () => {
  const { world, ask, order, line, holder } = issuedTicket(2)
  const [first, second] = line.train?.legs ?? []
  // Puts an approval on the original line; the refund must not inherit it and so gets the same
  // status 13 as in the test above.
  line.posted.CustomerApproveStatusID = 25
  const giveBack = (TrainNr = '') =>
    ask('QelApi.Train.RefundTicketV2', {
      merchant_order_id: line.number,
      refundinfo: [holder],
      TrainDetails: [{ TrainNr }],
    } as never)
  giveBack(first?.number)
  const refund = order.lines.at(-1)
  // The whole price comes back, which happens only when the train leaves 8 days or more ahead.
  expect([refund?.status, refund?.amount]).toEqual([13, -(first?.price ?? 0)])
  expect(canFollowUp(world, order, line, 1)).toBe(true)
  // A train that was already given back cannot be given back again, although the other one still
  // can.
  expect(() => giveBack(first?.number)).toThrow()
  // The refund is carried out by `settle` once time has passed; until then the journeys would not
  // show the final state.
  world.clock.offset += MINUTE
  settle(world)
  const journeys = toJourneys(order).flatMap(({ CustomerTrains }) => CustomerTrains ?? [])
  expect(journeys.map(({ TrainNr }) => TrainNr)).toEqual([second?.number])
  const rows = trainSections(world, order).TrainPassenger ?? []
  expect(rows.map(({ CustomerDocStatusID }) => CustomerDocStatusID)).toEqual([20, 11, 50])
  giveBack(second?.number)
  expect(order.lines.at(-1)?.amount).toBe(-(second?.price ?? 0))
})

test('a ticket is changed to a train that is offered, for the difference in price', () => {
  const { ask, order, line, holder } = issuedTicket()
  const trains = ask('QelApi.Train.QueryLeftTicket', {
    from_station: '上海',
    arrive_station: '北京',
    travel_time: '2026-05-18',
  }).train_data
  const found = trains?.flatMap((train) => train.trainSeatDetails.map((seat) => ({ train, seat }))) ?? []
  // More than 5 seats leave room for the change; a seat without a count gives NaN and is passed
  // over.
  const { train, seat } = found.find((one) => Number(one.seat.SeatCnt) > 5) ?? {}
  // `ToChange` names the new train only through this key.
  const { queryKey = '' } = ask('QelApi.Train.QueryLeftTicketByTrainCode', {
    train_code: train?.train_code ?? '',
    from_station: train?.from_station ?? '',
    arrive_station: train?.arrive_station ?? '',
    travel_time: '2026-05-18',
  })
  // The old price is divided by 100 to compare it in yuan: a seat of 662 against 55300 makes 109,
  // which appears as 10900 on the new line. A cheaper seat makes 0.
  const difference = Math.max(0, (seat?.Price ?? 0) - (line.train?.legs[0]?.price ?? 0) / 100)
  const change = (TicketPrice: number) =>
    ask('QelApi.Train.ToChange', {
      queryKey,
      merchant_order_id: line.number,
      before_change_train_no: line.train?.legs[0]?.number ?? '',
      change_seatName: seat?.SeatName ?? '',
      ticketinfo: [{ ...holder, old_ticket_no: '' }],
      ExpenseInfos: [{ TicketPrice }],
    } as never)
  // The refused attempt comes first, so the change that follows also shows that the ticket can
  // still be changed after it.
  expect(() => change(difference + 10)).toThrow('票价已变动')
  const { new_merchant_order_id } = change(difference)
  const changed = order.lines.find(({ number }) => number === new_merchant_order_id)
  expect([changed?.kind, changed?.amount]).toEqual([2, Math.round(difference * 100)])
  expect(changed?.train?.legs[0]?.number).toBe(train?.train_code)
})
