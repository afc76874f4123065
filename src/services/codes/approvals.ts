/** `CustomerApproveStatusID` of a new order. */
export const ApproveStatus = { NotNeeded: 0, Exempt: 13, Needed: 25 } as const

/** `StatusID` of one level of an order's approval. */
export const LevelStatus = { Awaited: 12, Decided: 13 } as const

/** `StatusID` of an approver's task on an application. */
export const TaskStatus = { Waiting: 4, Decided: 5 } as const

/** `StatusID` of a business-trip application. */
export const ApplicationStatus = { Waiting: 2, Refused: 8, Approved: 9, Cancelled: 12 } as const
