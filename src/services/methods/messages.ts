/** Messages, advertisements, questions and logs. */
export interface MessageMethods {}
