import dayjs from 'dayjs'
import { makeAutoObservable, observableRef } from 'mobx'
import { Form } from '~/components/kit/forms/Form'
import { showNotice } from '~/platform/dialog'
import { navigateBack } from '~/platform/navigation'
import { TelTraffic } from '~/services/afterSales/afterSales'
import { announceTicket } from '~/services/afterSales/newTickets'
import { getTelephoneTrafficOrderByConditionV2 } from '~/services/afterSales/ServiceTicketStore'
import { TicketType } from '~/services/codes/serviceTickets'
import { Submission } from '~/services/core/async/Submission'
import type { Reply } from '~/services/core/backend/reply'
import { AccountInfo } from '~/services/core/session/AccountInfo'
import { momentOf } from '~/services/core/values/dates'
import type { TrafficOrder } from '~/services/methods/afterSales'

interface Draft {
  businessTypeID: number
  orderNr: string | null
  contactMobile: string
  remark: string
}

/** By so much the phone's clock may be ahead of the backend's. */
const CLOCK_SLACK = 5 * 60_000

/** A service ticket while it is written. */
export class NewTicket {
  readonly form = new Form()
  draft: Draft = {
    businessTypeID: TicketType.Business,
    orderNr: null,
    contactMobile: AccountInfo.getUserInfo()?.Phone ?? '',
    remark: '',
  }
  /** When a try first stayed without an answer: it may have arrived all the same. */
  #lostAt?: number
  readonly #submission = new Submission((message) => this.#use.showNotice(message))
  readonly #use

  constructor(use = { showNotice, navigateBack }) {
    this.#use = use
    makeAutoObservable(this, { form: false, draft: observableRef }, { autoBind: true })
  }

  get needsOrder(): boolean {
    return this.draft.businessTypeID === TicketType.Business
  }

  edit(change: Partial<Draft>): void {
    this.draft = { ...this.draft, ...change }
  }

  async submit(): Promise<void> {
    if (!this.form.validateFields() || !(await this.#submission.run('加载中...', () => this.#sendOnce()))) return
    announceTicket()
    await this.#use.showNotice('提交成功')
    this.#use.navigateBack()
  }

  async #sendOnce(): Promise<Reply<unknown>> {
    const lostAt = this.#lostAt
    if (lostAt) {
      const known = await getTelephoneTrafficOrderByConditionV2()
      if (!known.ok || known.value.some((ticket) => this.#isThis(ticket, lostAt))) return known
    }
    const sentAt = Date.now()
    const reply = await this.addTelephoneTrafficOrder()
    if (!reply.ok && reply.failure === 'unreachable') {
      this.#lostAt ??= sentAt
      announceTicket()
    }
    return reply
  }

  #isThis({ Remark, BusinessTypeID, OrderNr, CreateDate }: TrafficOrder, sentAt: number): boolean {
    const { remark, businessTypeID, orderNr } = this.draft
    const isSame = Remark === remark && BusinessTypeID === businessTypeID && (OrderNr || null) === orderNr
    return isSame && momentOf(CreateDate) > sentAt - CLOCK_SLACK
  }

  private addTelephoneTrafficOrder(): Promise<Reply<null>> {
    const { Account = '', EmpName = '' } = AccountInfo.getUserInfo() ?? {}
    const { businessTypeID, remark, contactMobile, orderNr } = this.draft
    return TelTraffic.addTelephoneTrafficOrder({
      DisplayName: 'Sorvik差旅的服务单',
      BusinessTypeID: businessTypeID,
      SourceTypeID: 3,
      PlaintiffTypeID: 1,
      PriorityID: 3,
      DueDate: dayjs().add(7, 'day').format(),
      Remark: remark,
      CustomerCode: Account,
      UserCode: Account,
      ContactPerson: EmpName,
      ContactMobile: contactMobile,
      TTOOtherInfos: [{ OrderNr: orderNr }],
    })
  }
}
