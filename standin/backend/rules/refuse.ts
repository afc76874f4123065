/** A call that the backend refuses: a plain sentence for the user, the reason for the terminal. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly reason = '',
    readonly code = -1,
    /** 429 where an account service is asked too often. */
    readonly httpStatus = 200,
  ) {
    super(message)
  }
}

export function refuse(message: string, reason?: string, code?: number, httpStatus?: number): never {
  throw new Refusal(message, reason, code, httpStatus)
}
