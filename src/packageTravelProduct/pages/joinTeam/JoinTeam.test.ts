/*
 * Runs the JoinTeam model against a made-up world of tours, with a mock in place of openBooking,
 * so that the last call of the mock shows what would be booked. The tests load the invitation
 * before they join, because join does nothing without a loaded one. Places that are held without
 * an order go through the shared heldPlaces, which readInvitation looks at on each load.
 */
import { expect, test, vi } from 'vitest'
import { heldPlaces } from '~/services/tours/booking/heldPlaces'
import type { TravelProductBookingItem } from '~/services/tours/travelProduct'
import { tourWorld } from '~tests/tourWorld'
import { JoinTeam } from './JoinTeam'

/**
 * What placeIn yields for a new group: no BTBID, and the head's price both in GroupBuy and as the
 * price to pay. A full group and an expired one share it, since both are closed to a newcomer.
 */
const starting = { GroupBuy: { BTBID: null, HeadPrice: 398 }, Expenses: [{ SalesPrice: 398 }] }

// A guest of the open group keeps its BTBID and pays the member's 428, with HeadPrice null.
// EndDate comes from the product and not from the place, because join sets it last.
test.each([
  [
    'that is open',
    'U1021',
    {
      ...{ StartDate: '2026-05-26', EndDate: '2026-09-03T00:00:00' },
      ...{ GroupBuy: { BTBID: 'G6001', HeadPrice: null }, Expenses: [{ SalesPrice: 428 }] },
    },
  ],
  ['that is full', 'U1023', starting],
  ['whose time has run out', 'U1026', starting],
  ['for goods', 'U1027', { IsVirtual: 0, ExpressCharge: 12, OwnerCode: 'QEL' }],
])('the button of a group %s books the price that is shown', async (_, head, expected) => {
  const { world } = tourWorld('13800000001')
  const member = world.tours.groups.flatMap(({ members }) => members).find(({ userCode }) => userCode === head)
  const openBooking = vi.fn(async (_: TravelProductBookingItem) => true)
  const page = new JoinTeam(member?.booking ?? '', { openBooking })
  await page.book.load()
  await page.join()
  const [item] = openBooking.mock.lastCall ?? []
  expect(item).toMatchObject(expected)
  // Compares with the price on the page and not with the table, so the two cannot drift apart
  // unnoticed, whatever the world's prices are.
  expect(item?.Expenses[0]?.SalesPrice).toBe(page.book.value?.price)
})

test('whoever has taken the last place of a group, but has no order for it yet, orders that place', async () => {
  const { world } = tourWorld('13800000001')
  const group = world.tours.groups.find(({ members }) => members[0]?.userCode === 'U1023')
  const invitation = group?.members[0]?.booking ?? ''
  const booking = 'BO1'
  // Replaces the second member instead of adding one, so the group is as full as before and U1001
  // sits in it.
  group?.members.splice(1, 1, { booking, userCode: 'U1001', quantity: 1, made: 0 })
  const openBooking = vi.fn(async (_: TravelProductBookingItem) => true)
  // Builds a new page for each call, so readInvitation decides afresh from what heldPlaces holds
  // by then.
  const join = async (nr: string) => {
    const page = new JoinTeam(nr, { openBooking })
    const { place, head } = (await page.book.load()) ?? {}
    await page.join()
    return { place, BTBID: head?.BTBID ?? '', booked: openBooking.mock.lastCall?.[0].GroupBuy?.BTBID }
  }
  const { place, BTBID, booked } = await join(invitation)
  // Being a member is not enough: with nothing held, the full group counts as closed and the
  // button starts a new one.
  expect(booked).toBeNull()
  const header = { BookingOrderNr: booking }
  // The place just read was a head's, with BTBID null. The group's own BTBID is put back, because
  // readInvitation looks for the place of a member.
  if (place) heldPlaces.keep({ ...place, GroupBuy: { ...place.GroupBuy, BTBID } }, { Qty: 1, header })
  // The invitation's number differs from BO1, so the held place is kept and reopens the full
  // group.
  expect((await join(invitation)).booked).toBe(BTBID)
  // The list of orders leads here: there is one, although its answer was lost.
  expect((await join(booking)).booked).toBeNull()
})

test.each([
  ['this group', 'G6001', 1],
  ['another group like it', 'G6009', 0],
])('the head of a group who still lacks the order of %s', async (_, TeamTicketNr, booked) => {
  const { world } = tourWorld('13800000001')
  const [head] = world.tours.groups.find(({ id }) => id === 'G6001')?.members ?? []
  if (head) head.userCode = 'U1001'
  const openBooking = vi.fn(async (_: TravelProductBookingItem) => true)
  const page = new JoinTeam(head?.booking ?? '', { openBooking })
  await page.book.load()
  const { place } = page.book.value ?? {}
  // A head's place has BTBID null whichever group it belongs to, so TeamTicketNr in the header has
  // to tell the groups apart.
  if (place)
    heldPlaces.keep({ ...place, GroupBuy: { ...place.GroupBuy, BTBID: null } }, { Qty: 1, header: { TeamTicketNr } })
  // The first load came before the place was held; without a second one, join would still refuse
  // the user as an ordinary member.
  await page.book.load()
  await page.join()
  // For G6001 the place counts as held and is booked once. For G6009 it does not, so the head
  // remains a member of an open group and join refuses.
  expect(openBooking).toHaveBeenCalledTimes(booked)
})

test.each([
  ['2026-05-05', '使用日期已过'],
  ['', '未能获取使用日期'],
])('nothing is booked for the day "%s"', async (day, text) => {
  const { world } = tourWorld('13800000001')
  const group = world.tours.groups.find(({ members }) => members[0]?.userCode === 'U1026')
  if (group) group.day = day
  const openBooking = vi.fn()
  const page = new JoinTeam(group?.members[0]?.booking ?? '', { openBooking })
  await page.book.load()
  await page.join()
  // The refusal comes before the product is read. The invitation stays loaded, and the reason
  // appears as text on the page.
  expect([page.book.state, openBooking.mock.calls]).toEqual(['ready', []])
  expect(document.body.textContent).toContain(text)
})
