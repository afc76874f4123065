/** `CustomerApproveStatusID` of a new order. */
export const ApproveStatus = { NotNeeded: 0, Exempt: 13, Needed: 25 } as const

/** `StatusID` of one level of an order's approval. */
export const LevelStatus = { Awaited: 12, Decided: 13 } as const

/** `StatusID` of an approver's task on an application. */
export const TaskStatus = { Waiting: 4, Decided: 5 } as const

/** `StatusID` of a business-trip application. */
export const ApplicationStatus = { Waiting: 2, Refused: 8, Approved: 9, Cancelled: 12 } as const

/** An application that is neither approved nor cancelled, whichever step it has reached. */
export const unsettledStatuses = [1, ApplicationStatus.Waiting, 6, 7, ApplicationStatus.Refused, 18]

/** `StatusID` of an application of the older kind. */
export const OlderApplicationStatus = { Approved: 4, Closed: 6 } as const

/** `StatusID` of an approver of an older application who has not decided yet. */
export const undecidedStatuses = [1, 2]
