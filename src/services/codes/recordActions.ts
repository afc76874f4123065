/** `Action` of a row that is posted with its record: what the backend is to do with it. */
export const RecordAction = { Keep: 0, Add: 1, Change: 2, Remove: 3 } as const
