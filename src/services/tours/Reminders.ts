import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { showToast } from '~/platform/overlay'
import { Submission } from '~/services/core/async/Submission'
import { answered, type Reply } from '~/services/core/backend/reply'
import { chinaNow, momentOf, toDay } from '~/services/core/values/dates'
import { newGuid } from '~/services/core/values/Guid'
import { stringHelper } from '~/services/core/values/stringHelper'
import type { MemoRemindRequest } from '~/services/methods/travel'
import { REMINDER_LEAD, type SaleRow, saleState } from './sales'
import { ownCode, TourInfo } from './tours'

const SET = 1
const LONGEST_NUMBER = 11
const keyOf = ({ productType, ownerID }: SaleRow) => `${productType} ${ownerID}`

function memoOf({ ProductName, StartDate }: SaleRow, Mobile: string): MemoRemindRequest {
  // The reminder of a sale just after midnight is sent on the day before.
  const time = chinaNow(momentOf(StartDate) - REMINDER_LEAD)
  const day = toDay(time)
  return {
    Action: 1,
    ID: newGuid(),
    Content: `亲,你关注的${ProductName}产品还有10分钟就开抢了,准备好了吗?抢购平台：微信“Veltran商旅”小程序`,
    FreqTypeID: 1,
    InformTypeID: 2,
    IsInterval: false,
    MemoRemindInformSMSs: [{ InformMothedID: 1, InformTypeID: 2, IsSend: true, Action: 1, ID: newGuid() }],
    MemoRemindRecipients: [{ InformTypeID: 2, Action: 1, Mobile, UserCode: ownCode() }],
    RemindCycle: {
      Action: 1,
      ID: newGuid(),
      ActiveStartDate: day,
      ActiveStartTime: '00:00',
      ActiveEndDate: `${day} 23:59:59`,
      ActiveEndTime: '23:59',
      Qty: 1,
      RemindTime: time.format('HH:mm'),
    },
    OwnerTypeID: 7,
    ResourceID: 2,
    StatusID: 1,
  }
}

/** The coming sales of which the user is reminded by a text message, and the sale whose reminder is being asked for. */
export class Reminders {
  /** The sale whose reminder dialog is open. */
  remind: SaleRow | undefined = undefined
  known: string[] = []
  /**
   * The text message that was asked for last. A second try for the same sale sends the same one, so that no second
   * message is booked.
   */
  #memo: { asked: string; request: MemoRemindRequest } | undefined
  readonly #toast
  readonly #sending

  constructor(toast = (title: string) => showToast({ title })) {
    this.#toast = toast
    this.#sending = new Submission(toast)
    makeAutoObservable(this, { remind: observableRef }, { autoBind: true })
  }

  isRemind(row: SaleRow): boolean {
    return row.IsRemindBs === SET || this.known.includes(keyOf(row))
  }

  /** Asks whether a reminder is set, which the rows do not always say. Without an answer none is. */
  async CheckCustomerRemind(row: SaleRow): Promise<void> {
    const state = saleState(row)
    if (this.isRemind(row) || (state !== 'coming' && state !== 'imminent')) return
    const { ownerID, productType: saleModeID } = row
    const reply = await TourInfo.CheckCustomerRemind({ UserCode: ownCode(), ownerID, saleModeID })
    if (reply.ok && reply.value?.StatusID === SET) runInAction(() => this.known.push(keyOf(row)))
  }

  open(row: SaleRow): void {
    this.remind = row
  }

  close(): void {
    this.remind = undefined
  }

  /** Sets the reminder. After a failure the sale itself says whether it stands. */
  async #note({ ownerID, productType }: SaleRow): Promise<Reply<unknown>> {
    const UserCode = ownCode()
    const sale = { OwnerID: ownerID, SaleModeID: productType }
    const reply = await TourInfo.setRemind({ ...sale, StatusID: SET, UserCode, Qty: 1 })
    if (reply.ok || reply.failure === 'signed-out') return reply
    const known = await TourInfo.CheckCustomerRemind({ UserCode, ownerID, saleModeID: productType })
    return known.ok && known.value.StatusID === SET ? answered(null) : reply
  }

  /** Books the reminder and its message, and answers whether both have succeeded; else the dialog stays. */
  async confirm(mobile: string): Promise<boolean> {
    const row = this.remind
    if (!row) return false
    if (!stringHelper.checkIsMobile(mobile) || mobile.length > LONGEST_NUMBER) {
      this.#toast('请输入正确的手机号码')
      return false
    }
    const reply = await this.#sending.run('提交中...', async () => {
      const noted = await this.#note(row)
      if (!noted.ok) return noted
      const asked = `${keyOf(row)} ${mobile}`
      if (this.#memo?.asked !== asked) this.#memo = { asked, request: memoOf(row, mobile) }
      return TourInfo.sendCode(this.#memo.request)
    })
    if (!reply) return false
    runInAction(() => {
      this.known.push(keyOf(row))
      this.remind = undefined
    })
    this.#toast('设置成功')
    return true
  }
}
