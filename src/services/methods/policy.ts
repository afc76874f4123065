/** Travel policies, approval rules and reasons. */
export interface PolicyMethods {}
