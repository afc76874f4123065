/** Car hailing. */
export interface CarMethods {}
