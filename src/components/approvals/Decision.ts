import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showNotice } from '~/platform/dialog'
import type { DecisionResult } from '~/services/approvals/decisions'
import { Submission } from '~/services/core/async/Submission'
import type { Reply } from '~/services/core/backend/reply'

/**
 * An approver agrees or rejects, with an opinion. When the decision was refused, what they typed is still there for the
 * next try.
 */
export class Decision {
  /** What the open dialog asks about. */
  asked?: DecisionResult = undefined
  typed: { [K in DecisionResult]?: string } = {}
  readonly #submission = new Submission(showNotice)

  constructor() {
    makeAutoObservable(this, { typed: observableRef }, { autoBind: true })
  }

  ask(result?: DecisionResult): void {
    this.asked = result
  }

  close(): void {
    this.asked = undefined
  }

  /** True once the decision is stored. */
  async send(
    opinion: string,
    write: (result: DecisionResult, opinion: string | undefined) => Promise<Reply<unknown>>,
  ): Promise<boolean> {
    const { asked } = this
    if (!asked) return false
    const reply = await this.#submission.run('加载中...', async () => {
      const answer = await write(asked, opinion || undefined)
      runInAction(() => {
        this.typed = answer.ok ? {} : { [asked]: opinion }
        this.asked = undefined
      })
      return answer
    })
    return reply !== undefined
  }
}
