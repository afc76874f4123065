/** `LatestStatusID` of a service ticket. */
export const TicketStatus = { Waiting: 1, Done: 2, SentBack: 3, Closed: 4, InWork: 7 } as const

/** `BusinessTypeID`: what a service ticket is about. */
export const ServiceTicketType = { Business: 1, Complaint: 2, Fault: 4, Other: 5, Feedback: 7 } as const

/**
 * Rows stand in display order, not by number: `InWork` is 7 but comes second. Find a row by its
 * `value`, since `Waiting` is 1 yet sits at index 0.
 */
export const latestStatus = [
  { value: TicketStatus.Waiting, name: '待处理' },
  { value: TicketStatus.InWork, name: '处理中 ' },
  { value: TicketStatus.Done, name: '已处理 ' },
  { value: TicketStatus.SentBack, name: '打回重新处理' },
  { value: TicketStatus.Closed, name: '关闭' },
]

/**
 * `Feedback` (7) stands before `Other` (5), which keeps the catch-all last.
 */
export const businessType = [
  { value: ServiceTicketType.Business, name: '业务' },
  { value: ServiceTicketType.Complaint, name: '投诉' },
  { value: ServiceTicketType.Fault, name: '故障' },
  { value: ServiceTicketType.Feedback, name: '反馈' },
  { value: ServiceTicketType.Other, name: '其他' },
]
