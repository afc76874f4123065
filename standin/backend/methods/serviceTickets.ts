/*
 * Takes in service tickets and shows how far their handling has come. All steps of a ticket, with
 * their future times, are written when it is created; no later event moves it on, just the world's
 * clock. Reading therefore has to pass through soFar before statusOf or toTicket, or a new ticket
 * would look closed at once. soFar works on a copy, so the stored steps stay complete.
 */
import type { TrafficOrder } from '~/services/methods/afterSales'
import { ServiceTicketType, TicketStatus } from '../../../src/services/codes/serviceTickets'
import { chinaTime, DAY, MINUTE } from '../values/clock'
import { page } from '../values/lists'
import type { ServiceTicket, World } from '../world/World'
import { answer } from './answer'

const kinds: Record<number, string> = {
  [ServiceTicketType.Business]: '业务',
  [ServiceTicketType.Complaint]: '投诉',
  [ServiceTicketType.Fault]: '故障',
  [ServiceTicketType.Feedback]: '反馈',
  [ServiceTicketType.Other]: '其他',
}
const states: Record<number, string> = {
  [TicketStatus.Waiting]: '待处理',
  [TicketStatus.InWork]: '处理中',
  [TicketStatus.Done]: '已处理',
  [TicketStatus.SentBack]: '打回重新处理',
  [TicketStatus.Closed]: '关闭',
}

/** A ticket knows all its steps from the start; those that lie ahead have not happened yet. */
const soFar = (world: World, ticket: ServiceTicket): ServiceTicket => ({
  ...ticket,
  steps: ticket.steps.filter(({ time }) => time <= world.now),
})

/**
 * The last step in the list counts, which relies on steps being stored in order of time. Five
 * minutes after creation the steps at 0 and 2 minutes remain, so the ticket is in work; at exactly
 * 10 minutes it is done. No steps at all count as waiting.
 */
const statusOf = ({ steps }: ServiceTicket) => steps.at(-1)?.status ?? TicketStatus.Waiting

/**
 * Expects a ticket that soFar has already cut, since both the latest status and the list of steps
 * are taken from what it is given. A kind or status without a text gets an empty name.
 */
const toTicket = (ticket: ServiceTicket): TrafficOrder => ({
  ID: ticket.id,
  TTONr: `TT${ticket.id}`,
  DisplayName: ticket.title,
  BusinessTypeID: ticket.kind,
  BusinessTypeName: kinds[ticket.kind] ?? '',
  LatestStatusID: statusOf(ticket),
  LatestStatusName: states[statusOf(ticket)] ?? '',
  ContactPerson: ticket.contact.name,
  ContactMobile: ticket.contact.phone,
  CreateDate: chinaTime(ticket.made),
  Remark: ticket.text,
  OrderNr: ticket.order,
  OperateIdeas: ticket.steps.map(({ by, status, time, remark }) => ({
    UserName: by,
    StatusCName: states[status] ?? '',
    EffectiveStart: chinaTime(time),
    Remark: remark,
  })),
})

answer('QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderAdd', (asked, { world, caller, ok }) => {
  const id = world.next('service ticket', 9001)
  // The steps fall at once, after 2 minutes, after 10 minutes and after one DAY. A new step must
  // be inserted at its place in time, because statusOf reads the last one. Of the posted
  // TTOOtherInfos the first entry alone supplies the order number.
  world.serviceTickets.set(id, {
    id,
    owner: caller.userCode,
    title: asked.DisplayName,
    kind: asked.BusinessTypeID,
    order: asked.TTOOtherInfos[0]?.OrderNr ?? '',
    text: asked.Remark,
    contact: { name: asked.ContactPerson, phone: asked.ContactMobile },
    made: world.now,
    steps: [
      { by: caller.name, status: TicketStatus.Waiting, time: world.now, remark: '' },
      {
        by: '客服小周',
        status: TicketStatus.InWork,
        time: world.now + 2 * MINUTE,
        remark: '已收到您的问题，正在核实。',
      },
      {
        by: '客服小周',
        status: TicketStatus.Done,
        time: world.now + 10 * MINUTE,
        remark: '问题已处理，如有疑问请联系客服。',
      },
      { by: '系统', status: TicketStatus.Closed, time: world.now + DAY, remark: '' },
    ],
  })
  return ok(null)
})

answer('QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderByID', ({ ID }, { world, caller, ok, refuse }) => {
  const ticket = world.serviceTickets.get(Number(ID))
  // Somebody else's ticket gets the same refusal as one that does not exist, so the reply does not
  // tell the two apart.
  return ticket?.owner === caller.userCode
    ? ok({ TrafficOrder: toTicket(soFar(world, ticket)) })
    : refuse('服务单不存在')
})

answer('QelApi.Knowledge.TelTraffic.TelephoneTrafficOrderByConditionV2', (asked, { world, caller, ok }) => {
  // Cutting comes before filtering, so a search by LatestStatusID sees the status of this moment
  // and not the final one. Empty conditions let all of the caller's tickets through; the order
  // number matches in part, kind and status exactly. The newest ticket comes first.
  const found = [...world.serviceTickets.values()]
    .map((ticket) => soFar(world, ticket))
    .filter(
      (ticket) =>
        ticket.owner === caller.userCode &&
        (!asked.OrderNr || ticket.order.includes(asked.OrderNr)) &&
        (!asked.BusinessTypeID || ticket.kind === asked.BusinessTypeID) &&
        (!asked.LatestStatusID || statusOf(ticket) === asked.LatestStatusID),
    )
    .toSorted((one, other) => other.made - one.made)
  // Both row counts are those of all matches, not of the page, so the client can tell whether
  // there is more to fetch.
  return ok(
    { TrafficOrders: page(found, asked.PageSize, asked.PageCount).map(toTicket), RowCount: found.length },
    { rowCount: found.length },
  )
})
