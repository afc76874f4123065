import { poll } from '~/services/core/async/poll'
import { facade } from '~/services/core/backend/facade'
import { type Reply, refused } from '~/services/core/backend/reply'
import type { RailwayCallback } from '~/services/methods/railwayAccount'

/** The railway's checks by text message: a login with a code, and freeing an account that it has locked. */
export const RailwaySms = facade({
  sendLoginCode: 'QelApi.Train.TC.SmsVerificationSendCode',
  verifyLoginCode: 'QelApi.Train.TCVerifyMobile',
  getOutcome: 'QelApi.Train.GetCallBackData',
  sendUnlockCode: 'QelApi.Train.TC.SmsVerifyUnlock',
  unlock: 'QelApi.Train.TC.SmsVerification',
})

/** The seconds before another code may be asked for. */
export const CODE_PAUSE = 60

export const CHECK_FAILED = '核验失败，请重试'

/**
 * The reply to a check, as a refusal where the railway refuses: it does so inside an answer that the backend calls a
 * success. Which code is good differs by method.
 */
export function judged(reply: Reply<RailwayCallback>, isGood: (code: number) => boolean): Reply<RailwayCallback> {
  if (!reply.ok || isGood(Number(reply.value.code ?? Number.NaN))) return reply
  return refused(reply.value.failMsg || CHECK_FAILED)
}

const PENDING = -5

/** How many questions in a row may get lost before the wait ends: the user cannot do anything while it lasts. */
const MOST_LOST = 3

/** Waits for a check that the railway finishes later. */
export class RailwayRequestPoll {
  #stop?: () => void

  wait(ask: () => Promise<Reply<RailwayCallback>>): Promise<Reply<RailwayCallback>> {
    this.stop()
    let lost = 0
    return new Promise((resolve) => {
      const askOnce = async () => {
        const reply = await ask()
        lost = !reply.ok && reply.failure === 'unreachable' ? lost + 1 : 0
        const isPending = reply.ok ? Number(reply.value.code) === PENDING : lost > 0 && lost < MOST_LOST
        if (!isPending) resolve(reply)
        return !isPending
      }
      this.#stop = poll(askOnce, { every: 2000, onFailure: resolve })
    })
  }

  stop(): void {
    this.#stop?.()
  }
}
