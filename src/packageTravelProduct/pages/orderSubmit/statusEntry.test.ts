/*
 * Checks the theme, title and subtitle that statusEntry picks for a trade. Each row of the table
 * builds a trade from a sale mode and a status, names the bookers of its group and gives a piece
 * of the expected text.
 */
import { expect, test } from 'vitest'
import type { Trade } from '~/services/methods/trade'
import type { BookingTeamBuy } from '~/services/methods/travel'
import { statusEntry } from './statusEntry'

/**
 * The end is written without its year, so this period reads 2026年5月1日-8月2日.
 */
const Details = [{ StartDate: '2026-05-01T00:00:00', EndDate: '2026-08-02T00:00:00' }]
/**
 * The default Timestamp falls inside the period above, so a presale counts as begun unless a row
 * sets another time.
 */
const trade = (SaleModeID: number, StatusID: number, { OrderType = 796, Timestamp = '2026-05-06 12:00:00' } = {}) =>
  ({
    ...{ SaleModeID, Timestamp, BookerID: 'me', BookingOrder: { TeamBuyPersonQty: 3 } },
    Orders: [{ OrderType, StatusID, StatusName: '某状态', Travel: { Details } }],
  }) as Trade

test.each<[string, Trade, string[], string]>([
  ['unpaid', trade(1, 3), [], 'warning 待付款 您已成功提交旅游产品订单'],
  ['unpaid, from a flash sale', trade(2, 3), [], 'fail 待付款 亲，恭喜您秒杀成功'],
  ['in a status without words', trade(1, 2), [], 'warning 某状态'],
  ['of another category', trade(1, 3, { OrderType: 8 }), [], 'warning 某状态'],
  ['of a presale in its time', trade(4, 28), [], 'success 支付成功 预约已经开始了'],
  [
    'of a presale at the very start of its time',
    trade(4, 9, { Timestamp: '2026-05-01 00:00:00' }),
    [],
    '预约使用时间为2026年5月1日-8月2日，',
  ],
  ['of the head of a full group', trade(3, 9), ['me', 'a', 'b'], 'success 开团成功 您已成功开团，'],
  ['of a member of a full group', trade(3, 28), ['a', 'b', 'me'], 'success 拼团成功 已成团，'],
  ['of a member of an open group', trade(3, 28), ['a', 'me'], 'success 参团成功 您已成功参团，'],
  ['whose group is not known', trade(3, 23), [], 'success 参团预定已确认'],
])('an order %s', (_, order, bookers, text) => {
  // The first booker listed is the head of the group.
  const members = bookers.map((BookerID, place) => ({ BookerID, IsTeamHeadUser: place === 0 }) as BookingTeamBuy)
  // The values join in the order theme, title, subtitle, which is how the expected texts are
  // written; a missing subtitle adds only a space at the end.
  expect(Object.values(statusEntry(order, members)).join(' ')).toContain(text)
})
